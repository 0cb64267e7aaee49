namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player could pick up an item.</summary>
public class PickUpButtonActivator : BaseActionActivator
{
    internal static bool DetectsItemDrop =>
        BasePlayerCharacterController.Singleton is BaseCursorCharacterController { ItemDropEntityDetector.ItemDrops.Count: > 0 };

    protected override bool IsPossible => DetectsItemDrop;
}
