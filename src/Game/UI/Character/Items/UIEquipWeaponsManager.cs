namespace Vantrel.Game.UI;

/// <summary>Shows and switches the active weapon set.</summary>
public sealed class UIEquipWeaponsManager : Component
{
    public List<ActivatingSceneObjects> activatingSceneObjects = [];

    private byte? dirtyEquipWeaponSet;
    private bool updatingActivatingSceneObjects;

    private static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public void OnClickSwitchEquipWeaponSet(byte equipWeaponSet)
    {
        OwningCharacter?.CallServerSwitchEquipWeaponSet(equipWeaponSet);

        // Either side may refuse, so the toggles go back to the set in use until the server has changed it.
        dirtyEquipWeaponSet = null;
    }

    protected override void OnCreate()
    {
        foreach (var entry in activatingSceneObjects)
        {
            entry.toggle?.onValueChanged.Add(isOn =>
            {
                if (isOn && !updatingActivatingSceneObjects)
                    OnClickSwitchEquipWeaponSet(entry.equipWeaponSet);
            });
        }
    }

    protected override void OnAfterFrame()
    {
        if (OwningCharacter is not { } player || player.EquipWeaponSet == dirtyEquipWeaponSet)
            return;
        dirtyEquipWeaponSet = player.EquipWeaponSet;
        updatingActivatingSceneObjects = true;
        foreach (var entry in activatingSceneObjects)
        {
            bool isUsed = entry.equipWeaponSet == dirtyEquipWeaponSet;
            entry.toggle?.isOn = isUsed;
            foreach (var sceneObject in entry.sceneObjects)
                sceneObject?.SetActive(isUsed);
        }
        updatingActivatingSceneObjects = false;
    }

    public sealed class ActivatingSceneObjects
    {
        public byte equipWeaponSet;
        public Toggle? toggle;
        public List<SceneObject?> sceneObjects = [];
    }
}
