namespace Vantrel.Game.Presentation;

/// <summary>Changes its looks as the item is refined.</summary>
public class EquipmentEntity : BaseEquipmentEntity
{
    public List<EquipmentEntityEffect> effects = [];

    private MeshRenderer? equipmentRenderer;
    private List<Material> defaultMaterials = [];

    protected override void OnCreate()
    {
        equipmentRenderer = SceneObject.GetInChildren<MeshRenderer>(includeInactive: true);
        defaultMaterials = equipmentRenderer?.materials ?? [];
        OnLevelChanged(Level);
    }

    protected override void OnLevelChanged(int level)
    {
        var shown = effects.Where(effect => effect.level <= level).MaxBy(static effect => effect.level);
        foreach (var part in effects.SelectMany(static effect => effect.effectObjects))
            part.SetActive(shown?.effectObjects.Contains(part) == true);
        if (equipmentRenderer != null)
            equipmentRenderer.materials = shown is { materials.Count: > 0 } ? shown.materials : defaultMaterials;
    }
}

/// <summary>How an item looks from a level on.</summary>
public sealed class EquipmentEntityEffect
{
    public int level;

    /// <summary>None: those of its mesh stay.</summary>
    public List<Material> materials = [];

    /// <summary>Shown with this look only.</summary>
    public List<SceneObject> effectObjects = [];
}
