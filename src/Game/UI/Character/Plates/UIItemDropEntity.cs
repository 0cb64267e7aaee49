namespace Vantrel.Game.UI;

/// <summary>The plate in an item drop's template: title, amount, and whether the player may loot it yet.</summary>
public class UIItemDropEntity : UIBaseGameEntity<ItemDropEntity>
{
    /// <summary>{0}: the amount; hidden for a single item.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextAmount;

    /// <summary>Shown while the drop is reserved for other players.</summary>
    public SceneObject? lockedObject;

    private ShownValue<int> amount;

    protected override void OnCreate()
    {
        base.OnCreate();
        Data = SceneObject.GetInParents<ItemDropEntity>();
    }

    protected override void UpdateTexts()
    {
        base.UpdateTexts();
        var drop = Data!;
        // There is no owning character for a moment during a map change.
        if (OwningCharacter is { } player)
            lockedObject?.SetActive(!drop.IsAbleToLoot(player));
        if (!uiTextAmount.IsAlive() || !amount.Change(drop.ItemDropData.amount))
            return;
        uiTextAmount.SetSceneObjectActive(drop.ItemDropData is { putOnPlaceholder: true, amount: > 1 });
        uiTextAmount.text = formatKeyAmount.Format(drop.ItemDropData.amount);
    }
}
