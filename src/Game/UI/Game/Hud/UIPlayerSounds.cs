namespace Vantrel.Game.UI;

/// <summary>Plays sounds when the local player's equipment changes, and when a quest is accepted or completed.</summary>
public sealed class UIPlayerSounds : OwningCharacterPanel
{
    public AudioSourceSetter? equip;
    public AudioSourceSetter? questNew;
    public AudioSourceSetter? questDone;

    /// <summary>Null before the first refill, which plays no sound.</summary>
    private (int Worn, int Accepted, int Done)? known;

    private protected override PlayerParts WatchedParts => PlayerParts.Weapons | PlayerParts.EquipItems | PlayerParts.Quests;

    protected override void Refill()
    {
        if (character is not IPlayerCharacterData player)
            return;
        var worn = new HashCode();
        foreach (var item in player.EquipItems)
            worn.Add(item.id);
        worn.Add(player.EquipWeapons.rightHand.id);
        worn.Add(player.EquipWeapons.leftHand.id);
        var now = (
            Worn: worn.ToHashCode(),
            Accepted: player.Quests.Count,
            Done: player.Quests.Count(static quest => quest.isComplete));
        var before = known ?? now;
        known = now;
        if (now.Worn != before.Worn)
            equip?.Play();
        if (now.Done > before.Done)
            questDone?.Play();
        else if (now.Accepted > before.Accepted)
            questNew?.Play();
    }
}
