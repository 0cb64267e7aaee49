namespace Vantrel.Game.Control;

/// <summary>Keeps a tooltip where the scene has its <see cref="Zerv_Tooltip_Holder"/>.</summary>
public sealed class Zerv_Tooltip_Setter : Component
{
    /// <summary>Layouts may set it; nothing reads it.</summary>
    public SceneObject? tooltipHolder;

    private Zerv_Tooltip_Holder? holder;

    protected override void OnCreate() => holder = World.FindAll<Zerv_Tooltip_Holder>().FirstOrDefault();

    protected override void OnFrame()
    {
        if (holder.IsAlive())
            Transform.Position = holder.Transform.Position;
    }
}
