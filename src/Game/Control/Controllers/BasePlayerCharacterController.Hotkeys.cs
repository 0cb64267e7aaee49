namespace Vantrel.Game.Control;

// Hotkey requests. Skills are queued until the character is free.
public abstract partial class BasePlayerCharacterController
{
    /// <summary>Null when no skill is queued.</summary>
    protected UsingSkillData? QueueUsingSkill { get; private set; }

    /// <summary>The queued skill once it can be requested, though it may still be refused.</summary>
    protected UsingSkillData? DueSkill => QueueUsingSkill is { } queued && PlayerCharacterEntity!.IsFreeForSkill()
        && (queued.ItemIndex < 0 || BaseGameNetworkManager.Singleton.AreIndexesKnown) ? queued : null;

    private int itemPresses;
    private (string? Id, double Time) lastItemPress;

    /// <summary>When gear on a hotkey was last refused because its owner was busy.</summary>
    public double GearRefusalTime { get; private set; } = double.NegativeInfinity;

    /// <param name="relateId">The data's name, or the id of one piece of equipment.</param>
    /// <param name="aimPosition">Set for skills and items that are aimed before use.</param>
    public virtual void UseHotkey(HotkeyType type, string relateId, Vector3? aimPosition)
    {
        if (type == HotkeyType.Skill)
            UseSkill(relateId, aimPosition);
        else if (type == HotkeyType.Item)
            World.Start(this, () => UseItemInTurn(relateId, aimPosition));
    }

    /// <param name="itemIndex">The inventory index of the skill item; −1 for a learned skill.</param>
    public void SetQueueUsingSkill(Vector3? aimPosition, BaseSkill skill, short level, short itemIndex = -1) =>
        QueueUsingSkill = new UsingSkillData(
            aimPosition, skill, level, itemIndex, skill.IsAttack ? null : FindSkillTarget(skill, level));

    public void ClearQueueUsingSkill() => QueueUsingSkill = null;

    /// <summary>Whom a skill that is no attack is meant for.</summary>
    protected virtual BaseGameEntity? FindSkillTarget(BaseSkill skill, short level) => SelectedEntity;

    /// <returns>Whether the request was sent; a busy character refuses.</returns>
    protected bool RequestUseSkill(UsingSkillData skill, bool isLeftHand)
    {
        var character = PlayerCharacterEntity!;
        if (skill.Skill is { RequiredTarget: true, IsAttack: false })
            character.SetTargetEntity(skill.Target.IsAlive() ? skill.Target : null);
        return skill switch
        {
            { ItemIndex: < 0, AimPosition: { } aim } => character.CallServerUseSkill(skill.Skill.DataId, isLeftHand, aim),
            { ItemIndex: < 0 } => character.CallServerUseSkill(skill.Skill.DataId, isLeftHand),
            { AimPosition: { } aim } => character.CallServerUseSkillItem(FindItem(skill), isLeftHand, aim),
            _ => character.CallServerUseSkillItem(FindItem(skill), isLeftHand),
        };
    }

    /// <summary>The bag may have changed while the skill was queued.</summary>
    private short FindItem(UsingSkillData skill)
    {
        var items = PlayerCharacterEntity!.NonEquipItems;
        return IsLentBy(skill.ItemIndex)
            ? skill.ItemIndex
            : (short)Enumerable.Range(0, items.Count).FirstOrDefault(IsLentBy, -1);

        bool IsLentBy(int index) => items.ElementAtOrDefault(index)?.GetSkillItem() is { } item
            && item.UsingSkill == skill.Skill && item.UsingSkillLevel == skill.Level;
    }

    /// <summary>Only skills that the character has.</summary>
    protected virtual void UseSkill(string id, Vector3? aimPosition)
    {
        if (GameInstance.Skills.GetValueOrDefault(BaseGameData.MakeDataId(id)) is { } skill
            && PlayerCharacterEntity!.GetCaches().Skills.TryGetValue(skill, out short level))
            UseSkill(new UsingSkillData(aimPosition, skill, level, ItemIndex: -1));
    }

    /// <summary>Queues a learned skill or an item's skill until the character is free.</summary>
    protected virtual void UseSkill(UsingSkillData skill) =>
        SetQueueUsingSkill(skill.AimPosition, skill.Skill, skill.Level, skill.ItemIndex);

    /// <summary>
    /// A second key may be pressed before the first one's effect is known, which can take long in a fight over a slow line,
    /// or too soon after a skill. Only the last press waits.
    /// </summary>
    private async Task UseItemInTurn(string id, Vector3? aimPosition)
    {
        // The second press of a double click.
        if (lastItemPress.Id == id && World.RealTime - lastItemPress.Time < BaseCharacterEntity.ACTION_DELAY)
            return;
        lastItemPress = (id, World.RealTime);
        int press = ++itemPresses;
        while (!BaseGameNetworkManager.Singleton.AreIndexesKnown
            || HasCharacter && PlayerCharacterEntity!.IsBetweenActions)
            await World.NextFrame();
        if (press == itemPresses && HasCharacter)
            UseItem(id, aimPosition);
    }

    /// <summary>Uses the item; equipment is equipped or unequipped.</summary>
    protected virtual void UseItem(string id, Vector3? aimPosition)
    {
        var character = PlayerCharacterEntity!;
        int index;
        if (GameInstance.Items.ContainsKey(BaseGameData.MakeDataId(id)))
            index = character.IndexOfNonEquipItem(BaseGameData.MakeDataId(id));
        else if (character.IsEquipped(id, out var inventoryType, out index, out byte equipWeaponSet, out _))
        {
            ChangeGear(() => character.RequestUnEquipItem(inventoryType, (short)index, equipWeaponSet));
            return;
        }
        var record = index >= 0 ? character.NonEquipItems[index] : null;
        var item = record?.GetItem();
        if (item.IsEquipment())
            ChangeGear(() => character.CallServerEquipItem((short)index));
        else if (item.IsSkill())
            UseSkillItem((ISkillItem)item!, (short)index, aimPosition);
        else if (item.IsBuilding())
            Construct(record!);
        else if (item.IsUsable())
            character.CallServerUseItem((short)index);
        else
            // The item was used up while the player aimed it.
            CancelBuild();
    }

    private void ChangeGear(Func<bool> request)
    {
        if (PlayerCharacterEntity!.IsAwaitingAction || !request() && PlayerCharacterEntity.IsAttackingOrUsingSkill)
            GearRefusalTime = World.Time;
    }

    private void UseSkillItem(ISkillItem item, short index, Vector3? aimPosition)
    {
        if (item.UsingSkill is { } skill)
            UseSkill(new UsingSkillData(aimPosition, skill, item.UsingSkillLevel, index));
    }

    /// <summary>Shows the dialog that confirms the placement; without a gameplay UI the build is cancelled.</summary>
    protected virtual void Construct(CharacterItem record)
    {
        BuildingItemId = record.id;
        ShowConstructBuildingDialog();
        if (CacheUISceneGameplay == null)
            CancelBuild();
    }
}
