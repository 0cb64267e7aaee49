namespace Vantrel.Game.Core;

// Layer masks for physics queries.
public sealed partial class GameInstance
{
    /// <summary>Layers that are neither targets nor ground: transparent effects and water.</summary>
    private const int NEVER_TARGETED = 1 << BuiltInLayers.TRANSPARENT_EFFECTS | 1 << BuiltInLayers.WATER;

    public HashSet<int> IgnoreRaycastLayersValues =>
        ignoreRaycastLayersValues ??= [.. ignoreRaycastLayers.Select(layer => layer.LayerIndex)];

    public int MixWithIgnoreRaycastLayers(int layerMask)
    {
        layerMask |= 1 << BuiltInLayers.IGNORE_RAYCAST;
        foreach (var layer in ignoreRaycastLayers)
            layerMask |= layer.Mask;
        return layerMask;
    }

    /// <summary>For what is under the pointer.</summary>
    public int GetTargetLayerMask() => ~MixWithIgnoreRaycastLayers(NEVER_TARGETED);

    public bool IsDamageableLayer(int layer) =>
        layer == characterLayer || layer == buildingLayer || layer == harvestableLayer;

    public int GetDamageableLayerMask() => characterLayer.Mask | buildingLayer.Mask | harvestableLayer.Mask;

    /// <summary>Layers that rays ignore otherwise still count: buildings may stand on them.</summary>
    public int GetBuildLayerMask() => ~(characterLayer.Mask | itemDropLayer.Mask | harvestableLayer.Mask
        | NEVER_TARGETED | 1 << BuiltInLayers.IGNORE_RAYCAST);

    public int GetItemDropGroundDetectionLayerMask() =>
        ~MixWithIgnoreRaycastLayers(characterLayer.Mask | itemDropLayer.Mask | NEVER_TARGETED);

    public int GetMonsterSpawnGroundDetectionLayerMask() =>
        ~MixWithIgnoreRaycastLayers(buildingLayer.Mask | harvestableLayer.Mask | NEVER_TARGETED);

    public int GetHarvestableSpawnGroundDetectionLayerMask() => ~MixWithIgnoreRaycastLayers(
        characterLayer.Mask | itemDropLayer.Mask | buildingLayer.Mask | harvestableLayer.Mask | NEVER_TARGETED);

    public int GetAreaSkillGroundDetectionLayerMask() =>
        ~MixWithIgnoreRaycastLayers(characterLayer.Mask | itemDropLayer.Mask | harvestableLayer.Mask | NEVER_TARGETED);
}
