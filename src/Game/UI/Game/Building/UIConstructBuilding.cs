namespace Vantrel.Game.UI;

/// <summary>Asks the player to confirm the placement of a building at its preview.</summary>
public class UIConstructBuilding : UIBase
{
    public TextWrapper? textTitle;

    /// <summary>Usable only while the building can stand there.</summary>
    public Button? buttonConfirm;

    // Exactly one is shown: the position is valid, is no building area for this kind, or is blocked or out of reach.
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

    protected internal override void OnLanguageChange() => OnActivated();

    protected override void OnAfterFrame()
    {
        if (Controller?.ConstructingBuildingEntity is not { } building || !Controller.HasBuildingItem)
        {
            OnClickCancelBuild();
            return;
        }
        // A tap on a hotkey asks at once, before the preview could be turned.
        Controller.TurnBuilding(building);
        building.SnapToArea();
        bool canBuild = building.CanBuild(), hasArea = building.BuildingArea.IsAlive();
        buttonConfirm?.interactable = canBuild;
        canBuildObject?.SetActive(canBuild);
        noAreaObject?.SetActive(!hasArea);
        blockedObject?.SetActive(hasArea && !canBuild);
    }
}
