namespace Vantrel.Game.Entities;

// Durability loss in combat.
public partial class DefaultGameplayRule
{
    /// <summary>The share of an item's armour and damage that its durability leaves.</summary>
    public override float GetEquipmentStatsRate(CharacterItem characterItem)
    {
        float maxDurability = characterItem.GetMaxDurability();
        return maxDurability <= 0 ? 1 : (characterItem.durability / maxDurability) switch
        {
            > 0.5f => 1,
            > 0.3f => 0.75f,
            > 0.15f => 0.5f,
            > 0.05f => 0.25f,
            _ => 0,
        };
    }

    public override void OnCharacterReceivedDamage(
        BaseCharacterEntity? attacker,
        BaseCharacterEntity damageReceiver,
        CombatAmountType combatAmountType,
        int damage,
        CharacterItem? weapon,
        BaseSkill? skill,
        short skillLevel)
    {
        var wear = GetWear(combatAmountType);
        WearDownHands(attacker, wear.Weapon, static item => item.GetWeaponItem() != null);
        WearDownHands(damageReceiver, wear.Shield, static item => item.GetShieldItem() != null);
        WearDownArmor(damageReceiver, wear.Armor);
    }

    public override void OnHarvestableReceivedDamage(
        BaseCharacterEntity? attacker,
        HarvestableEntity damageReceiver,
        CombatAmountType combatAmountType,
        int damage,
        CharacterItem? weapon,
        BaseSkill? skill,
        short skillLevel) =>
        WearDownHands(attacker, GetWear(combatAmountType).Weapon, static item => item.GetWeaponItem() != null);

    private (float Weapon, float Shield, float Armor) GetWear(CombatAmountType combatAmountType) => combatAmountType switch
    {
        CombatAmountType.Miss =>
            (missDecreaseWeaponDurability, missDecreaseShieldDurability, missDecreaseArmorDurability),
        CombatAmountType.CriticalDamage =>
            (criticalDecreaseWeaponDurability, criticalDecreaseShieldDurability, criticalDecreaseArmorDurability),
        CombatAmountType.BlockedDamage =>
            (blockedDecreaseWeaponDurability, blockedDecreaseShieldDurability, blockedDecreaseArmorDurability),
        _ => (normalDecreaseWeaponDurability, normalDecreaseShieldDurability, normalDecreaseArmorDurability),
    };

    private static void WearDownHands(BaseCharacterEntity? character, float amount, Predicate<CharacterItem> isWorn)
    {
        if (character == null || amount == 0)
            return;
        var weapons = character.EquipWeapons;
        bool isChanged = WearDownHand(character, ref weapons.rightHand, amount, isWorn);
        isChanged |= WearDownHand(character, ref weapons.leftHand, amount, isWorn);
        if (isChanged)
            character.EquipWeapons = weapons;
    }

    private static bool WearDownHand(
        BaseCharacterEntity character, ref CharacterItem item, float amount, Predicate<CharacterItem> isWorn)
    {
        if (!isWorn(item) || item.GetMaxDurability() <= 0)
            return false;
        if (WearDown(character, item, amount))
            item = CharacterItem.Empty;
        return true;
    }

    /// <summary>From the last piece on, since broken ones may go.</summary>
    private static void WearDownArmor(BaseCharacterEntity character, float amount)
    {
        for (int i = character.EquipItems.Count - 1; i >= 0 && amount != 0; i--)
        {
            var item = character.EquipItems[i];
            if (item.GetMaxDurability() <= 0)
                continue;
            if (WearDown(character, item, amount))
                character.EquipItems.RemoveAt(i);
            else
                character.EquipItems[i] = item;
        }
    }

    /// <returns>Whether the item broke and must be removed.</returns>
    private static bool WearDown(BaseCharacterEntity character, CharacterItem item, float amount)
    {
        bool wasWhole = item.durability > 0;
        item.durability = Math.Max(0, item.durability - amount);
        if (item.durability > 0)
            return false;
        if (wasWhole)
            BaseGameNetworkManager.Singleton.SendNotifyWornOut(character.ConnectionId, item.dataId);
        return item.GetEquipmentItem()!.DestroyIfBroken;
    }
}
