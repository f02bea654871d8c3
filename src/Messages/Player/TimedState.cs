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
