namespace Kelvarn.Server;

/// <summary>Something that takes time by the service's clock. Moments are milliseconds since 1970.</summary>
public interface ITimer
{
    long InitialTime { get; }

    long FinalTime { get; }

    /// <summary>How long it takes. After a speed-up that is more than lies between begin and end.</summary>
    long Duration { get; }

    /// <summary>Whether it has a begin and an end.</summary>
    bool ValidTimer();

    long GetRemainingTime();

    /// <summary>From 0 to 1.</summary>
    float Progress();

    bool IsExpired();
}
