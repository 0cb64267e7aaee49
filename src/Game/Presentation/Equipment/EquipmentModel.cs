namespace Vantrel.Game.Presentation;

/// <summary>A model attached to a character while the item is equipped.</summary>
public sealed class EquipmentModel
{
    /// <summary>The name of the place on the character's model.</summary>
    public string equipSocket = "";

    /// <summary>Switches on what the place holds already, instead of making <see cref="model"/>.</summary>
    public bool useInstantiatedObject;
    public SceneObject? model;
    public int instantiatedObjectIndex;
    public Vector3 localPosition;
    public Vector3 localEulerAngles;
    public Vector3 localScale = Vector3.One;
}
