namespace Vantrel.Engine.Physics;

/// <summary>Which layers pass through each other, in 3D and in 2D alike, and which hold creatures.</summary>
internal sealed class LayerRules
{
    private readonly int[] ignored = new int[32];

    /// <summary>A mask.</summary>
    public int Creatures { get; set; }

    public void Ignore(int layer1, int layer2, bool ignore)
    {
        ignored[layer1] = ignore ? ignored[layer1] | 1 << layer2 : ignored[layer1] & ~(1 << layer2);
        ignored[layer2] = ignore ? ignored[layer2] | 1 << layer1 : ignored[layer2] & ~(1 << layer1);
    }

    public bool IsCreature(SceneObject sceneObject) => (Creatures & 1 << sceneObject.Layer) != 0;

    public bool Meet(SceneObject a, SceneObject b) => (ignored[a.Layer] & 1 << b.Layer) == 0;
}
