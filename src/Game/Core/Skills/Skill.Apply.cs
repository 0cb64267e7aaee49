namespace Vantrel.Game.Core;

// What a use does at each of its hits.
public partial class Skill
{
    public override void ApplySkill(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition)
    {
        if (skillUser.IsServer && !skillUser.IsDead() && skillLevel > 0)
        {
            if (SkillType == SkillType.Active)
            {
                // A second hit of the same use would take a toggle off again.
                if (hitIndex == 0 || skillBuffType != SkillBuffType.Toggle)
                    ApplySkillBuff(skillUser, skillLevel);
                ApplySkillSummon(skillUser, skillLevel);
                ApplySkillMount(skillUser, skillLevel);
            }
            else if (SkillType == SkillType.CraftItem && skillUser is BasePlayerCharacterEntity player)
            {
                Craft(player);
            }
        }
        if (SkillType != SkillType.Active || !IsAttack)
            return;
        damageAmounts = skillUser.SpendAmmo(weapon, isLeftHand, damageAmounts, GetUseAmmoAmount());
        GetDamageInfo(skillUser, isLeftHand).LaunchDamageEntity(
            skillUser, isLeftHand, weapon, damageAmounts, this, skillLevel, aimPosition, Vector3.Zero);
    }

    protected void ApplySkillBuff(BaseCharacterEntity skillUser, short skillLevel)
    {
        switch (skillBuffType)
        {
            case SkillBuffType.BuffToUser:
                ApplyBuff(skillUser);
                break;
            case SkillBuffType.BuffToNearbyAllies:
            case SkillBuffType.BuffToNearbyCharacters:
                var nearby = skillUser.FindAliveCharacters<BaseCharacterEntity>(
                    buffDistance.GetAmount(skillLevel), findForAlly: true, findForEnemy: false,
                    findForNeutral: skillBuffType == SkillBuffType.BuffToNearbyCharacters);
                foreach (var character in nearby)
                    ApplyBuff(character);
                ApplyBuff(skillUser);
                break;
            case SkillBuffType.BuffToTarget:
                if (skillUser.TryGetTargetEntity<BaseCharacterEntity>(out var target)
                    && GetReceiver(skillUser, target) is var receiver && !receiver.IsDead()
                    // In a safe area nobody can be cursed.
                    && (!skillUser.IsEnemy(receiver) || receiver.CanReceiveDamageFrom(skillUser)))
                    ApplyBuff(receiver);
                break;
            case SkillBuffType.Toggle:
                int index = skillUser.IndexOfBuff(DataId, BuffType.SkillBuff);
                if (index >= 0)
                    skillUser.Buffs.RemoveAt(index);
                else
                    ApplyBuff(skillUser);
                break;
        }

        void ApplyBuff(BaseCharacterEntity character) =>
            character.ApplyBuff(DataId, BuffType.SkillBuff, skillLevel, skillUser);
    }

    protected void ApplySkillSummon(BaseCharacterEntity skillUser, short skillLevel)
    {
        for (int i = summon.amountEachTime.GetAmount(skillLevel); i > 0; i--)
        {
            var summoned = CharacterSummon.Create(SummonType.Skill, DataId);
            summoned.Summon(skillUser, summon.level.GetAmount(skillLevel), summon.duration.GetAmount(skillLevel));
            skillUser.Summons.Add(summoned);
        }
        int surplus = skillUser.Summons.Count(record => record.dataId == DataId) - summon.maxStack.GetAmount(skillLevel);
        for (; surplus > 0 && skillUser.IndexOfSummon(DataId, SummonType.Skill) is >= 0 and var oldest; surplus--)
        {
            var dismissed = skillUser.Summons[oldest];
            skillUser.Summons.RemoveAt(oldest);
            dismissed.UnSummon(skillUser);
        }
    }

    protected void ApplySkillMount(BaseCharacterEntity skillUser, short skillLevel)
    {
        if (skillUser.IsServer && !skillUser.IsDead() && skillLevel > 0)
            skillUser.Mount(mount.mountEntity);
    }

    private void Craft(BasePlayerCharacterEntity player)
    {
        if (itemCraft.CanCraft(player, out var gameMessageType))
            itemCraft.CraftItem(player);
        else
            player.Notify(gameMessageType);
    }
}
