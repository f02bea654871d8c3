namespace Kelvarn.Definitions;

/// <summary>What takes place again and again, each round as long as the others. All moments are milliseconds since 1970.</summary>
/// <param name="DurationMin">How long a round takes.</param>
/// <param name="DowntimeMin">The pause after it.</param>
/// <param name="RepeatCount">How many rounds follow the first; <see cref="Endless"/> for ever more.</param>
public readonly record struct Rounds(long FirstStart, int DurationMin, int DowntimeMin, int RepeatCount)
{
    public const int Endless = -1;

    const long Minute = 60_000;

    public long Duration => DurationMin * Minute;

    long Cycle => (DurationMin + (long)DowntimeMin) * Minute;

    /// <summary>Which round it is, 0 for the first. It goes on counting when no more take place.</summary>
    public long GetIndex(long now) => now <= FirstStart || Cycle <= 0 ? 0 : (now - FirstStart) / Cycle;

    /// <summary>
    /// When the round that runs began, or the last one in a pause. Before all rounds and when they are over, it is the first.
    /// </summary>
    public long GetStart(long now) => GetStartOf(GetIndex(now));

    /// <summary>When the next round begins. It lies in the past when there is none.</summary>
    public long GetNextStart(long now) => now <= FirstStart ? FirstStart : GetStartOf(GetIndex(now) + 1);

    public long GetEnd(long now) => GetStart(now) + Duration;

    public bool IsRunning(long now) => GetStart(now) is var start && start <= now && now < start + Duration;

    long GetStartOf(long round) => RepeatCount == Endless || round <= RepeatCount ? FirstStart + Cycle * round : FirstStart;
}
