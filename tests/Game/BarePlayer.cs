using Vantrel.Game.Tests.Entities;

namespace Vantrel.Game.Tests;

/// <summary>A player's entity that needs no template: it brings the model that every character must have.</summary>
public class BarePlayer : BasePlayerCharacterEntity
{
    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        if (SceneObject.GetInChildren<BaseCharacterModel>() == null)
            SceneObject.Add<InstantModel>();
    }
}
