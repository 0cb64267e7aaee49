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
        | NEVER_TARGETED | 1 << BuiltInLayers.IGNORE_RAYCAST) | 1;

    public int GetItemDropGroundDetectionLayerMask() => GetGroundLayerMask(characterLayer.Mask | itemDropLayer.Mask);

    public int GetMonsterSpawnGroundDetectionLayerMask() => GetGroundLayerMask(buildingLayer.Mask | harvestableLayer.Mask);

    public int GetHarvestableSpawnGroundDetectionLayerMask() => GetGroundLayerMask(
        characterLayer.Mask | itemDropLayer.Mask | buildingLayer.Mask | harvestableLayer.Mask);

    public int GetAreaSkillGroundDetectionLayerMask() =>
        GetGroundLayerMask(characterLayer.Mask | itemDropLayer.Mask | harvestableLayer.Mask);

    /// <summary>Always with layer 0: the ground is on it, and so is each kind of entity for which no layer is set.</summary>
    private int GetGroundLayerMask(int entities) => ~MixWithIgnoreRaycastLayers(entities | NEVER_TARGETED) | 1;
}
