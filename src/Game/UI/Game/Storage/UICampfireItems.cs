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
        if (TargetEntity is not CampFireEntity fire || !fire.IsAlive())
            return;
        uiTextTurnOnElapsed?.text = $"{TimeSpan.FromSeconds(fire.TurnOnElapsed):hh\\:mm\\:ss}";
        turnOnObjects.ForEach(part => part?.SetActive(fire.IsTurnOn));
        turnOffObjects.ForEach(part => part?.SetActive(!fire.IsTurnOn));
    }
}
