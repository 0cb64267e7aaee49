namespace Vantrel.Game.UI;

/// <summary>Asks whether a building shall stand where its preview is.</summary>
public class UIConstructBuilding : UIBase
{
    public TextWrapper? textTitle;

    /// <summary>Usable only while the building can stand there.</summary>
    public Button? buttonConfirm;

    // One of them is seen: the place will do, it is no building area for this kind, or it is blocked or out of reach.
    public SceneObject? canBuildObject;
    public SceneObject? noAreaObject;
    public SceneObject? blockedObject;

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

    protected override void OnAfterFrame()
    {
        if (Controller?.ConstructingBuildingEntity is not { } building)
            return;
        bool canBuild = building.CanBuild(), hasArea = building.BuildingArea.IsAlive();
        buttonConfirm?.interactable = canBuild;
        canBuildObject?.SetActive(canBuild);
        noAreaObject?.SetActive(!hasArea);
        blockedObject?.SetActive(hasArea && !canBuild);
    }
}
