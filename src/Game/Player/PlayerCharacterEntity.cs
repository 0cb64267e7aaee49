namespace Vantrel.Game.Player;

/// <summary>The usual body of a player.</summary>
public class PlayerCharacterEntity : BasePlayerCharacterEntity
{
    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        if (Movement == null)
            Log.Error(this, "Did not setup entity movement component to this entity.");
    }
}
