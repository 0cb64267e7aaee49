namespace Vantrel.Game.Entities;

/// <summary>Helpers that need or instantiate a character's entity.</summary>
public static class CharacterBodyExtension
{
    /// <summary>A display-only instance of the character's entity, for character screens.</summary>
    public static BaseCharacterModel? InstantiateModel(this ICharacterData character, SceneObject? parent)
    {
        if (character.GetEntityTemplate() is not { } template)
        {
            NetLog.Warning(character, $"[InstantiateModel] Cannot find character entity with id: {character.EntityId}");
            return null;
        }
        var body = World.Current.Instantiate(template, parent);
        body.BecomeDisplay();
        body.SceneObject.SetLayerRecursively(GameInstance.Singleton.characterLayer, includeInactive: true);
        body.SceneObject.SetActive(true);
        body.Transform.LocalPosition = Vector3.Zero;
        return body.CharacterModel;
    }

    /// <summary>Where an attack leaves the attacker, and from which hand.</summary>
    public static Transform? GetWeaponDamageTransform(this BaseCharacterEntity character, ref bool isLeftHand) =>
        character.GetWeaponDamageInfo(ref isLeftHand).GetDamageTransform(character, isLeftHand);
}
