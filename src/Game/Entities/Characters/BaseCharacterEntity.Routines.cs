namespace Vantrel.Game.Entities;

// How an action runs on one peer. It counts real time: a paused game still ends an attack.
public abstract partial class BaseCharacterEntity
{
    /// <summary>The cancellation source of the running action of each kind, or null.</summary>
    private readonly CancellationTokenSource?[] runningActions = new CancellationTokenSource?[3];

    public void CancelAttack() => Cancel(ActionKind.Attack);

    public void CancelReload() => Cancel(ActionKind.Reload);

    public void CancelSkill()
    {
        IsCastingSkillCanBeInterrupted = false;
        Cancel(ActionKind.Skill);
    }

    private void CancelActions()
    {
        CancelAttack();
        CancelReload();
        CancelSkill();
    }

    /// <summary>On the server it does nothing while another action of the kind runs.</summary>
    /// <param name="setUp">Puts the character into the action's state.</param>
    private void Run(ActionKind kind, Func<ActionPlan> setUp)
    {
        actionAwaitedUntil = 0;
        // The server has ended the last action. Here it may run a moment longer and would hide the new one.
        if (!IsServer)
            CancelActions();
        if (runningActions[(int)kind] != null)
            return;
        var cancellation = runningActions[(int)kind] = new CancellationTokenSource();
        World.Start(this, () => Play(kind, cancellation, setUp));
    }

    /// <summary>
    /// Hits at each of the action's moments, counted from its start or from the end of its cast, and waits for its end.
    /// A moment that is already past comes at once; the action takes a frame at least.
    /// </summary>
    /// <remarks>
    /// All in one method: a death ends it by an exception, which costs anew at each method that it leaves.
    /// </remarks>
    private async Task Play(ActionKind kind, CancellationTokenSource cancellation, Func<ActionPlan> setUp)
    {
        try
        {
            var plan = setUp();
            if (plan.CastDuration > 0)
            {
                await World.Delay((int)(plan.CastDuration * 1000), Clock.Real, cancellation.Token);
                // Damage taken after the cast must not interrupt the action.
                IsCastingSkillCanBeInterrupted = false;
                EndCastEffects();
            }
            PlayActionAnimation(plan.AnimationIndex, plan.PlaySpeed);
            double start = World.RealTime;
            for (int i = 0; i < plan.Timing.TriggerDurations.Count; i++)
            {
                int milliseconds = GetRemaining(start, plan.Timing.TriggerDurations[i], plan);
                if (milliseconds > 0)
                    await World.Delay(milliseconds, Clock.Real, cancellation.Token);
                // Also checked without a delay: the action may have killed its user.
                cancellation.Token.ThrowIfCancellationRequested();
                plan.Hit(i);
            }
            await World.Delay(
                Math.Max(0, GetRemaining(start, plan.Timing.TotalDuration, plan)), Clock.Real, cancellation.Token);
        }
        finally
        {
            End(kind, cancellation);
        }
    }

    private int GetRemaining(double start, float moment, ActionPlan plan) =>
        (int)((start + moment / (plan.Timing.SpeedRate * plan.PlaySpeed) - World.RealTime) * 1000);

    /// <summary>Frees the slot at once: the next action may arrive together with the cancellation.</summary>
    private void Cancel(ActionKind kind)
    {
        if (runningActions[(int)kind] is not { } cancellation)
            return;
        cancellation.Cancel();
        End(kind, cancellation);
    }

    private void End(ActionKind kind, CancellationTokenSource cancellation)
    {
        if (runningActions[(int)kind] != cancellation)
            return;
        runningActions[(int)kind] = null;
        EndCastEffects();
        ClearActionStates();
    }

    private void PlayActionAnimation(byte animationIndex, float speed) =>
        ForShownModels((Character: this, animationIndex, speed), static (model, played) => model.PlayActionAnimation(
            played.Character.AnimActionType, played.Character.AnimActionDataId, played.animationIndex, played.speed));

    private void PlayWeaponLaunchEffect()
    {
        if (IsClient)
            ModelManager.HandsModel?.PlayWeaponLaunchEffect(AnimActionType);
    }

    /// <param name="PlaySpeed">Besides the movement's own rate.</param>
    /// <param name="CastDuration">Seconds before the movement begins, however quick the character is.</param>
    private sealed record ActionPlan(
        ActionTiming Timing, byte AnimationIndex, float PlaySpeed, Action<int> Hit, float CastDuration = 0);

    private enum ActionKind
    {
        Attack,
        Reload,
        Skill,
    }
}
