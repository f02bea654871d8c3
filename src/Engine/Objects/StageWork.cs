namespace Kelvarn.Engine;

using System.Collections.Concurrent;

/// <summary>How other threads reach the game: only through what they post here.</summary>
public sealed partial class Stage
{
    readonly ConcurrentQueue<Action> posted = new();
    readonly Errands errands;

    /// <summary>From any thread: runs on the game's own at the start of a later frame, in the order of posting.</summary>
    public void Post(Action action) => posted.Enqueue(action);

    /// <summary>
    /// Does something beside the game and hands the result over in a later frame. The answer always comes, once; when the work
    /// failed, that is logged and there is nothing in it.
    /// </summary>
    public void Work<T>(Func<T?> work, Action<T?> answer)
    {
        errands.Leave();
        Task.Run(() =>
        {
            var result = default(T);
            try
            {
                result = work();
            }
            catch (Exception error)
            {
                Log.Error("[Stage] work beside the game failed", error);
            }
            Post(() =>
            {
                errands.Return();
                answer(result);
            });
        });
    }

    void TakePosted()
    {
        for (var count = posted.Count; count > 0 && posted.TryDequeue(out var action); count--)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                Log.Error("[Stage] what another thread posted failed", error);
            }
        }
    }
}
