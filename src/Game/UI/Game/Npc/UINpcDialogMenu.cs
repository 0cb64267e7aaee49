namespace Vantrel.Game.UI;

/// <summary>One entry of an NPC dialog's menu.</summary>
public class UINpcDialogMenu : UISelectionEntry<UINpcDialogMenuAction>
{
    public TextWrapper? uiTextTitle;

    public UINpcDialog? uiNpcDialog { get; set; }

    public override object? Subject => Data;

    /// <summary>The server answers with the next page.</summary>
    public void OnClickMenu()
    {
        if (Data.question == null)
            Choose(Data.menuIndex);
        else
            Ask(Data.question);
    }

    protected override void UpdateData() => uiTextTitle?.text = Data.title;

    private static void Choose(int menuIndex) =>
        BasePlayerCharacterController.OwningCharacter?.CallServerSelectNpcDialogMenu((byte)menuIndex);

    private void Ask(string question)
    {
        if (UISceneGlobal.Singleton is not { uiMessageDialog: { } dialog })
            return;
        var (page, menuIndex) = (uiNpcDialog?.Data, Data.menuIndex);
        dialog.Show(
            Data.title, question,
            showButtonOkay: false, showButtonYes: true, showButtonNo: true, beginsWithNo: true,
            onClickYes: () => Choose(menuIndex));
        // On another page, the index would choose something else.
        dialog.CloseUnless(() => this.IsAlive() && SceneObject.ActiveInHierarchy && uiNpcDialog?.Data == page);
    }
}

/// <param name="menuIndex">The index sent to the server; hidden entries keep their indexes.</param>
/// <param name="question">To be answered with Yes first; null for a choice that takes nothing from the player.</param>
public readonly record struct UINpcDialogMenuAction(string title, int menuIndex, string? question = null);
