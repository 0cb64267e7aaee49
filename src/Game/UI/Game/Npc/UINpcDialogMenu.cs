namespace Vantrel.Game.UI;

/// <summary>One entry of an NPC dialog's menu.</summary>
public class UINpcDialogMenu : UISelectionEntry<UINpcDialogMenuAction>
{
    public TextWrapper? uiTextTitle;

    public UINpcDialog? uiNpcDialog { get; set; }

    /// <summary>The server answers with the next page.</summary>
    public void OnClickMenu() =>
        BasePlayerCharacterController.OwningCharacter?.CallServerSelectNpcDialogMenu((byte)Data.menuIndex);

    protected override void UpdateData() => uiTextTitle?.text = Data.title;
}

/// <param name="menuIndex">The index sent to the server; hidden entries keep their indexes.</param>
public readonly record struct UINpcDialogMenuAction(string title, int menuIndex);
