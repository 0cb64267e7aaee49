namespace Vantrel.Game.Entities;

// The character's models, their equipment, and its name plate.
public abstract partial class BaseCharacterEntity
{
    // Data ids and levels now shown, so that changes of durability or ammunition don't rebuild the models.
    private ((int DataId, short Level) RightHand, (int DataId, short Level) LeftHand)? shownWeapons;
    private readonly List<(int DataId, short Level)> shownItems = [];

    public CharacterModelManager ModelManager { get; private set; } = null!;

    /// <summary>The active model.</summary>
    public BaseCharacterModel? CharacterModel => ModelManager.ActiveModel;

    /// <summary>The arms that its own player sees, in a first-person view.</summary>
    public BaseCharacterModel? FpsModel => ModelManager.FpsModel;

    /// <summary>The name plate above the character.</summary>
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

    protected void SetEquipWeaponsModels()
    {
        var weapons = HeldWeapons;
        var looks = (GetLook(weapons.rightHand), GetLook(weapons.leftHand));
        if (looks == shownWeapons)
            return;
        shownWeapons = looks;
        CharacterModel?.SetEquipWeapons(weapons);
        FpsModel?.SetEquipWeapons(weapons);
    }

    protected void SetEquipItemsModels()
    {
        bool isNew = shownItems.Count != EquipItems.Count;
        for (int i = 0; i < EquipItems.Count; i++)
        {
            var look = GetLook(EquipItems[i]);
            if (i == shownItems.Count)
                shownItems.Add(look);
            isNew |= shownItems[i] != look;
            shownItems[i] = look;
        }
        shownItems.RemoveRange(EquipItems.Count, shownItems.Count - EquipItems.Count);
        if (!isNew)
            return;
        CharacterModel?.SetEquipItems(EquipItems);
        FpsModel?.SetEquipItems(EquipItems);
    }

    private static (int DataId, short Level) GetLook(CharacterItem item) =>
        item.GetEquipmentItem() == null ? default : (item.dataId, item.level);

    private void UpdateModels()
    {
        ModelManager.UpdatePassengingVehicle(PassengingVehicleType, PassengingVehicle.seatIndex);
        ModelManager.SetIsHide(CharacterModelManager.HIDE_SETTER_ENTITY, IsHide());
        model = CharacterModel ?? model;
        // Also on a server that shows nothing: hits come when the model says.
        CharacterModel?.Direction2D = Direction2D;
        ForShownModels(this, static (model, character) =>
        {
            model.SetIsDead(character.IsDead());
            model.SetMoveAnimationSpeedMultiplier(character.MoveAnimationSpeedMultiplier);
            model.SetMovementState(character.ShownMovementState, character.ExtraMovementState, character.Direction2D);
        });
    }

    private void StopActionAnimations() => ForShownModels(0, static (model, _) =>
    {
        model.StopActionAnimation();
        model.StopSkillCastAnimation();
    });

    /// <summary>On clients: applies an action to the character model and the first-person model, where active.</summary>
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
