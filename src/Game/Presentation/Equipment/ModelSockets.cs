namespace Vantrel.Game.Presentation;

/// <summary>
/// The places for effects and equipment on a model that several kinds of model animate. The models beside and below it have
/// them in addition to their own.
/// </summary>
public sealed class ModelSockets : Component
{
    public List<EffectContainer> effectContainers = [];
    public List<EquipmentContainer> equipmentContainers = [];
}
