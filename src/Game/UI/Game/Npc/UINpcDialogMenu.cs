namespace Vantrel.Game.UI;

/// <summary>One answer.</summary>
public class UINpcDialogMenu : UISelectionEntry<UINpcDialogMenuAction>
{
    public TextWrapper? uiTextTitle;

    public UINpcDialog? uiNpcDialog { get; set; }

    protected override void UpdateData() { } // not built yet
}

/// <param name="menuIndex">What the server is told; hidden answers keep their numbers.</param>
public readonly record struct UINpcDialogMenuAction(string title, int menuIndex);
