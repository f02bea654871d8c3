namespace Kelvarn.Definitions;

/// <summary>Points in an event that bring a reward.</summary>
public sealed class EventMilestoneDefinition(Row row)
{
    public string EventMilestoneId { get; } = row.Key;

    // The event's key and the milestone's number, from 1, make its own.
    public string EventId { get; } = Split(row.Key).Event;
    public int Milestone { get; } = Split(row.Key).Number;

    public long RequiredPoints { get; } = row.Long("required_points");

    /// <summary>The recipe whose output is the reward.</summary>
    public string ActivityReward { get; } = row.Link("activity_reward", "recipes");

    static (string Event, int Number) Split(string key) =>
        key.LastIndexOf('_') is > 0 and var end && int.TryParse(key.AsSpan(end + 1), out var number) ? (key[..end], number) : ("", 0);
}
