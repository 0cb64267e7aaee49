namespace Vantrel.Game.Core;

/// <summary>Work beside the frames, on a thread of its own. Its result counts on the thread of the frames only.</summary>
public class ThreadedJob
{
    private volatile bool isDone;
    private CancellationTokenSource abort = new();

    public bool IsDone => isDone;

    public bool IsError { get; private set; }

    public Exception? Exception { get; private set; }

    /// <summary>A thread can't be ended from outside: the work has to look at this from time to time.</summary>
    protected CancellationToken Aborted => abort.Token;

    public virtual void Start()
    {
        (isDone, IsError, abort) = (false, false, new CancellationTokenSource());
        var aborted = Aborted;
        new Thread(() => Run(aborted)) { IsBackground = true }.Start();
    }

    /// <summary>What comes of it after this doesn't count.</summary>
    public virtual void Abort() => abort.Cancel();

    /// <summary>The work itself.</summary>
    protected virtual void ThreadFunction() { }

    /// <summary>On the thread of the frames, once the work is done.</summary>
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
        // Last: whoever sees it reads the rest.
        isDone = !aborted.IsCancellationRequested;
    }
}
