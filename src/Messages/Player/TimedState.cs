namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Something that takes time, kept as the moments of its begin and end. Times are milliseconds since 1970.</summary>
/// <param name="Duration">How long it takes; after a speed-up that is more than lies between begin and end.</param>
[Document]
public sealed partial record TimedState(
    [Key("id")] string Id,
    // Which phase of it runs.
    [Key("name")] string Name,
    [Key("initial_time")] long InitialTime,
    [Key("final_time")] long FinalTime,
    [Key("bonus_time")] long BonusTime,
    [Key("duration")] long Duration)
{
    public static TimedState Begin(string id, string name, long now, long duration) =>
        new(id, name, now, now + duration, 0, duration);

    public bool IsOver(long now) => now >= FinalTime;
}

public static class Phases
{
    /// <summary>
    /// Saves time of phases that follow each other: of the one that runs first, then of the next. What a phase loses it keeps as
    /// its bonus, and those after it begin earlier.
    /// </summary>
    /// <param name="saved">In milliseconds. More than is left does no harm.</param>
    public static IReadOnlyList<TimedState> Shorten(this IReadOnlyList<TimedState> phases, long saved, long now)
    {
        var shift = 0L;
        var shortened = new List<TimedState>(phases.Count);
        foreach (var phase in phases)
        {
            var cut = phase.IsOver(now) ? 0 : Math.Clamp(saved, 0, phase.FinalTime - now - shift);
            shortened.Add(phase with
            {
                InitialTime = phase.InitialTime - shift,
                FinalTime = phase.FinalTime - shift - cut,
                BonusTime = phase.BonusTime + cut,
            });
            (saved, shift) = (saved - cut, shift + cut);
        }
        return shortened;
    }
}
