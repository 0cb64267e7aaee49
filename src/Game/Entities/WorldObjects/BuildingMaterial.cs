namespace Vantrel.Game.Entities;

/// <summary>A part of a structure that can be seen, touched and hit.</summary>
public class BuildingMaterial : DamageableHitBox // not built yet
{
    public BuildingEntity? BuildingEntity => Entity as BuildingEntity;
}
