namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Quorvel.App;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>Events, with their tasks and milestones.</summary>
public sealed partial class DefinitionSystem
{
    public IReadOnlyDictionary<string, EventDefinition> GetEventDefinitions() => Tables.Events;

    public EventDefinition? GetEventDefinition(string key) => Tables.Events.Get(key);

    /// <summary>Those that run, whoever may take part.</summary>
    public IReadOnlyList<EventDefinition> GetActiveEventDefinitions() => FindEvents(contest => contest.IsEventActive());

    public IReadOnlyList<EventDefinition> GetActiveWarDepotEventDefinitions() =>
        FindEvents(contest => contest.IsEventActive() && contest.Type == EventDefinition.WARDEPOT_EVENT_TYPE);

    public IReadOnlyList<EventDefinition> GetUpcomingEventDefinitions() =>
        FindEvents(contest => contest.GetEventStatus() == EventStatus.Upcoming);

    public IReadOnlyList<EventDefinition> GetEndedEventDefinitions() =>
        FindEvents(contest => contest.GetEventStatus() == EventStatus.Ended);

    /// <summary>Whether any event runs, has ended or is to come.</summary>
    public bool HasEvents => FindEvents(contest =>
        contest.IsEventActive() || contest.GetEventStatus() is EventStatus.Upcoming or EventStatus.Ended).Count > 0;

    /// <summary>Those that concern the player: without an alliance, alliances' events don't.</summary>
    public IReadOnlyList<EventDefinition> GetVisibleEventDefinitions()
    {
        var isMember = PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();
        return FindEvents(contest => (contest.IsSolo || isMember) && contest.GetEventStatus() != EventStatus.Inactive);
    }

    /// <summary>One that runs and in which the player loses his points when he leaves his alliance; nothing when there is none.</summary>
    public EventDefinition? FindEventLostByLeaving() => GetActiveEventDefinitions().LastOrDefault(contest => !contest.IsSolo);

    public IReadOnlyDictionary<string, EventTaskDefinition> GetEventTaskDefinitions() => Tables.EventTasks;

    public EventTaskDefinition? GetEventTaskDefinition(string key) => Tables.EventTasks.Get(key);

    public IReadOnlyList<EventTaskDefinition> GetEventTasksByEvent(string eventKey) => Tables.EventTasks.Of(eventKey);

    public IReadOnlyDictionary<string, EventMilestoneDefinition> GetEventMilestoneDefinitions() => Tables.EventMilestones;

    public EventMilestoneDefinition? GetEventMilestoneDefinition(string key) => Tables.EventMilestones.Get(key);

    public IReadOnlyList<EventMilestoneDefinition> GetEventMilestoneDefinitionByType(string key) => Tables.EventMilestones.Of(key);

    public EventMilestoneDefinition? GetEventMilestoneDefinitionByTypeByPoints(string eventId, long points) =>
        Tables.EventMilestones.FindNext(eventId, points);

    List<EventDefinition> FindEvents(Func<EventDefinition, bool> condition) => [.. Tables.Events.Values.Where(condition)];
}

/// <summary>How an event stands for the player at this moment.</summary>
public static class EventExtensions
{
    static long Now => Manager.ServerNowUtc;

    static PlayerSystem Player => PlayerSystem.Instance;

    // In seconds since 1970, and milliseconds where the name doesn't say so.

    public static double GetStartTimeSeconds(this EventDefinition contest) => contest.Rounds.GetStart(Now) / 1000.0;

    public static double GetNextStartTimeSeconds(this EventDefinition contest) => contest.Rounds.GetNextStart(Now) / 1000.0;

    public static double GetCurrentEndTimeInSeconds(this EventDefinition contest) => contest.Rounds.GetEnd(Now) / 1000.0;

    public static double GetCurrentEndTime(this EventDefinition contest) => contest.Rounds.GetEnd(Now);

    public static double GetCurrentEndTimeWithExtraTimeInSeconds(this EventDefinition contest) => contest.GetExpiration(Now) / 1000.0;

    public static double GetCurrentEndTimeWithExtraTime(this EventDefinition contest) => contest.GetExpiration(Now);

    public static int GetRepeatCount(this EventDefinition contest) => (int)contest.Rounds.GetIndex(Now);

    public static bool IsEventActive(this EventDefinition contest) => contest.Rounds.IsRunning(Now);

    /// <summary>The player's own standing while it counts; nothing when he has done nothing.</summary>
    public static EventData? FindStanding(this EventDefinition contest) =>
        Player.PlayerEvents.Events.GetValueOrDefault(contest.EventId) is { } standing && Now < standing.ExpirationTimestamp ? standing : null;

    /// <summary>What the event may ask of the player, as he is now.</summary>
    public static EventGuest GetGuest(this EventDefinition contest)
    {
        var level = Player.PlayerPower.PlayerLevel;
        return new EventGuest(
            level,
            (int)(contest.FindStanding()?.PlayerLevel ?? level),
            Player.PlayerHomebase.GetCommandCenterLevel(),
            Player.PlayerAlliance.GetPlayerGuildData()?.Members.Count);
    }

    public static bool CompliesRequirements(this EventDefinition contest) => contest.IsOpenTo(contest.GetGuest());

    /// <summary>Whether he is in, and the points that count for milestones: his own, or those of his alliance.</summary>
    public static bool GetParticipationAndPoints(this EventDefinition contest, out long points)
    {
        var (expires, isIn, counted) = contest.IsSolo
            ? Player.PlayerEvents.Events.GetValueOrDefault(contest.EventId) is { } own
                ? (own.ExpirationTimestamp, own.Participant, own.Points)
                : default
            : Player.PlayerAlliance.GetPlayerGuildData()?.Events.GetValueOrDefault(contest.EventId) is { } alliance
                ? (alliance.ExpirationTimestamp, alliance.Participant, alliance.Points)
                : default;
        points = Now < expires ? counted : 0;
        return Now >= expires || isIn;
    }

    public static bool HasAllRequirements(this EventDefinition contest) =>
        contest.CompliesRequirements() && contest.GetParticipationAndPoints(out _);

    public static long GetCurrentPoints(this EventDefinition contest)
    {
        contest.GetParticipationAndPoints(out var points);
        return contest.IsEventActive() ? points : 0;
    }

    public static EventStatus GetEventStatus(this EventDefinition contest)
    {
        var isIn = contest.GetParticipationAndPoints(out var points);
        return contest.GetStatus(Now, contest.CompliesRequirements(), isIn, points);
    }

    /// <summary>How many milestones wait for the player to take their rewards.</summary>
    public static int GetRewardsCount(this EventDefinition contest)
    {
        if (contest.FindStanding() is not { Points: > 0 } standing)
            return 0;
        contest.GetParticipationAndPoints(out var points);
        return DefinitionSystem.Instance.GetEventMilestoneDefinitionByType(contest.EventId)
            .Count(milestone => points >= milestone.RequiredPoints && !standing.IsClaimed(milestone.Milestone));
    }

    /// <summary>Whether the player can follow it.</summary>
    public static bool IsValid(this EventDefinition contest, string trackedKey) =>
        contest.EventId == trackedKey && (contest.IsSolo || Player.PlayerAlliance.IsPlayerMemberGuild());
}
