namespace Kelvarn.Service;

/// <summary>A clock that stands still until it is told the time: a game that is played by a script brings its own.</summary>
public sealed class DrivenClock(DateTimeOffset start) : TimeProvider
{
    long now = start.UtcTicks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

    public override long GetTimestamp() => Volatile.Read(ref now);

    public void Set(DateTimeOffset time) => Volatile.Write(ref now, time.UtcTicks);
}
