namespace Vantrel.Game.UI;

/// <summary>Fills the pick-up list with the item drops in reach, and shows it only while there are any.</summary>
public class UIPickupItemManager : Component
{
    public UIPickupItemList? uiList;

    /// <summary>Active only while a drop is in reach.</summary>
    public List<SceneObject?> signalObjects = [];

    public NearbyEntityDetector ItemDropEntityDetector { get; private set; } = null!;

    /// <summary>The refill waits for the frame's end, when the detector has sorted its list.</summary>
    public void OnUpdate() => World.Ui.BeforeLayout(this, Refill);

    protected override void OnCreate()
    {
        ItemDropEntityDetector = new SceneObject("_ItemDropEntityDetector").Add<NearbyEntityDetector>();
        ItemDropEntityDetector.detectingRadius = GameInstance.Singleton.pickUpItemDistance;
        ItemDropEntityDetector.findItemDrop = true;
        ItemDropEntityDetector.onUpdateList += OnUpdate;
    }

    /// <summary>The detector reports only changes.</summary>
    protected override void OnBegin() => OnUpdate();

    protected override void OnDestroyed()
    {
        ItemDropEntityDetector.onUpdateList -= OnUpdate;
        World.Destroy(ItemDropEntityDetector.SceneObject);
    }

    private static CharacterItem MakeRecord(ItemDropEntity drop)
    {
        var item = CharacterItem.Create(drop.ItemDropData.dataId, drop.ItemDropData.level, drop.ItemDropData.amount);
        item.id = $"{drop.ObjectId}";
        return item;
    }

    private void Refill()
    {
        var items = ItemDropEntityDetector.itemDrops.Where(static drop => drop.IsAlive()).Select(MakeRecord).ToList();
        uiList?.UpdateData(BasePlayerCharacterController.OwningCharacter, items);
        signalObjects.SetActive(items.Count > 0);
    }
}
