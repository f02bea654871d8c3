namespace Kelvarn.Engine;

/// <summary>The time of the current frame, in seconds. Game time can be slowed and stops in a pause; real time goes on.</summary>
public sealed class GameTime(TimeProvider clock)
{
    public const float FixedStep = 0.02f;

    const float LongestStep = 0.1f;

    long last = clock.GetTimestamp();

    /// <summary>Game time since the last frame, at most a tenth of a second.</summary>
    public float Delta { get; private set; }

    /// <summary>Real time since the last frame.</summary>
    public float RealDelta { get; private set; }

    public double Now { get; private set; }

    public double RealNow { get; private set; }

    public float Scale { get; set; } = 1;

    /// <summary>How much of the next fixed step has passed, 0 to 1. What moves in fixed steps is shown between its last two
    /// places, or it would jerk.</summary>
    public float StepFraction { get; internal set; }

    public long FrameCount { get; private set; }

    public DateTimeOffset UtcNow => clock.GetUtcNow();

    internal void Advance()
    {
        var now = clock.GetTimestamp();
        RealDelta = (float)clock.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        Delta = Math.Min(RealDelta, LongestStep) * Scale;
        RealNow += RealDelta;
        Now += Delta;
        FrameCount++;
    }
}
