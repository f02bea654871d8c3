namespace Kelvarn.Bench;

using Clock = System.Diagnostics.Stopwatch;

/// <summary>A file of measurements. Whoever implements this is found by itself.</summary>
public interface ISubject
{
    IEnumerable<Measurement> Measurements { get; }
}

/// <summary>
/// One number to watch. <paramref name="Prepare"/> sets everything up and returns what takes one sample, in the unit; a peer is
/// what others offer for the same task, measured alternately.
/// </summary>
public sealed record Measurement(string Name, string Unit, Func<Func<double>> Prepare, Peer? Peer = null)
{
    /// <summary>How long one call takes.</summary>
    public static Measurement Time(string name, Func<Action> prepare, string? peer = null, Func<Action>? preparePeer = null) =>
        new(name, "ms", () => Stopwatch(prepare()), PeerOrNone(peer, preparePeer, Stopwatch));

    /// <summary>How much memory one call asks for, on its thread.</summary>
    public static Measurement Allocation(
        string name, Func<Action> prepare, string? peer = null, Func<Action>? preparePeer = null) =>
        new(name, "KB", () => Scale(prepare()), PeerOrNone(peer, preparePeer, Scale));

    static Peer? PeerOrNone(string? name, Func<Action>? prepare, Func<Action, Func<double>> meter) =>
        name is null || prepare is null ? null : new Peer(name, () => meter(prepare()));

    static Func<double> Stopwatch(Action call)
    {
        // Short calls are timed in groups that take long enough for the clock.
        var calls = 1;
        return () =>
        {
            while (true)
            {
                var start = Clock.GetTimestamp();
                for (var i = 0; i < calls; i++)
                    call();
                var time = Clock.GetElapsedTime(start).TotalMilliseconds;
                if (time >= 1)
                    return time / calls;
                calls *= 2;
            }
        };
    }

    static Func<double> Scale(Action call) => () =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        call();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 1024.0;
    };
}

public sealed record Peer(string Name, Func<Func<double>> Prepare);
