namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>How the player stands in events. His screens are drawn anew whenever one begins, ends or is announced.</summary>
public sealed class PlayerEvents
{
    readonly List<Tickable> tickables = [];

    /// <summary>By their ids; those in which he has done something.</summary>
    public IReadOnlyDictionary<string, EventData> Events { get; private set; } = new Dictionary<string, EventData>();

    public void UpdatePlayerEvents()
    {
        tickables.Clear();
        var definitions = DefinitionSystem.Instance.GetEventDefinitions();
        var properties = Manager.LocalPlayer?.GetProperties() ?? [];
        Events = definitions.Keys
            .Select(id => EventData.Decode(properties.GetValueOrDefault(EventData.PropertyOf(id))) is { } standing ? (id, standing) : default)
            .Where(each => each.standing is not null)
            .ToDictionary();
        foreach (var (id, definition) in definitions)
        {
            if (EventTimer.GenerateEventTimer(definition) is { } timer)
                tickables.Add(new Tickable(id, timer));
        }
    }

    public IReadOnlyList<Tickable> GetTickableStates() => [.. tickables];
}

/// <summary>Waits until an event changes: it is announced, begins, ends or disappears.</summary>
public sealed class EventTimer(long finalTime) : ITimer
{
    /// <summary>Milliseconds, so that everybody sees the change.</summary>
    const long OffsetTime = 500;

    public long InitialTime { get; set; }

    public long FinalTime { get; set; } = finalTime;

    public long Duration { get; set; }

    /// <summary>Nothing when no change is to come.</summary>
    public static EventTimer? GenerateEventTimer(EventDefinition definition) =>
        definition.FindNextChange(Manager.ServerNowUtc) is { } next ? new EventTimer(next + OffsetTime) : null;

    public bool ValidTimer() => FinalTime > OffsetTime;

    public long GetRemainingTime() => Math.Max(FinalTime - Manager.ServerNowUtc, 0);

    public bool IsExpired() => Manager.ServerNowUtc >= FinalTime;

    public float Progress() => 0;
}
