namespace Kelvarn.Tests;

using System.Diagnostics;
using Kelvarn.Engine;

/// <summary>A game on this thread whose clock the test turns.</summary>
public partial class GameFixture : IDisposable
{
    readonly Game.Entered entered;

    public GameFixture()
    {
        Game = new Game(Clock);
        entered = Game.Enter();
        TellWhomItServes();
        Stage = new Stage(Game, Window);
    }

    /// <summary>Floors that know more than the interface say so.</summary>
    partial void TellWhomItServes();

    public Game Game { get; }

    public Stage Stage { get; }

    public NoWindow Window { get; } = new();

    public HandClock Clock { get; } = new();

    public void Frames(int count, double seconds = 0.1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(seconds);
            Stage.Frame();
        }
    }

    /// <summary>Lets the game run, while its clock stands still, until something has come true.</summary>
    public void Until(Func<bool> holds)
    {
        // Only a fault takes so long, however busy the machine is.
        var patience = TimeSpan.FromMinutes(10);
        var begun = Stopwatch.GetTimestamp();
        while (!holds())
        {
            Assert.True(Stopwatch.GetElapsedTime(begun) < patience, "what was waited for didn't happen");
            Stage.Frame();
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// The same while time passes, so much in each frame. It waits for what is on its way outside the game: by a clock that races, an
    /// answer of the next moment would come too late.
    /// </summary>
    public void Until(Func<bool> holds, double seconds) => Until(() =>
    {
        if (!Game.Errands.AnyUnderway)
            Clock.Advance(seconds);
        return holds();
    });

    public virtual void Dispose()
    {
        entered.Dispose();
        GC.SuppressFinalize(this);
    }
}

public sealed class HandClock : TimeProvider
{
    DateTimeOffset now = new(2030, 5, 17, 12, 0, 0, TimeSpan.Zero);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>Where the machine stands.</summary>
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public void Advance(double seconds) => now += TimeSpan.FromSeconds(seconds);

    public override DateTimeOffset GetUtcNow() => now;

    public override long GetTimestamp() => now.Ticks;
}
