namespace Vantrel.Game.Entities;

// What others see of the character: its models with all that they wear, and the plate that floats over it.
public abstract partial class BaseCharacterEntity
{
    private readonly List<(int DataId, short Level)> shownWeapons = [];
    private readonly List<(int DataId, short Level)> shownItems = [];

    public CharacterModelManager ModelManager { get; private set; } = null!;

    /// <summary>The one that shows now.</summary>
    public BaseCharacterModel? CharacterModel => ModelManager.ActiveModel;

    /// <summary>The arms that its own player sees, in a first-person view.</summary>
    public BaseCharacterModel? FpsModel => ModelManager.FpsModel;

    /// <summary>Floats over the character.</summary>
    public UICharacterEntity? UICharacterEntity { get; private set; }

    /// <summary>On clients; a second one takes the first one's place.</summary>
    public virtual void InstantiateUI(UICharacterEntity? template)
    {
        if (template == null)
            return;
        if (UICharacterEntity.IsAlive())
            World.Destroy(UICharacterEntity.SceneObject);
        UICharacterEntity = World.Instantiate(template, CharacterUITransform.SceneObject);
        UICharacterEntity.Transform.LocalPosition = Vector3.Zero;
        UICharacterEntity.Data = this;
    }

    /// <summary>Wear and ammunition change the weapons all the time, but nobody sees that.</summary>
    private void SetEquipWeaponsModels()
    {
        var weapons = EquipWeapons;
        if (!IsShownAnew(shownWeapons, [weapons.rightHand, weapons.leftHand], static item => item.GetEquipmentItem() != null))
            return;
        CharacterModel?.SetEquipWeapons(weapons);
        FpsModel?.SetEquipWeapons(weapons);
    }

    private void SetEquipItemsModels()
    {
        if (!IsShownAnew(shownItems, EquipItems, static item => item.GetArmorItem() != null))
            return;
        CharacterModel?.SetEquipItems(EquipItems);
        FpsModel?.SetEquipItems(EquipItems);
    }

    /// <summary>Compares kinds and levels by place, and remembers them.</summary>
    private static bool IsShownAnew(
        List<(int DataId, short Level)> shown, IList<CharacterItem> items, Predicate<CharacterItem> isVisible)
    {
        bool isNew = shown.Count != items.Count;
        for (int i = 0; i < items.Count; i++)
        {
            var key = isVisible(items[i]) ? (items[i].dataId, items[i].level) : default;
            if (i == shown.Count)
                shown.Add(key);
            isNew |= shown[i] != key;
            shown[i] = key;
        }
        shown.RemoveRange(items.Count, shown.Count - items.Count);
        return isNew;
    }

    private void UpdateModels()
    {
        ModelManager.UpdatePassengingVehicle(PassengingVehicleType, PassengingVehicle.seatIndex);
        ModelManager.SetIsHide(CharacterModelManager.HIDE_SETTER_ENTITY, IsHide());
        model = CharacterModel ?? model;
        ForShownModels(this, static (model, character) =>
        {
            model.SetIsDead(character.IsDead());
            model.SetMoveAnimationSpeedMultiplier(character.MoveAnimationSpeedMultiplier);
            model.SetMovementState(character.MovementState, character.ExtraMovementState, character.Direction2D);
        });
    }

    private void StopActionAnimations() => ForShownModels(0, static (model, _) =>
    {
        model.StopActionAnimation();
        model.StopSkillCastAnimation();
    });

    /// <summary>On clients: what others see of the character, and what its own player sees of its hands.</summary>
    private void ForShownModels<T>(T state, Action<BaseCharacterModel, T> show)
    {
        if (!IsClient)
            return;
        if (CharacterModel is { SceneObject.ActiveInHierarchy: true } characterModel)
            show(characterModel, state);
        if (FpsModel is { SceneObject.ActiveInHierarchy: true } fpsModel)
            show(fpsModel, state);
    }
}
