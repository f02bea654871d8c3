namespace Kelvarn.Play;

using System.Diagnostics;
using System.Globalization;

/// <summary>
/// The time of a played game. It goes as fast as the machine can, a thirtieth of a second a frame, but keeps to real time while a
/// window shows it and while anything is on its way between game and service. The service is told each new time.
/// </summary>
/// <param name="begin">What the world looks like depends on it: who travels where, what a camp holds, which events are on.</param>
sealed class PlayClock(bool showsWindow, DateTimeOffset begin) : TimeProvider
{
    public static readonly TimeSpan Frame = TimeSpan.FromSeconds(1.0 / 30);

    DateTimeOffset now = begin;
    long lastFrame = Stopwatch.GetTimestamp();

    // A machine's clock can be set back, but what it counts between two moments only grows.
    long counted;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => now;

    public override long GetTimestamp() => counted;

    public void Advance(bool mustWait)
    {
        // Thousands of frames in which nothing can happen would only take the processor from what is waited for.
        if (mustWait && !showsWindow)
            Thread.Sleep(1);
        var passed = Stopwatch.GetElapsedTime(lastFrame);
        lastFrame = Stopwatch.GetTimestamp();
        // However busy the machine is, nobody's quick taps become slow ones.
        Skip(showsWindow || mustWait && passed < Frame ? passed : Frame);
    }

    /// <param name="time">Less than nothing sets the clock back.</param>
    public void Skip(TimeSpan time)
    {
        now += time;
        counted += Math.Max(time.Ticks, 0);
    }

    /// <summary>The line that gives the service this time.</summary>
    public string Line => string.Create(CultureInfo.InvariantCulture, $"time {now.ToUnixTimeMilliseconds()}");
}
