namespace Vantrel.Game.UI;

/// <summary>A campfire's storage, with its on/off state and timer.</summary>
public class UICampfireItems : UIStorageItems
{
    public TextWrapper? uiTextTurnOnElapsed;
    public List<SceneObject?> turnOnObjects = [];
    public List<SceneObject?> turnOffObjects = [];

    public void OnClickTurnOn()
    {
        if (TargetEntity.IsAlive())
            BasePlayerCharacterController.OwningCharacter?.CallServerTurnOnCampFire(TargetEntity.ObjectId);
    }

    public void OnClickTurnOff()
    {
        if (TargetEntity.IsAlive())
            BasePlayerCharacterController.OwningCharacter?.CallServerTurnOffCampFire(TargetEntity.ObjectId);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Without a panel for them, other storages open here too.
        var fire = TargetEntity as CampFireEntity;
        uiTextTurnOnElapsed?.text = $"{TimeSpan.FromSeconds(fire?.TurnOnElapsed ?? 0):hh\\:mm\\:ss}";
        turnOnObjects.SetActive(fire?.IsTurnOn == true);
        turnOffObjects.SetActive(fire?.IsTurnOn == false);
    }
}
