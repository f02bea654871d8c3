namespace Kelvarn.Service;

using System.Collections.Concurrent;
using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;
using Microsoft.Extensions.Hosting;

/// <summary>
/// The one thread on which everything that players share is read and changed, one piece of work after the other. Each is saved
/// whole or not at all. What players are told in the course of it leaves when it is saved, and not at all when it fails.
/// </summary>
public sealed class World : IPart, IDisposable
{
    /// <summary>There is one game.</summary>
    public const long GameKey = 1;

    static readonly TimeSpan shortestSleep = TimeSpan.FromMilliseconds(20);
    static readonly TimeSpan longestSleep = TimeSpan.FromMinutes(1);

    /// <summary>Nothing that is sound happens so often in one moment.</summary>
    const int MostAtOnce = 100;

    readonly Store store;
    readonly Roster players;
    readonly TimeProvider time;
    readonly WorldTime? clock;
    readonly IHostApplicationLifetime service;
    readonly IReadOnlyList<IKeeper> keepers;
    readonly IReadOnlyList<IConsequence> consequences;
    readonly IReadOnlyList<IFollower> followers;
    readonly IReadOnlyList<IHappening> happenings;

    // Those that failed, each with the moment of its next chance.
    readonly Dictionary<IHappening, long> resting = [];
    readonly BlockingCollection<Action> works = [];
    readonly List<(Session To, byte[]? Frame)> said = [];
    readonly Thread thread;

    public World(
        Store store, Roster players, TimeProvider time, IHostApplicationLifetime service,
        IEnumerable<IKeeper> keepers, IEnumerable<IConsequence> consequences, IEnumerable<IFollower> followers,
        IEnumerable<IHappening> happenings)
    {
        (this.store, this.players, this.time, this.service) = (store, players, time, service);
        clock = time as WorldTime;
        (this.keepers, this.consequences) = ([.. keepers], [.. consequences]);
        (this.followers, this.happenings) = ([.. followers], [.. happenings]);
        thread = new Thread(Run) { Name = nameof(World), IsBackground = true };
        thread.Start();
    }

    /// <summary>
    /// From any other thread: has something done in its turn. A failure comes back to whoever waits for the result. When the service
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
                done.SetResult(DoWhole(work));
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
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
        while (!works.IsCompleted)
        {
            var hasWork = works.TryTake(out var work, Sleep());
            // Whoever asks finds everything as it has to be by now, and it stays now until he has his answer.
            clock?.Hold();
            HappenAll();
            if (hasWork)
                work!();
            clock?.LetGo();
        }
    }

    /// <summary>How long nothing happens by itself.</summary>
    TimeSpan Sleep()
    {
        var left = Math.Clamp(FindNext().Due - time.Now, (long)shortestSleep.TotalMilliseconds, (long)longestSleep.TotalMilliseconds);
        return TimeSpan.FromMilliseconds(left);
    }

    (IHappening? Happening, long Due) FindNext()
    {
        (IHappening? Happening, long Due) next = (null, long.MaxValue);
        foreach (var happening in happenings)
        {
            if (DueOf(happening) is var due && due < next.Due)
                next = (happening, due);
        }
        return next;
    }

    long DueOf(IHappening happening)
    {
        if (resting.GetValueOrDefault(happening) is var chance && chance > time.Now)
            return chance;
        try
        {
            return happening.Due;
        }
        catch (Exception error)
        {
            return LetRest(happening, error);
        }
    }

    long LetRest(IHappening happening, Exception error)
    {
        Log.Error($"[World] {happening.GetType().Name} failed", error);
        return resting[happening] = time.Now + (long)longestSleep.TotalMilliseconds;
    }

    /// <summary>What was due while no service ran comes about in the order in which it would have.</summary>
    void HappenAll()
    {
        var counts = new Dictionary<IHappening, (long Due, int Count)>();
        while (FindNext() is ({ } happening, var due) && due <= time.Now)
        {
            var count = counts.TryGetValue(happening, out var last) && last.Due == due ? last.Count + 1 : 1;
            counts[happening] = (due, count);
            try
            {
                if (count > MostAtOnce)
                    throw new InvalidOperationException("It would go on for ever.");
                DoWhole(() =>
                {
                    happening.Happen(time.Now);
                    return true;
                });
            }
            catch (PutOffException error)
            {
                Log.Error($"[World] {error.Message}", error.InnerException!);
            }
            catch (Exception error)
            {
                LetRest(happening, error);
            }
        }
    }

    T DoWhole<T>(Func<T> work)
    {
        try
        {
            var result = work();
            foreach (var player in players.Changed)
            {
                foreach (var consequence in consequences)
                    consequence.Draw(player);
                foreach (var follower in followers)
                    follower.Follow(player);
            }
            foreach (var keeper in keepers)
                keeper.TellNews();
            store.Commit();
            foreach (var (session, frame) in said)
                session.Deliver(frame);
            said.Clear();
            return result;
        }
        catch (Exception error)
        {
            TakeBack();
            if (WorldFile.IsDamage(error, store))
                service.StopApplication();
            throw;
        }
    }
}
