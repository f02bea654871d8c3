namespace Kelvarn.Service;

using System.Collections.Concurrent;
using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;

/// <summary>
/// The one thread on which everything that players share is read and changed, one piece of work after the other. Each is saved
/// whole or not at all. What players are told in the course of it leaves when it is saved, and not at all when it fails.
/// </summary>
public sealed class World : IPart, IDisposable
{
    /// <summary>There is one game.</summary>
    public const long GameKey = 1;

    readonly Store store;
    readonly IReadOnlyList<IKeeper> keepers;
    readonly BlockingCollection<Action> works = [];
    readonly List<(Session To, byte[]? Frame)> said = [];
    readonly Thread thread;

    public World(Store store, IEnumerable<IKeeper> keepers)
    {
        (this.store, this.keepers) = (store, [.. keepers]);
        thread = new Thread(Run) { Name = nameof(World), IsBackground = true };
        thread.Start();
    }

    /// <summary>
    /// From any other thread: has something done in its turn. A failure comes back to who waits for the result. When the service
    /// ends it is cancelled.
    /// </summary>
    public Task<T> Do<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!TryAdd(Work))
            done.SetCanceled();
        return done.Task;

        void Work()
        {
            try
            {
                var result = work();
                foreach (var keeper in keepers)
                    keeper.TellNews();
                store.Commit();
                foreach (var (session, frame) in said)
                    session.Deliver(frame);
                done.SetResult(result);
            }
            catch (Exception error)
            {
                TakeBack();
                done.SetException(error);
            }
            said.Clear();
        }
    }

    public Task Do(Action work) => Do(() =>
    {
        work();
        return true;
    });

    /// <summary>Finishes what was begun.</summary>
    public void Dispose()
    {
        works.CompleteAdding();
        thread.Join();
    }

    /// <summary>Undoes all that the work at hand has done so far, and forgets what it said.</summary>
    internal void TakeBack()
    {
        if (store.RollBack())
        {
            foreach (var keeper in keepers)
                keeper.Forget();
        }
        said.Clear();
    }

    /// <summary>
    /// Has a frame leave when the work at hand is done; none is a goodbye. A reply goes before what its request brought about.
    /// </summary>
    internal void Say(Session to, byte[]? frame, bool isReply = false) => said.Insert(isReply ? 0 : said.Count, (to, frame));

    bool TryAdd(Action work)
    {
        try
        {
            works.Add(work);
            return true;
        }
        catch (InvalidOperationException)
        {
            // The service is ending.
            return false;
        }
    }

    void Run()
    {
        foreach (var work in works.GetConsumingEnumerable())
            work();
    }
}
