namespace Vantrel.Game.UI;

/// <summary>Adds to the feed the gains that the server sends no notice of: currencies and skill levels.</summary>
public sealed class UIPlayerGains : OwningCharacterPanel
{
    public UIGameMessageHandler? feed;

    /// <summary>{0}: the skill's title, {1}: its new level.</summary>
    public UILocaleKeySetting formatKeySkill = UIFormatKeys.UI_FORMAT_SKILL_LEVEL;

    private readonly Dictionary<BaseGameData, int> known = [];

    /// <summary>What the character arrives with is no gain.</summary>
    private bool hasLooked;

    private protected override PlayerParts WatchedParts => PlayerParts.Currencies | PlayerParts.Skills;

    protected override void Refill()
    {
        if (character is not IPlayerCharacterData player || feed == null)
            return;
        foreach (var record in player.Currencies)
        {
            if (record.GetCurrency() is { } currency && Gain(currency, record.amount) is > 0 and var gain)
                feed.Tell(feed.rewardItemTemplate, feed.formatKeyRewardItem.Format(currency.Title, gain.ToText()));
        }
        foreach (var record in player.Skills)
        {
            if (record.GetSkill() is { } skill && Gain(skill, record.level) > 0)
                feed.Tell(feed.rewardItemTemplate, formatKeySkill.Format(skill.Title, record.level.ToText()));
        }
        hasLooked = true;
    }

    private int Gain(BaseGameData data, int amount)
    {
        int gain = amount - known.GetValueOrDefault(data);
        known[data] = amount;
        return hasLooked ? gain : 0;
    }
}
