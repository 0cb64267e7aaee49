namespace Vantrel.Game.Control;

// Walking and fighting by keys, or by the stick of a gamepad.
public partial class PlayerCharacterController
{
    /// <summary>
    /// Called every frame while the key is held; the character refuses attacks while it is busy. A queued skill comes first.
    /// </summary>
    public void UpdateWASDAttack()
    {
        if (QueueUsingSkill is { Level: > 0 })
            return;
        var character = PlayerCharacterEntity!;
        Destination = null;
        if (TryGetSelectedTargetAsAttackingEntity(out var selected))
            SetTarget(selected, TargetActionType.Attack, checkControllerMode: false);
        float distance = character.GetAttackDistance(IsLeftHandAttacking);
        if (wasdLockAttackTarget)
        {
            var enemy = TryGetAttackingEntity(out BaseCharacterEntity? target) && !target.IsHideOrDead()
                ? target
                : FindNearestEnemy(Math.Max(distance, lockAttackTargetDistance));
            if (enemy != null && !enemy.IsHideOrDead())
            {
                Pursue(enemy, TargetActionType.Attack);
                return;
            }
        }
        else
        {
            SelectedEntity = FindNearestEnemy(distance);
            TurnCharacterToEntity(SelectedEntity);
            // Else a shot would go to the ally whom the last skill was for.
            character.SetTargetEntity(SelectedEntity);
        }
        RequestAttack();
        IsFollowingTarget = false;
    }

    protected virtual void UpdateWASDInput()
    {
        if (!UsesKeys)
            return;
        var character = PlayerCharacterEntity!;
        var direction = ReadMoveDirection();
        if (direction != Vector3.Zero)
        {
            // It ends the walk up to a skill's target. What was pressed in a blow still waits for the end of that.
            if (character.IsFreeForSkill())
                ClearQueueUsingSkill();
            (Destination, PreviousPointClickPosition, IsFollowingTarget) = (null, null, false);
            // A bow reaches further, and the key for the next enemy would only choose the same one again.
            if (TargetEntity is { } target
                && Vector3.Distance(character.Transform.Position, target.Transform.Position) >= wasdClearTargetDistance
                && !EnemyEntityDetector.characters.Contains(target))
                ClearTarget();
            if (!character.IsPlayingActionAnimation())
                character.SetLookRotation(MathEx.LookRotation(direction));
        }
        if (IsAttackHeld())
            UpdateWASDAttack();
        character.KeyMovement(
            direction,
            MovementState.Forward | (InputManager.GetButtonDown("Jump") ? MovementState.IsJump : MovementState.None));
    }

    private BaseCharacterEntity? FindNearestEnemy(float distance) =>
        PlayerCharacterEntity!.FindNearestAliveCharacter<BaseCharacterEntity>(
            distance, findForAlly: false, findForEnemy: true, findForNeutral: false);
}
