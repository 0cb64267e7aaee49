namespace Vantrel.Game.UI;

/// <summary>What can be made at a workbench, or by the player's own skills, with details of the selected recipe.</summary>
public class UICraftItems : UIBase
{
    public UICraftItem? uiCraftItemDialog;
    public UICraftItem? uiCraftItemTemplate;
    public Transform? uiCraftItemContainer;

    public CrafterType CrafterType { get; private set; }

    /// <summary>The workbench, if the crafter is one.</summary>
    public BaseGameEntity? TargetEntity { get; private set; }

    public UICraftItemSelectionManager CacheItemSelectionManager =>
        UISelectionManager.Of<UICraftItemSelectionManager>(this, UISelectionMode.SelectSingle);

    /// <summary>A refill keeps the selected position, even if it then holds another recipe.</summary>
    private DetailList<UICraftItem> List => field ??=
        new DetailList<UICraftItem>(this, CacheItemSelectionManager, uiCraftItemTemplate, uiCraftItemContainer)
        {
            Dialog = uiCraftItemDialog,
            FillDialog = entry =>
            {
                uiCraftItemDialog!.selectionManager = entry.selectionManager;
                uiCraftItemDialog.Setup(CrafterType, TargetEntity, entry.ItemCraft);
            },
            Key = static entry => entry.SceneObject.SiblingIndex,
        };

    public void Show(CrafterType crafterType, BaseGameEntity? targetEntity)
    {
        (CrafterType, TargetEntity) = (crafterType, targetEntity);
        if (crafterType == CrafterType.Workbench && targetEntity is WorkbenchEntity workbench)
            UpdateData(workbench.CacheItemCrafts.Values);
        else if (crafterType == CrafterType.Character)
        {
            UpdateData(
                from skill in BasePlayerCharacterController.OwningCharacter?.Skills ?? []
                where skill.GetSkill()?.IsCraftItem == true
                select skill.GetSkill()!.GetItemCraft());
        }
        Show();
    }

    public void UpdateData(IEnumerable<ItemCraft> itemCrafts) => List.Fill(itemCrafts, (_, itemCraft, entry) =>
    {
        entry.Setup(CrafterType, TargetEntity, itemCraft);
        return true;
    });

    protected override void OnActivated() => List.OnActivated();

    /// <summary>Closes with a workbench that is torn down, whoever has done it.</summary>
    protected override void OnFrame()
    {
        if (TargetEntity is BuildingEntity bench && (!bench.IsAlive() || bench.IsDead()))
            Hide();
    }

    /// <summary>
    /// Also hides when its parent is deactivated, or it would reappear for a workbench that is out of reach.
    /// </summary>
    protected override void OnDeactivated()
    {
        List.OnDeactivated();
        base.Hide();
    }
}

public sealed class CraftItemEvent : ContentEvent<ItemCraft>;

public sealed class UICraftItemEvent : ContentEvent<UICraftItem>;

public sealed class UICraftItemSelectionManager
    : UISelectionManager<ItemCraft, UICraftItem, CraftItemEvent, UICraftItemEvent>;
