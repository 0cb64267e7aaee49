namespace Vantrel.Game.Core;

/// <summary>Runs work on a background thread; the result is picked up on the main thread.</summary>
public class ThreadedJob
{
    private volatile bool isDone;
    private CancellationTokenSource abort = new();

    public bool IsDone => isDone;

    public bool IsError { get; private set; }

    public Exception? Exception { get; private set; }

    /// <summary>A thread can't be killed, so the work has to poll this token.</summary>
    protected CancellationToken Aborted => abort.Token;

    public virtual void Start()
    {
        (isDone, IsError, abort) = (false, false, new CancellationTokenSource());
        var aborted = Aborted;
        new Thread(() => Run(aborted)) { IsBackground = true }.Start();
    }

    /// <summary>Requests cancellation; the job is done when its work has ended.</summary>
    public virtual void Abort() => abort.Cancel();

    /// <summary>Runs on the background thread.</summary>
    protected virtual void ThreadFunction() { }

    /// <summary>Runs on the main thread once the work is done.</summary>
    protected virtual void OnFinished() { }

    /// <returns>Whether it is done.</returns>
    public virtual bool Update()
    {
        if (!isDone)
            return false;
        OnFinished();
        return true;
    }

    public async Task WaitFor()
    {
        var world = World.Current;
        while (!Update())
            await world.NextFrame();
        if (IsError)
            Log.Error(this, $"[ThreadedJob] Error occurs on {GetType().Name}{Environment.NewLine}{Exception}");
    }

    private void Run(CancellationToken aborted)
    {
        Exception = null;
        try
        {
            ThreadFunction();
        }
        catch (Exception fault)
        {
            (IsError, Exception) = (true, fault);
        }
        // Written last: this volatile write publishes the results to the main thread. Not by an aborted run that ends after
        // the next one has started.
        if (aborted == Aborted)
            isDone = true;
    }
}
