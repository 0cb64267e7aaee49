namespace Vantrel.Game.Control;

// A hotkey skill is queued until the character is free; the character then approaches the skill's target.
public partial class PlayerCharacterController
{
    protected override void Construct(CharacterItem record)
    {
        Destination = null;
        PlayerCharacterEntity!.StopMove();
        base.Construct(record);
    }

    /// <summary>The last skill may have waited for a target out of reach.</summary>
    protected override void UseSkill(UsingSkillData skill)
    {
        base.UseSkill(skill);
        approachDelay = 0;
    }

    public void UpdateQueuedSkill()
    {
        var character = PlayerCharacterEntity!;
        if (DueSkill is not { } queued)
            return;
        if (queued.Level <= 0)
        {
            // Not learned yet, or forgotten. The refusal says so, and the attack key no longer waits for it.
            RequestUsePendingSkill();
            return;
        }
        Destination = null;
        BaseGameEntity? target = null;
        if (queued.Skill.HasCustomAimControls)
        {
            if (queued.AimPosition is { } aimPosition)
                TurnCharacterToPosition(aimPosition);
        }
        else if (queued.Skill.IsAttack)
            target = ChooseEnemy(queued);
        else if (queued.Skill.RequiredTarget)
        {
            if (!queued.Target.IsAlive() || queued.Target is not BaseCharacterEntity chosen)
            {
                character.QueueGameMessage(GameMessage.Type.NoSkillTarget);
                ClearQueueUsingSkill();
                IsFollowingTarget = false;
                return;
            }
            target = queued.Skill.GetReceiver(character, chosen);
        }
        if (target != null && target != character && LocksTarget)
        {
            Pursue(target, TargetActionType.UseSkill);
            // At once: held movement keys end the approach later in this frame, and the target may be in reach already.
            if (UsesKeys && ReadMoveDirection() != Vector3.Zero)
                UpdateFollowTarget();
            return;
        }
        if (target != character)
            TurnCharacterToEntity(target);
        RequestUsePendingSkill();
        IsFollowingTarget = false;
    }

    /// <summary>Stays queued while the character is busy; a refused skill is dropped.</summary>
    public void RequestUsePendingSkill()
    {
        var character = PlayerCharacterEntity!;
        if (character.DealingState != DealingState.None)
            ClearQueueUsingSkill();
        if (DueSkill is not { } queued)
            return;
        // With a lock the character has been told its target already.
        if (!LocksTarget)
            character.SetTargetEntity(SelectedEntity);
        if (RequestUseSkill(queued, IsLeftHandAttacking))
            IsLeftHandAttacking = !IsLeftHandAttacking;
        ClearQueueUsingSkill();
    }

    /// <summary>The selected enemy, else the nearest; with null the skill is used without a target.</summary>
    private BaseCharacterEntity? ChooseEnemy(UsingSkillData queued)
    {
        float distance = queued.Skill.GetCastDistance(PlayerCharacterEntity!, queued.Level, IsLeftHandAttacking);
        if (!LocksTarget)
        {
            SelectedEntity = FindNearestEnemy(distance);
            return SelectedEntity as BaseCharacterEntity;
        }
        var enemy = TryGetSelectedTargetAsAttackingEntity(out var selected) && !selected.IsHideOrDead()
            ? selected
            : FindNearestEnemy(Math.Max(distance, lockAttackTargetDistance));
        return enemy?.IsHideOrDead() == false ? enemy : null;
    }
}
