namespace Vantrel.Game.Entities;

// How an action runs on one peer. It counts real time: a paused game still ends an attack.
public abstract partial class BaseCharacterEntity
{
    /// <summary>What each action under way is cancelled by; none where none of its kind is.</summary>
    private readonly CancellationTokenSource?[] runningActions = new CancellationTokenSource?[3];

    public void CancelAttack() => Cancel(ActionKind.Attack);

    public void CancelReload() => Cancel(ActionKind.Reload);

    public void CancelSkill() => Cancel(ActionKind.Skill);

    /// <summary>Does nothing while another action of the kind runs here.</summary>
    private void Run(ActionKind kind, Func<CancellationToken, Task> action)
    {
        if (runningActions[(int)kind] != null)
            return;
        var cancellation = runningActions[(int)kind] = new CancellationTokenSource();
        World.Start(this, async () =>
        {
            try
            {
                await action(cancellation.Token);
            }
            finally
            {
                End(kind, cancellation);
            }
        });
    }

    /// <summary>Makes room at once: the next action may have arrived together with what ends this one.</summary>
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
        ClearActionStates();
    }

    /// <summary>
    /// Hits at each of the action's moments, counted from now, and waits for its end. A moment that is already past comes at
    /// once; the action takes a frame at least.
    /// </summary>
    private async Task PlayHits(ActionTiming timing, float speedRate, CancellationToken cancellation, Action<int> hit)
    {
        double start = World.RealTime;
        for (int i = 0; i < timing.TriggerDurations.Count; i++)
        {
            int milliseconds = GetRemaining(timing.TriggerDurations[i]);
            if (milliseconds > 0)
                await World.Delay(milliseconds, Clock.Real, cancellation);
            hit(i);
        }
        await World.Delay(Math.Max(0, GetRemaining(timing.TotalDuration)), Clock.Real, cancellation);

        int GetRemaining(float moment) => (int)((start + moment / speedRate - World.RealTime) * 1000);
    }

    private void PlayActionAnimation(byte animationIndex, float speed) =>
        ForShownModels((Character: this, animationIndex, speed), static (model, played) => model.PlayActionAnimation(
            played.Character.AnimActionType, played.Character.AnimActionDataId, played.animationIndex, played.speed));

    private void PlayWeaponLaunchEffect() =>
        ForShownModels(AnimActionType, static (model, animActionType) => model.PlayWeaponLaunchEffect(animActionType));

    private enum ActionKind
    {
        Attack,
        Reload,
        Skill,
    }
}
