namespace Vantrel.Game.UI;

/// <summary>Lets players hear what changes about their character: what it puts on, promises and has done.</summary>
public sealed class UIPlayerSounds : OwningCharacterPanel
{
    public AudioSourceSetter? equip;
    public AudioSourceSetter? questNew;
    public AudioSourceSetter? questDone;

    /// <summary>None before the first look, which is no change.</summary>
    private (int Worn, int Promised, int Done)? known;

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
        var now = (Worn: worn.ToHashCode(), Promised: player.Quests.Count, Done: player.Quests.Count(static quest => quest.isComplete));
        var before = known ?? now;
        known = now;
        if (now.Worn != before.Worn)
            equip?.Play();
        if (now.Done > before.Done)
            questDone?.Play();
        else if (now.Promised > before.Promised)
            questNew?.Play();
    }
}
