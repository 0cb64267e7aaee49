namespace Vantrel.Game.Control;

/// <summary>Keeps the bag open exactly while a storage or a shop is.</summary>
public sealed class Zerv_Manager_Windows : Component
{
    public SceneObject? p_inventory;
    public SceneObject? p_storage;
    public SceneObject? p_vendor;

    protected override void OnFrame() =>
        p_inventory?.SetActive(p_storage?.ActiveInHierarchy == true || p_vendor?.ActiveInHierarchy == true);
}
