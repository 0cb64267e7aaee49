namespace Vantrel.Game.UI;

/// <summary>Over something on the ground, as a part of its template: what it is, and whether the player may take it yet.</summary>
public class UIItemDropEntity : UIBaseGameEntity<ItemDropEntity>
{
    /// <summary>{0}: how many; hidden where it is one.</summary>
    public UILocaleKeySetting formatKeyAmount = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextAmount;

    /// <summary>Shown while others come first.</summary>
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
        // A player who travels has no character for a moment.
        if (OwningCharacter is { } player)
            lockedObject?.SetActive(!drop.IsAbleToLoot(player));
        if (!uiTextAmount.IsAlive() || !amount.Change(drop.ItemDropData.amount))
            return;
        uiTextAmount.SetSceneObjectActive(drop.ItemDropData is { putOnPlaceholder: true, amount: > 1 });
        uiTextAmount.text = formatKeyAmount.Format(drop.ItemDropData.amount);
    }
}
