namespace Vantrel.Game.UI;

/// <summary>The actions for the selected building. Each one closes the panel.</summary>
public class UICurrentBuilding : UIBase
{
    public TextWrapper? textTitle;
    public List<SceneObject?> lockableObjects = [];
    public List<SceneObject?> lockedObjects = [];
    public List<SceneObject?> unlockedObjects = [];
    public Button? buttonDestroy;
    public Button? buttonSetPassword;
    public Button? buttonLock;
    public Button? buttonUnlock;
    public Button? buttonActivate;

    /// <summary>What the panel shows. Its buttons act on the controller's target.</summary>
    private BuildingEntity? shown;

    private static BasePlayerCharacterController? Controller => BasePlayerCharacterController.Singleton;

    public override void Show()
    {
        if (Controller?.TargetBuildingEntity != null)
            base.Show();
    }

    public void OnClickDeselect() => Do(static controller => controller.DeselectBuilding());

    public void OnClickDestroy() => Do(static controller => controller.DestroyBuilding());

    public void OnClickSetPassword() => Do(static controller => controller.SetBuildingPassword());

    public void OnClickLock() => Do(static controller => controller.LockBuilding());

    public void OnClickUnlock() => Do(static controller => controller.UnlockBuilding());

    public void OnClickActivate() => Do(static controller => controller.ActivateBuilding());

    protected override void OnActivated()
    {
        if (Controller?.TargetBuildingEntity is not { } building)
            return;
        shown = building;
        var player = Controller.PlayerCharacterEntity;
        bool isOwn = player != null && building.IsCreator(player);
        textTitle?.text = building.Title;
        lockableObjects.ForEach(part => part?.SetActive(building.Lockable));
        lockedObjects.ForEach(part => part?.SetActive(building.IsLocked));
        unlockedObjects.ForEach(part => part?.SetActive(!building.IsLocked));
        buttonDestroy?.interactable = player != null && building.CanBeDestroyedBy(player);
        buttonSetPassword?.interactable = isOwn && building.Lockable;
        buttonLock?.interactable = isOwn && building.Lockable;
        buttonUnlock?.interactable = isOwn && building.Lockable;
        buttonActivate?.interactable = building.Activatable;
    }

    /// <summary>Closes once the player has turned to something else, or the structure is gone.</summary>
    protected override void OnFrame()
    {
        if (!shown.IsAlive() || shown.IsDead() || Controller?.TargetBuildingEntity != shown)
            Hide();
    }

    protected internal override void OnLanguageChange() => OnActivated();

    private void Do(Action<BasePlayerCharacterController> act)
    {
        if (Controller is { } controller)
            act(controller);
        Hide();
    }
}
