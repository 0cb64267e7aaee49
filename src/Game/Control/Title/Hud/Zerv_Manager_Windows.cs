namespace Vantrel.Game.Control;

/// <summary>Keeps the bag open exactly while a storage or a shop is.</summary>
public sealed class Zerv_Manager_Windows : Component
{
    public SceneObject? p_inventory;
    public SceneObject? p_storage;
    public SceneObject? p_vendor;

    private bool IsVendorOpen => p_vendor?.ActiveInHierarchy == true;

    /// <summary>Follows the storage, but closes no bag that the shop needs.</summary>
    public void Storage() => p_inventory?.SetActive(p_storage?.ActiveInHierarchy == true || IsVendorOpen);

    /// <summary>Opens the bag beside the shop. Closing is left to <see cref="Storage"/>, which knows of both.</summary>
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
