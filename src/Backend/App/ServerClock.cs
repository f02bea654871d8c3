namespace Quorvel.App;

using Convert = Quorvel.Utils.Convert;

/// <summary>Knows how far the service's clock is ahead of this machine's.</summary>
public sealed class ServerClock(Protocol.Sys protocol)
{
    long latency;

    /// <summary>In milliseconds.</summary>
    public long Delta { get; private set; }

    /// <summary>Takes over the time from a message of the service that has just come.</summary>
    public void Set(long serverTime) => Delta = serverTime - Convert.NetTime();

    /// <summary>
    /// Asks the service how wrong its time is here, and again while it is off by more than the tolerance. An answer that doesn't
    /// come changes nothing.
    /// </summary>
    public void Synchronise(long tolerance, int maxAttempts, ReqDel? done) => Ask(tolerance, maxAttempts, true, done);

    void Ask(long tolerance, int attemptsLeft, bool isFirst, ReqDel? done)
    {
        var start = Convert.NetTime();
        protocol.RequestSysClockSync(start + latency + Delta, (correction, err) =>
        {
            if (err != Error.NONE)
            {
                done?.Invoke(err);
                return;
            }
            latency = (Convert.NetTime() - start) / 2;
            // Where nothing was known before, the correction also holds the way of the question.
            Delta = isFirst && Delta == 0 ? correction - latency : Delta + correction;
            var isClose = correction >= -tolerance && correction <= tolerance;
            if (isClose || attemptsLeft == 0)
                done?.Invoke(Error.NONE);
            else
                Ask(tolerance, attemptsLeft - 1, false, done);
        });
    }
}
