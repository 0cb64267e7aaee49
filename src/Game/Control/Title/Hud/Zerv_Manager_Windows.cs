namespace Vantrel.Game.Control;

/// <summary>Keeps the inventory open exactly while a storage or a shop is open.</summary>
public sealed class Zerv_Manager_Windows : Component
{
    public SceneObject? p_inventory;
    public SceneObject? p_storage;
    public SceneObject? p_vendor;

    private bool IsVendorOpen => p_vendor?.ActiveInHierarchy == true;

    /// <summary>Opens and closes the inventory with the storage, but keeps it open while the shop is.</summary>
    public void Storage() => p_inventory?.SetActive(p_storage?.ActiveInHierarchy == true || IsVendorOpen);

    /// <summary>
    /// Opens the inventory beside the shop. <see cref="Storage"/> closes it, since it checks both windows.
    /// </summary>
    public void Vendor()
    {
        if (IsVendorOpen)
            p_inventory?.SetActive(true);
    }

    protected override void OnFrame()
    {
        Storage();
        Vendor();
    }
}
