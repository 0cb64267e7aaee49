namespace Vantrel.Game.Player;

/// <summary>A flat player's character that walks by paths.</summary>
public class PlayerCharacterEntity2DAI : BasePlayerCharacterEntity
{
    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        if (Movement == null)
            NetLog.Error(this, $"[{this}] Did not setup entity movement component to this entity.");
    }
}
