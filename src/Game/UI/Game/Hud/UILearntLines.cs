namespace Vantrel.Game.UI;

/// <summary>
/// Tells the player what a book or a seed has changed: a skill, an attribute, or the points that came back. What is bought
/// with points needs no line, since the window in which that is done shows it.
/// </summary>
public sealed class UILearntLines : OwningCharacterPanel
{
    public UIGameMessageHandler? feed;

    /// <summary>{0}: the skill, {1}: its new level.</summary>
    public UILocaleKeySetting formatKeySkill = UIFormatKeys.UI_FORMAT_SKILL_LEVEL;

    /// <summary>{0}: the attribute, {1}: by how much it has risen.</summary>
    public UILocaleKeySetting formatKeyAttribute = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_ITEM;

    // {0}: the points there are to spend.
    public UILocaleKeySetting formatKeySkillPoint = UIFormatKeys.UI_FORMAT_SKILL_POINTS;
    public UILocaleKeySetting formatKeyStatPoint = UIFormatKeys.UI_FORMAT_STAT_POINTS;

    private readonly Gains skills = new();
    private readonly Gains attributes = new();

    private protected override PlayerParts WatchedParts => PlayerParts.Skills | PlayerParts.Attributes;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (character is not IPlayerCharacterData player)
            return;
        skills.Remember(player.SkillPoint);
        attributes.Remember(player.StatPoint);
    }

    protected override void Refill()
    {
        if (character is not IPlayerCharacterData player)
            return;
        foreach (var (skill, level, _) in skills.Update(
            player.Skills.Select(static record => ((BaseGameData?)record.GetSkill(), (int)record.level)), player.SkillPoint))
            Tell(skill, level, player.SkillPoint, formatKeySkill, formatKeySkillPoint);
        foreach (var (attribute, _, gain) in attributes.Update(
            player.Attributes.Select(static record => ((BaseGameData?)record.GetAttribute(), (int)record.amount)),
            player.StatPoint))
            Tell(attribute, gain, player.StatPoint, formatKeyAttribute, formatKeyStatPoint);
    }

    private void Tell(
        BaseGameData? risen, int amount, int points, UILocaleKeySetting format, UILocaleKeySetting pointFormat) =>
        feed?.ShowGain(risen == null ? pointFormat.Format(points.ToText()) : format.Format(risen.Title, amount.ToText()));

    /// <summary>Follows the levels of one kind and the points that buy them.</summary>
    private sealed class Gains
    {
        /// <summary>Null before the first update, which is no news.</summary>
        private Dictionary<BaseGameData, int>? known;

        /// <summary>Of this frame and of the one before: levels may change before or after the frame's hook.</summary>
        private int points, lastPoints;

        public void Remember(int points) => (lastPoints, this.points) = (this.points, points);

        /// <returns>What has risen without points; one entry without a thing when all levels were taken back.</returns>
        public List<(BaseGameData? Risen, int Level, int Gain)> Update(
            IEnumerable<(BaseGameData? Thing, int Level)> records, int points)
        {
            var before = known;
            known = [];
            foreach (var (thing, level) in records)
            {
                if (thing != null)
                    known[thing] = level;
            }
            if (before == null)
                return [];
            if (known.Values.Sum() < before.Values.Sum())
                return [(null, 0, 0)];
            return points < lastPoints
                ? []
                : [.. known.Select(entry => (entry.Key, entry.Value, entry.Value - before.GetValueOrDefault(entry.Key)))
                    .Where(static entry => entry.Item3 > 0)];
        }
    }
}
