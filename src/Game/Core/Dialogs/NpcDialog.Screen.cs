namespace Vantrel.Game.Core;

// What the local player sees.
public sealed partial class NpcDialog
{
    public override void RenderUI(UINpcDialog uiNpcDialog) { } // not built yet

    public override void UnrenderUI(UINpcDialog uiNpcDialog) { } // not built yet
}
