namespace Vantrel.Game.Player;

/// <summary>A 2D player character with pathfinding.</summary>
public class PlayerCharacterEntity2DAI : BasePlayerCharacterEntity
{
    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        if (Movement == null)
            NetLog.Error(this, $"[{this}] Did not setup entity movement component to this entity.");
    }
}
