namespace Quorvel;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>
/// Brings work to the game's own thread, at once or later, and has work done beside it.
/// Threads without a game get it as an argument.
/// </summary>
public sealed class ThreadQueue
{
    readonly Stage stage = Stage.Current;
    readonly Errands errands = Game.Current.Errands;
    readonly List<DelayedQueueItem> delayed = [];

    public ThreadQueue() => stage.OnEach(Phase.Incoming, RunDelayed);

    /// <summary>The queue of the game that this thread drives.</summary>
    public static ThreadQueue Instance => Game.Current.GetOrCreate<ThreadQueue>();

    /// <summary>From any thread: runs the action in the next frame, or so many seconds of real time later.</summary>
    public void QueueOnMainThread(Action action, float time = 0)
    {
        if (time > 0)
            stage.Post(() => delayed.Add(new DelayedQueueItem(stage.Time.RealNow - stage.Time.RealDelta + time, action)));
        else
            stage.Post(action);
    }

    /// <summary>Runs the action on a thread of its own.</summary>
    public static void RunAsync(Action action) => new Thread(() => Guard(action)) { IsBackground = true }.Start();

    /// <summary>Computes something on a thread of its own and brings it back; false and nothing when that failed.</summary>
    public void RunFuncAsync<T>(Func<T> f, Action<bool, T?> result) => Run(f, result, RunAsync);

    /// <summary>
    /// The same for what is asked for again and again and waits for nothing: a thread that is there already does it. To make one
    /// takes the game several milliseconds.
    /// </summary>
    public void RunOftenAsync<T>(Func<T> f, Action<bool, T?> result) =>
        Run(f, result, static action => ThreadPool.UnsafeQueueUserWorkItem(static action => Guard(action), action, preferLocal: false));

    void Run<T>(Func<T> f, Action<bool, T?> result, Action<Action> start)
    {
        errands.Leave();
        start(() =>
        {
            var (success, value) = (false, default(T));
            try
            {
                value = f();
                success = true;
            }
            finally
            {
                QueueOnMainThread(() =>
                {
                    errands.Return();
                    result(success, value);
                });
            }
        });
    }

    void RunDelayed()
    {
        // What these queue in their turn is added in a later frame.
        for (var i = delayed.Count - 1; i >= 0; i--)
        {
            var (due, action) = delayed[i];
            if (due > stage.Time.RealNow)
                continue;
            delayed.RemoveAt(i);
            Guard(action);
        }
    }

    static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Error("[Quorvel.ThreadQueue] queued work failed", error);
        }
    }

    readonly record struct DelayedQueueItem(double Due, Action Action);
}
