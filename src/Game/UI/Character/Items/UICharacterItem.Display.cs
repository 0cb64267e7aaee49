namespace Vantrel.Game.UI;

// Fills the item's texts, icons and bonuses.
public partial class UICharacterItem
{
    protected override void UpdateData()
    {
        lockRemains.Start(CharacterItem?.lockRemainsDuration ?? 0);
        // Before the dialog events: listeners reset their buttons on the state event and add to them afterwards.
        RaiseStateEvents();
        ShowIdentity();
        ShowAmounts();
        ShowBonuses();
        ShowServices();
        ShowUses();
        foreach (var clone in clones)
            clone?.Data = Data;
        ShowNextLevel();
        ShowComparison();
        UpdateDialogs(initData: true);
    }

    private void ShowIdentity()
    {
        var item = Item;
        string title = item?.Title ?? LanguageManager.GetUnknowTitle();
        uiTextTitle?.text = !dontAppendRefineLevelToTitle && EquipmentItem != null && Level > 1
            ? formatKeyTitleWithRefineLevel.Format(title, (Level - 1).ToText())
            : formatKeyTitle.Format(title);
        item.ShowDescription(uiTextDescription, formatKeyDescription);
        item.ShowIcon(imageIcon);
        item?.ItemRefine.ShowIcon(imageRarity);
        if (item == null)
            imageRarity?.SceneObject.SetActive(false);
        uiTextRarity?.text = formatKeyRarityTitle.Format(item?.RarityTitle ?? LanguageManager.GetUnknowTitle());
        uiTextItemType?.text = formatKeyItemType.Format(item?.TypeTitle ?? LanguageManager.GetUnknowTitle());
        bool isPet = item.IsPet();
        uiTextLevel?.ShowIf(EquipmentItem != null || isPet, isPet || showLevelAsDefault
            ? formatKeyLevel.Format(Level.ToText())
            : formatKeyRefineLevel.Format((Level - 1).ToText()));
    }

    private void ShowAmounts()
    {
        var item = Item;
        var equipment = EquipmentItem;
        uiTextSellPrice?.text = formatKeySellPrice.Format((item?.SellPrice ?? 0).ToText());
        uiTextWeight?.text = formatKeyWeight.Format((item?.Weight ?? 0).ToText("N2"));
        uiTextStack?.ShowIf(item != null && (showAmountWhenMaxIsOne || item.MaxStack > 1),
            formatKeyStack.Format((Filled?.amount ?? 0).ToText(), item?.MaxStack ?? 0));
        uiTextDurability?.ShowIf(equipment?.MaxDurability > 0,
            formatKeyDurability.Format((Filled?.durability ?? 0).ToText(), (equipment?.MaxDurability ?? 0).ToText()));
        bool hasRequirements = equipment != null
            && (equipment.Requirement is not { level: 0, character: null } || equipment.RequireAttributeAmounts.Count > 0);
        uiRequirement?.ShowIf(hasRequirements, equipment);

        // Read from the record (its level and durability), not from the displayed level.
        var (armorElement, armor) = Filled?.GetArmorAmount() ?? default;
        uiArmorAmount?.ShowIf(
            DefendItem?.ArmorAmount.amount.GetAmount(Level) is not (null or 0), new UIArmorAmountData(armorElement, armor));
        var (damageElement, damage) = Filled?.GetDamageAmount(null) ?? default;
        uiDamageAmount?.ShowIf(WeaponItem != null, new UIDamageElementAmountData(damageElement, damage));
    }

    /// <summary>The bonuses of equipment at the displayed level, or of a socket enhancer.</summary>
    private void ShowBonuses()
    {
        var equipment = EquipmentItem;
        var enhancer = SocketEnhancerItem?.SocketEnhanceEffect;
        var stats = enhancer?.stats ?? equipment.GetIncreaseStats(Level);
        uiIncreaseStats?.As(UICharacterStats.DisplayType.Simple, isBonus: true).ShowIf(!stats.IsEmpty(), stats);
        stats = enhancer?.statsRate ?? equipment.GetIncreaseStatsRate(Level);
        uiIncreaseStatsRate?.As(UICharacterStats.DisplayType.Rate, isBonus: true).ShowIf(!stats.IsEmpty(), stats);

        var attributes = enhancer == null
            ? equipment.GetIncreaseAttributes(Level)
            : GameDataHelpers.CombineAttributes(enhancer.attributes, null, 1);
        uiIncreaseAttributes?.As(UIAttributeAmounts.DisplayType.Simple, isBonus: true)
            .ShowIf(attributes.Count > 0, attributes);
        attributes = enhancer == null
            ? equipment.GetIncreaseAttributesRate(Level)
            : GameDataHelpers.CombineAttributes(enhancer.attributesRate, null, 1);
        uiIncreaseAttributesRate?.As(UIAttributeAmounts.DisplayType.Rate, isBonus: true)
            .ShowIf(attributes.Count > 0, attributes);

        var resistances = enhancer == null
            ? equipment.GetIncreaseResistances(Level)
            : GameDataHelpers.CombineResistances(enhancer.resistances, null, 1);
        uiIncreaseResistances?.isBonus = true;
        uiIncreaseResistances?.ShowIf(resistances.Count > 0, resistances);
        var armors = enhancer == null
            ? equipment.GetIncreaseArmors(Level)
            : GameDataHelpers.CombineArmors(enhancer.armors, null, 1);
        uiIncreaseArmors?.isBonus = true;
        uiIncreaseArmors?.ShowIf(armors.Count > 0, armors);
        var damages = enhancer == null
            ? equipment.GetIncreaseDamages(Level)
            : GameDataHelpers.CombineDamages(enhancer.damages, null, 1);
        uiIncreaseDamages?.isBonus = true;
        uiIncreaseDamages?.ShowIf(damages.Count > 0, damages);
        var skills = enhancer == null ? equipment.GetIncreaseSkills() : GameDataHelpers.CombineSkills(enhancer.skills, null);
        uiIncreaseSkillLevels?.As(UISkillLevels.DisplayType.Simple, isBonus: true).ShowIf(skills.Count > 0, skills);

        var equipmentSet = equipment?.EquipmentSet;
        int equippedCount =
            equipmentSet == null ? 0 : Character.GetCaches()?.EquipmentSets.GetValueOrDefault(equipmentSet) ?? 0;
        uiEquipmentSet?.ShowIf(equipmentSet?.effects.Count > 0, new UIEquipmentSetData(equipmentSet, equippedCount));
        uiEquipmentSockets?.ShowIf(
            equipment?.MaxSocket > 0, new UIEquipmentSocketsData(Filled?.Sockets, equipment?.MaxSocket ?? 0));
    }

    private void ShowServices()
    {
        var place = new UIOwningCharacterItemData(InventoryType, IndexOfData);
        uiRefineItem?.ShowIf(IsServiceable, place);
        uiDismantleItem?.ShowIf(GameInstance.Singleton.dismantleFilter.Filter(Filled), place);
        uiRepairItem?.ShowIf(IsServiceable, place);
    }

    private void ShowUses()
    {
        var building = BuildingItem?.BuildingEntity;
        uiTextBuilding?.ShowIf(building != null, formatKeyBuilding.Format(building?.Title));
        var pet = PetItem?.PetEntity;
        uiTextPet?.ShowIf(pet != null, formatKeyPet.Format(pet?.Title));
        var mount = MountItem?.MountEntity;
        uiTextMount?.ShowIf(mount != null, formatKeyMount.Format(mount?.Title));
        var skill = SkillItem;
        uiTextSkill?.ShowIf(
            skill?.UsingSkill != null, formatKeySkill.Format(skill?.UsingSkill?.Title, skill?.UsingSkillLevel));

        uiPotionBuff?.ShowIf(PotionItem != null, new UIBuffData(PotionItem?.Buff, Level));

        var levels = GameInstance.Singleton.ExpTree;
        int next = Filled?.GetNextLevelExp() ?? 0;
        int exp = Filled?.exp ?? 0;
        if (next < 1)
            exp = next = Level >= 3 && Level - 2 < levels.Count ? levels[Level - 2] : 0;
        uiTextExp?.ShowIf(pet != null, formatKeyExp.Format(exp.ToText(), next.ToText()));
    }

    private void ShowNextLevel()
    {
        if (uiNextLevelItem == null)
            return;
        if (Filled == null || Level >= Item?.MaxLevel)
        {
            uiNextLevelItem.Hide();
            return;
        }
        // Damage and armour are read from the record, so the preview needs a copy at the next level.
        var preview = Filled.Clone();
        preview.level = (short)(Level + 1);
        uiNextLevelItem.Setup(new UICharacterItemData(preview, InventoryType), Character, IndexOfData);
        uiNextLevelItem.Show();
    }

    private void ShowComparison()
    {
        foreach (var entry in uiComparingEquipments)
            entry?.Hide();
        if (uiComparingEquipments.Count == 0 || EquipmentItem == null || !IsOwningCharacter())
            return;
        int shown = 0;
        if (ArmorItem != null)
        {
            var equipItems = Character!.EquipItems;
            for (int i = 0; i < equipItems.Count; i++)
                Compare(equipItems[i], InventoryType.EquipItems, i);
            return;
        }
        Compare(Character!.EquipWeapons.rightHand, InventoryType.EquipWeaponRight, 0);
        Compare(Character.EquipWeapons.leftHand, InventoryType.EquipWeaponLeft, 0);

        void Compare(CharacterItem worn, InventoryType inventoryType, int index)
        {
            if (worn.IsEmptySlot() || worn.id == CharacterItem!.id || worn.GetItem()?.ItemType != Item!.ItemType
                || worn.GetArmorItem()?.ArmorType != ArmorItem?.ArmorType)
                return;
            SetupAndShowUIComparingEquipment(shown++, worn, inventoryType, index);
        }
    }

    /// <summary>Does nothing when the layout has no comparison entry at that index.</summary>
    public void SetupAndShowUIComparingEquipment(
        int index, CharacterItem characterItem, InventoryType inventoryType, int indexOfData)
    {
        if (index >= uiComparingEquipments.Count || uiComparingEquipments[index] is not { } entry)
            return;
        entry.Setup(new UICharacterItemData(characterItem, inventoryType), OwningCharacter, indexOfData);
        entry.Show();
    }
}
