namespace Vantrel.Game.UI;

/// <summary>A character's summons: pets first, then one entry for each summoning skill.</summary>
public class UICharacterSummons : OwningCharacterList<UICharacterSummon>
{
    public UICharacterSummon? uiSummonDialog;
    public UICharacterSummon? uiCharacterSummonTemplate;
    public Transform? uiCharacterSummonContainer;

    public UICharacterSummonSelectionManager CacheSummonSelectionManager =>
        UISelectionManager.Of<UICharacterSummonSelectionManager>(this, UISelectionMode.SelectSingle);

    private protected override DetailList<UICharacterSummon> List => field ??=
        new DetailList<UICharacterSummon>(
            this, CacheSummonSelectionManager, uiCharacterSummonTemplate, uiCharacterSummonContainer)
        {
            Dialog = uiSummonDialog,
            FillDialog = entry => uiSummonDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.CharacterSummon?.objectId,
            OpensBefore = true,
        };

    private protected override PlayerParts WatchedParts => PlayerParts.Summons;

    protected override void Refill()
    {
        var skillEntries = new Dictionary<int, UICharacterSummon>();
        List.Fill(character?.Summons, (index, summon, entry) =>
        {
            if (summon.type == SummonType.Skill && skillEntries.TryGetValue(summon.dataId, out var first))
            {
                first.AddStackingEntry(summon);
                return false;
            }
            entry.Setup(summon, character, index);
            if (summon.type == SummonType.Skill)
                skillEntries.Add(summon.dataId, entry);
            else
                entry.SceneObject.SiblingIndex = 0;
            return true;
        });
    }
}
