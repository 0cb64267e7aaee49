namespace Vantrel.Game.UI;

/// <summary>Asks whether a building shall stand where its preview is.</summary>
public class UIConstructBuilding : UIBase
{
    public TextWrapper? textTitle;

    private static BasePlayerCharacterController? Controller => BasePlayerCharacterController.Singleton;

    public override void Show()
    {
        if (Controller?.ConstructingBuildingEntity != null)
            base.Show();
    }

    public void OnClickConfirmBuild()
    {
        Controller?.ConfirmBuild();
        Hide();
    }

    public void OnClickCancelBuild()
    {
        Controller?.CancelBuild();
        Hide();
    }

    protected override void OnActivated() => textTitle?.text = Controller?.ConstructingBuildingEntity?.Title ?? "";
}
