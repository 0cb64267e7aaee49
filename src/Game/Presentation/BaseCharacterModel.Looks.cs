namespace Vantrel.Game.Presentation;

// The equipment models and buff effects attached to the character.
public abstract partial class BaseCharacterModel
{
    /// <summary>The sockets that equipment models attach to.</summary>
    public List<EquipmentContainer> equipmentContainers = [];

    private readonly Dictionary<string, ShownItem> shownItems = [];
    private readonly Dictionary<string, List<GameEffect>> buffEffects = [];
    private Dictionary<string, EquipmentContainer>? cacheEquipmentModelContainers;

    public EquipWeapons? EquipWeapons { get; private set; }

    public IList<CharacterItem>? EquipItems { get; private set; }

    public IList<CharacterBuff>? Buffs { get; private set; }

    /// <summary>Built on first use. The first container of a name that has a transform wins.</summary>
    public IReadOnlyDictionary<string, EquipmentContainer> CacheEquipmentModelContainers
    {
        get
        {
            if (cacheEquipmentModelContainers != null)
                return cacheEquipmentModelContainers;
            cacheEquipmentModelContainers = [];
            foreach (var container in equipmentContainers.Concat(Sockets?.equipmentContainers ?? []))
            {
                if (container is { transform: not null, equipSocket.Length: > 0 })
                    cacheEquipmentModelContainers.TryAdd(container.equipSocket, container);
            }
            return cacheEquipmentModelContainers;
        }
    }

    public virtual void SetEquipWeapons(EquipWeapons? equipWeapons)
    {
        EquipWeapons = equipWeapons;
        var (rightHand, leftHand) = (equipWeapons.GetRightHandEquipmentItem(), equipWeapons.GetLeftHandEquipmentItem());
        // What goes is removed first: a new weapon may take the socket that the other hand leaves.
        RemoveUnlessHeld(GameDataConst.EQUIP_POSITION_RIGHT_HAND, equipWeapons?.rightHand);
        RemoveUnlessHeld(GameDataConst.EQUIP_POSITION_LEFT_HAND, equipWeapons?.leftHand);
        ShowInHand(GameDataConst.EQUIP_POSITION_RIGHT_HAND, equipWeapons?.rightHand, rightHand,
            (rightHand as IWeaponItem)?.EquipmentModels);
        ShowInHand(GameDataConst.EQUIP_POSITION_LEFT_HAND, equipWeapons?.leftHand, leftHand,
            leftHand.IsWeapon() ? (leftHand as IWeaponItem)?.OffHandEquipmentModels : leftHand?.EquipmentModels);
    }

    public virtual void SetEquipItems(IList<CharacterItem>? equipItems)
    {
        EquipItems = equipItems;
        // Of two rings one shows, the later.
        var worn = new Dictionary<string, (CharacterItem Item, IArmorItem Data)>();
        foreach (var item in equipItems ?? [])
        {
            if (item.GetArmorItem() is { } data)
                worn[data.EquipPosition] = (item, data);
        }
        foreach (string position in shownItems.Keys
            .Where(position => !IsHand(position) && !worn.ContainsKey(position)).ToArray())
            DestroyCacheModel(position);
        foreach (var (position, (item, data)) in worn)
            InstantiateEquipModel(position, item.dataId, item.level, data.EquipmentModels);
    }

    public virtual void SetBuffs(IList<CharacterBuff>? buffs)
    {
        Buffs = buffs;
        var kept = new HashSet<string>();
        foreach (var buff in buffs ?? [])
        {
            string key = buff.GetKey();
            kept.Add(key);
            // Whoever comes into sight later has missed what plays once. A mere sound may have a lifetime of 0.
            float age = buff.GetDuration() - buff.buffRemainsDuration;
            InstantiateBuffEffect(
                key, buff.GetBuff().effects.FindAll(effect => effect is not { isLoop: false } || age <= effect.lifeTime));
        }
        foreach (string key in buffEffects.Keys.Where(key => !kept.Contains(key)).ToArray())
            DestroyCacheEffect(key);
        // What glows round a hidden character would show where it is.
        bool isHidden = buffs?.Any(static buff => buff.GetBuff().isHide) == true;
        foreach (var aura in buffEffects.Values.SelectMany(static effects => effects))
        {
            if (aura.IsAlive() && aura.isLoop)
                aura.SceneObject.SetActive(!isHidden);
        }
    }

    /// <summary>Shows a buff's effects, unless they are shown already.</summary>
    public void InstantiateBuffEffect(string buffId, List<GameEffect>? templates)
    {
        if (!buffEffects.ContainsKey(buffId))
            CreateCacheEffect(buffId, InstantiateEffect(templates));
    }

    /// <summary>Keeps effects that are to end with the buff. Does nothing when it has some already.</summary>
    public void CreateCacheEffect(string buffId, List<GameEffect>? effects)
    {
        if (effects != null)
            buffEffects.TryAdd(buffId, effects);
    }

    /// <summary>Shows an item at a position. When it is shown there already, only its level is updated.</summary>
    public void InstantiateEquipModel(string position, int itemDataId, int itemLevel, List<EquipmentModel>? models)
    {
        if (!shownItems.TryGetValue(position, out var shown) || shown.DataId != itemDataId)
        {
            DestroyCacheModel(position);
            shownItems.Add(position, shown = new ShownItem { DataId = itemDataId });
            foreach (var model in models ?? [])
                Attach(shown, model);
        }
        foreach (var entity in shown.Entities)
            entity.Level = itemLevel;
    }

    public void DestroyCacheModel(string position)
    {
        if (!shownItems.Remove(position, out var shown))
            return;
        foreach (var (container, attached, isCopy) in shown.Places)
        {
            if (!isCopy)
                attached.SetActive(false);
            else if (attached.IsAlive())
                World.Destroy(attached);
            // A hat and a mask may share a socket, where of two existing objects only the later shows.
            var rest = shownItems.Values.SelectMany(static item => item.Places)
                .LastOrDefault(place => place.Container.equipSocket == container.equipSocket).Attached;
            container.SetActiveDefaultModel(rest == null);
            rest?.SetActive(true);
        }
    }

    public void DestroyCacheModels()
    {
        foreach (string position in shownItems.Keys.ToArray())
            DestroyCacheModel(position);
    }

    /// <param name="buffId">As <see cref="CharacterBuff.GetKey"/> gives it.</param>
    public void DestroyCacheEffect(string buffId)
    {
        if (!buffEffects.Remove(buffId, out var effects))
            return;
        foreach (var effect in effects.Where(static effect => effect.IsAlive()))
            effect.DestroyEffect();
    }

    public void DestroyCacheEffects()
    {
        foreach (string buffId in buffEffects.Keys.ToArray())
            DestroyCacheEffect(buffId);
    }

    public IReadOnlyList<BaseEquipmentEntity> GetEquipmentEntities(string position) =>
        shownItems.GetValueOrDefault(position)?.Entities ?? (IReadOnlyList<BaseEquipmentEntity>)[];

    /// <summary>Hands the attached equipment and buff effects over to the model that is switched in.</summary>
    public virtual void CopyCacheDataTo(BaseCharacterModel destination)
    {
        Replace(destination.shownItems, shownItems);
        Replace(destination.buffEffects, buffEffects);
        (destination.EquipWeapons, destination.EquipItems, destination.Buffs) = (EquipWeapons, EquipItems, Buffs);

        static void Replace<T>(Dictionary<string, T> own, Dictionary<string, T> other)
        {
            own.Clear();
            foreach (var (key, value) in other)
                own.Add(key, value);
        }
    }

    public BaseEquipmentEntity? GetRightHandEquipmentEntity() => GetEquipmentEntity(GameDataConst.EQUIP_POSITION_RIGHT_HAND);

    public BaseEquipmentEntity? GetLeftHandEquipmentEntity() => GetEquipmentEntity(GameDataConst.EQUIP_POSITION_LEFT_HAND);

    /// <summary>Where shots leave the weapon; none without one in that hand.</summary>
    public Transform? GetRightHandMissileDamageTransform() => GetRightHandEquipmentEntity()?.missileDamageTransform;

    public Transform? GetLeftHandMissileDamageTransform() => GetLeftHandEquipmentEntity()?.missileDamageTransform;

    /// <summary>Of the weapon that attacks.</summary>
    public void PlayWeaponLaunchEffect(AnimActionType animActionType)
    {
        if (animActionType == AnimActionType.AttackRightHand)
            GetRightHandEquipmentEntity()?.PlayWeaponLaunchEffect();
        else if (animActionType == AnimActionType.AttackLeftHand)
            GetLeftHandEquipmentEntity()?.PlayWeaponLaunchEffect();
    }

    public override Transform? FindEffectSocket(string name) =>
        ModelManager?.HandsModel?.CacheEffectContainers.GetValueOrDefault(name).transform ?? base.FindEffectSocket(name);

    /// <summary>Called for each newly attached equipment model.</summary>
    protected virtual void AddingNewModel(SceneObject newModel, EquipmentContainer equipmentContainer) { }

    private static bool IsHand(string position) =>
        position is GameDataConst.EQUIP_POSITION_RIGHT_HAND or GameDataConst.EQUIP_POSITION_LEFT_HAND;

    /// <summary>Vehicle seat models share the main model's sockets.</summary>
    private void UseContainersOf(BaseCharacterModel mainModel)
    {
        (hiddingObjects, hiddingRenderers) = (mainModel.hiddingObjects, mainModel.hiddingRenderers);
        (effectContainers, equipmentContainers) =
            ([.. mainModel.CacheEffectContainers.Values], [.. mainModel.CacheEquipmentModelContainers.Values]);
    }

    private void RemoveUnlessHeld(string position, CharacterItem? item)
    {
        if (shownItems.GetValueOrDefault(position)?.DataId != item?.dataId)
            DestroyCacheModel(position);
    }

    private void ShowInHand(string position, CharacterItem? item, IEquipmentItem? data, List<EquipmentModel>? models)
    {
        if (item != null && (data.IsWeapon() || data.IsShield()))
            InstantiateEquipModel(position, item.dataId, item.level, models);
    }

    private void Attach(ShownItem shown, EquipmentModel model)
    {
        if (!CacheEquipmentModelContainers.TryGetValue(model.equipSocket, out var container))
            return;
        var attached = model.useInstantiatedObject
            ? container.ActivateInstantiatedObject(model.instantiatedObjectIndex)
            : MakeCopy(model, container);
        if (attached == null)
            return;
        container.SetActiveDefaultModel(false);
        shown.Places.Add((container, attached, !model.useInstantiatedObject));
        if (attached.Get<BaseEquipmentEntity>() is { } entity)
            shown.Entities.Add(entity);
    }

    private SceneObject? MakeCopy(EquipmentModel model, EquipmentContainer container)
    {
        if (model.model == null)
            return null;
        container.DeactivateInstantiatedObjects();
        var copy = World.Instantiate(model.model, container.transform!.SceneObject);
        copy.Transform.LocalPosition = model.localPosition;
        copy.Transform.LocalRotation = MathEx.Euler(model.localEulerAngles);
        copy.Transform.LocalScale = model.localScale == Vector3.Zero ? Vector3.One : model.localScale;
        copy.SetActive(true);
        copy.SetLayerRecursively(GameInstance.Singleton.characterLayer, includeInactive: true);
        // Equipment models don't collide.
        copy.RemoveComponentsInChildren<AnyCollider>(includeInactive: false);
        AddingNewModel(copy, container);
        return copy;
    }

    private BaseEquipmentEntity? GetEquipmentEntity(string position) =>
        GetEquipmentEntities(position).FirstOrDefault(static entity => entity.IsAlive());

    /// <summary>An item's attached models, one per socket.</summary>
    private sealed class ShownItem
    {
        public required int DataId { get; init; }

        public List<BaseEquipmentEntity> Entities { get; } = [];

        /// <summary>What isn't a copy belongs to the socket and is only switched on and off.</summary>
        public List<(EquipmentContainer Container, SceneObject Attached, bool IsCopy)> Places { get; } = [];
    }
}
