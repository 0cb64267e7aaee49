using System.Globalization;

namespace Vantrel.Game.Entities;

/// <summary>A storage that converts items while it burns, such as raw food into cooked. It holds its fuel too.</summary>
public class CampFireEntity : StorageEntity
{
    public ContentEvent onInitialTurnOn = new();
    public ContentEvent onInitialTurnOff = new();
    public ContentEvent onTurnOn = new();
    public ContentEvent onTurnOff = new();

    [Authored] private List<ConvertItem> convertItems = [];

    private readonly SyncField<bool> isTurnOn = new();
    private readonly SyncField<float> turnOnElapsed = new() { Reliable = false };

    /// <summary>Seconds until the next conversion, by item data id.</summary>
    private readonly Dictionary<int, float> convertRemainsDuration = [];

    /// <summary>The item of each stack that is large enough in this frame.</summary>
    private readonly List<int> convertibleStacks = [];

    public bool IsTurnOn => isTurnOn.Value;

    /// <summary>Seconds since it was lit.</summary>
    public float TurnOnElapsed => turnOnElapsed.Value;

    /// <summary>By item data id; of two entries for one item the later wins.</summary>
    private Dictionary<int, ConvertItem> CacheConvertItems => field ??= convertItems
        .Where(static entry => entry.item.item != null)
        .GroupBy(static entry => entry.item.item!.DataId).ToDictionary(static same => same.Key, static same => same.Last());

    /// <summary>Whether it burns, and for how long.</summary>
    public override string ExtraData
    {
        get => string.Create(CultureInfo.InvariantCulture, $"{(IsTurnOn ? byte.MaxValue : 0)}:{TurnOnElapsed}");
        set
        {
            if (value.Split(':') is not [var burning, var elapsed])
                return;
            if (byte.TryParse(burning, CultureInfo.InvariantCulture, out byte flag))
                isTurnOn.Value = flag != 0;
            if (float.TryParse(elapsed, CultureInfo.InvariantCulture, out float seconds))
                turnOnElapsed.Value = seconds;
        }
    }

    /// <summary>A fire that needs no fuel always burns.</summary>
    public bool CanTurnOn()
    {
        // Called every frame, hence no LINQ.
        bool needsFuel = false;
        var items = CurrentGameManager.GetStorageEntityItems(this);
        foreach (var (dataId, entry) in CacheConvertItems)
        {
            if (!entry.isFuel)
                continue;
            needsFuel = true;
            foreach (var item in items)
            {
                if (item.dataId == dataId && item.amount >= entry.item.amount)
                    return true;
            }
        }
        return !needsFuel;
    }

    public void TurnOn()
    {
        if (CanTurnOn())
            (isTurnOn.Value, turnOnElapsed.Value) = (true, 0);
    }

    public void TurnOff() => (isTurnOn.Value, turnOnElapsed.Value) = (false, 0);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddItems(convertItems.SelectMany(static entry => new[] { entry.item.item, entry.convertedItem.item }));
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        isTurnOn.Changed -= OnIsTurnOnChange;
        isTurnOn.Changed += OnIsTurnOnChange;
    }

    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        if (!IsServer)
            return;
        if (!IsTurnOn)
            convertRemainsDuration.Clear();
        else if (!CanTurnOn())
            TurnOff();
        else
            Burn(World.RealDelta);
    }

    private void Burn(float passed)
    {
        turnOnElapsed.Value += passed;
        // A copy: converting changes the storage.
        convertibleStacks.Clear();
        var items = CurrentGameManager.GetStorageEntityItems(this);
        for (int i = 0; i < items.Count; i++)
        {
            if (CacheConvertItems.TryGetValue(items[i].dataId, out var entry) && items[i].amount >= entry.item.amount)
                convertibleStacks.Add(items[i].dataId);
        }
        foreach (int dataId in convertRemainsDuration.Keys)
        {
            if (!convertibleStacks.Contains(dataId))
                convertRemainsDuration.Remove(dataId);
        }
        foreach (int dataId in convertibleStacks)
        {
            var entry = CacheConvertItems[dataId];
            float remains = convertRemainsDuration.GetValueOrDefault(dataId, entry.convertInterval) - passed;
            convertRemainsDuration[dataId] = remains > 0 ? remains : entry.convertInterval;
            if (remains <= 0)
                Convert(entry);
        }
    }

    private void Convert(ConvertItem entry)
    {
        var storageId = new StorageId(StorageType.Building, Id);
        bool isTaken = false;
        CurrentGameManager.DecreaseStorageItems(
            storageId, entry.item.item!.DataId, entry.item.amount, (isDone, _) => isTaken = isDone);
        if (!isTaken || entry.convertedItem.item == null)
            return;
        var made = CharacterItem.Create(entry.convertedItem.item, 1, entry.convertedItem.amount);
        CurrentGameManager.IncreaseStorageItems(storageId, made, isStored =>
        {
            if (!isStored)
                ItemDropEntity.DropItem(this, made, []);
        });
    }

    private void OnIsTurnOnChange(bool isInitial, bool isTurnOn)
    {
        var raised = (isInitial, isTurnOn) switch
        {
            (true, true) => onInitialTurnOn,
            (true, false) => onInitialTurnOff,
            (false, true) => onTurnOn,
            _ => onTurnOff,
        };
        raised.Invoke();
    }
}

public struct ConvertItem
{
    /// <summary>Consumed by each conversion.</summary>
    public ItemAmount item;

    /// <summary>The fire needs one fuel item to burn.</summary>
    public bool isFuel;

    /// <summary>In seconds.</summary>
    public float convertInterval;

    /// <summary>Empty for pure fuel.</summary>
    public ItemAmount convertedItem;
}
