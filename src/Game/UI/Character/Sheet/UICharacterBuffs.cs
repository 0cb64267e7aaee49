namespace Vantrel.Game.UI;

/// <summary>A character's active buffs. The panel that owns the list refills it.</summary>
public class UICharacterBuffs : UIBase
{
    /// <summary>Details of the selected one.</summary>
    public UICharacterBuff? uiBuffDialog;
    public UICharacterBuff? uiCharacterBuffTemplate;
    public Transform? uiCharacterBuffContainer;

    public ICharacterData? character { get; private set; }

    public UICharacterBuffSelectionManager CacheBuffSelectionManager =>
        SceneObject.GetOrAdd<UICharacterBuffSelectionManager>();

    private DetailList<UICharacterBuff> List => field ??=
        new DetailList<UICharacterBuff>(this, CacheBuffSelectionManager, uiCharacterBuffTemplate, uiCharacterBuffContainer)
        {
            Dialog = uiBuffDialog,
            FillDialog = entry => uiBuffDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.Data?.GetKey(),
            OpensBefore = true,
        };

    public void UpdateData(ICharacterData? character)
    {
        this.character = character;
        List.Fill(character?.Buffs, (index, buff, entry) =>
        {
            if (buff.buffRemainsDuration <= 0)
                return false;
            entry.Setup(buff, character, index);
            return true;
        });
    }

    protected override void OnActivated() => List.OnActivated();

    protected override void OnDeactivated() => List.OnDeactivated();
}
