namespace Vantrel.Game.Entities;

/// <summary>
/// Somebody in the world, a player or a monster. Its record is its synchronised state, so that whatever works on records works
/// on it too, and what the server writes reaches the clients.
/// </summary>
/// <remarks>
/// An action goes this way: the owning client checks the request and sends it; the server checks again, chooses what is the same
/// for all (hand, animation, random seed) and starts the action on every peer. Each then plays it by itself and makes its own
/// shots. Only the server spends ammunition and does damage.
/// </remarks>
public abstract partial class BaseCharacterEntity : DamageableEntity, ICharacterData
{
    /// <summary>Where blows start; the character itself when unset.</summary>
    [Authored] private Transform? meleeDamageTransform;

    /// <summary>Where shots start; where blows do when unset.</summary>
    [Authored] private Transform? missileDamageTransform;
    [Authored] private Transform? characterUITransform;
    [Authored] private Transform? miniMapUITransform;

    /// <summary>Groups the classes on offer.</summary>
    [Authored] private CharacterRace? race;

    public Transform MeleeDamageTransform => meleeDamageTransform ?? Transform;

    public Transform MissileDamageTransform => missileDamageTransform ?? MeleeDamageTransform;

    public Transform CharacterUITransform => characterUITransform ?? Transform;

    public Transform MiniMapUITransform => miniMapUITransform ?? Transform;

    public CharacterRace? Race => race;

    public CharacterModelManager ModelManager { get; private set; } = null!;

    public override int MaxHp => this.GetCaches().MaxHp;

    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        ModelManager = SceneObject.GetOrAdd<CharacterModelManager>(out _);
    }

    protected override void EntityAwake()
    {
        base.EntityAwake();
        SceneObject.Layer = CurrentGameInstance.characterLayer;
        ListenToRecord();
    }
}
