namespace Vantrel.Game.Control;

/// <summary>Shows its prompts while a point-and-click player stands near a player, a person or a structure.</summary>
public sealed class Zerv_Interaction_Activate : BaseActionActivator
{
    protected override bool IsPossible => ActivateButtonActivator.DetectsActivatable;
}
