namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<EventDefinition> Events { get; } = new("events", "GetEventDefinition", row => new(row));

    public EventTaskTable EventTasks { get; } = new();

    public EventMilestoneTable EventMilestones { get; } = new();
}

public sealed class EventTaskTable() : Table<EventTaskDefinition>("events_tasks", "GetEventTaskDefinition", row => new(row))
{
    readonly TableGroups<string, EventTaskDefinition> byEvent = new("GetEventTasksByEvent");

    /// <summary>The tasks of an event, those first that matter most.</summary>
    public IReadOnlyList<EventTaskDefinition> Of(string eventId) =>
        byEvent.Find(eventId)?.OrderBy(task => task.Priority).ToList() ?? [];

    protected override void Add(string key, EventTaskDefinition row)
    {
        base.Add(key, row);
        byEvent.Add(row.EventId, row);
    }
}

public sealed class EventMilestoneTable()
    : Table<EventMilestoneDefinition>("events_milestones", "GetEventMilestoneDefinition", row => new(row))
{
    readonly TableGroups<string, EventMilestoneDefinition> byEvent = new("GetEventMilestoneDefinitionByType");

    /// <summary>The milestones of an event in their order, or a warning and none.</summary>
    public IReadOnlyList<EventMilestoneDefinition> Of(string eventId) =>
        [.. byEvent.Get(eventId).OrderBy(milestone => milestone.Milestone)];

    /// <summary>The one that somebody with so many points is on the way to, or the last; none when the event has none.</summary>
    public EventMilestoneDefinition? FindNext(string eventId, long points)
    {
        var all = Of(eventId);
        return all.Where(milestone => milestone.RequiredPoints >= points).MinBy(milestone => milestone.RequiredPoints)
            ?? all.LastOrDefault();
    }

    protected override void Add(string key, EventMilestoneDefinition row)
    {
        base.Add(key, row);
        byEvent.Add(row.EventId, row);
    }
}
