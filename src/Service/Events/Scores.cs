/*
 * Turns what players have done into event points and keeps the totals of their alliances up to
 * date. Draw takes the counts in player.Done through Score, which stores the new standing and
 * passes the gain on to AddUp. An alliance's standing holds Earned, the points its played members
 * brought in, and a total that adds what Rivals computes for the other members. As those computed
 * points grow with time alone, Happen refreshes the totals every five minutes, and Begin and Draw
 * do so for a single alliance.
 */
namespace Kelvarn.Service.Events;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Gives players points for what they do while events run, and adds up those of their alliances.</summary>
sealed class Scores(Rules rules, Roster players, AllianceBook alliances, Rivals rivals, TimeProvider time)
    : IConsequence, IBeginning, IHappening
{
    /// <summary>So often players see what their allies have done.</summary>
    const long BetweenNews = 5 * 60_000;

    long? due;

    /// <summary>
    /// The first reading fixes the moment. Were it computed anew each time, it would move along
    /// with the clock and never be reached.
    /// </summary>
    public long Due => due ??= time.Now + BetweenNews;

    public void Happen(long now)
    {
        due = now + BetweenNews;
        // Only alliances with a played member are refreshed, and each once, however many of its
        // members are played.
        foreach (var alliance in players.Played.Select(players.Get).Select(alliances.Of).OfType<Alliance>().Distinct().ToList())
            AddUp(alliance, now);
    }

    public void Begin(Turn turn)
    {
        if (alliances.Of(turn.Player) is { } alliance)
            AddUp(alliance, turn.Now);
    }

    public void Draw(Player player)
    {
        var contests = rules.Tables.Events.Values;
        // This has to come before scoring, because Score writes the new alliance into the standing
        // and the change would no longer show. The former alliance keeps what he earned for it, as
        // its Earned isn't touched.
        foreach (var contest in contests.Where(contest => !contest.IsSolo))
        {
            // Whoever changes sides begins anew. What he took he has had.
            if (player.FindEvent(contest.EventId) is { Points: > 0 } before && before.Alliance != (player.Alliance ?? ""))
                player.Set(before with { Points = 0, Progression = new Dictionary<string, long>() });
        }
        // Who has just joined sees at once how far the others are.
        if (alliances.Of(player) is { } alliance && players.IsPlayed(player.Key) && LacksNews(alliance))
            AddUp(alliance, time.Now);
        if (player.Done.Count == 0 || !players.IsPlayed(player.Key))
            return;
        foreach (var contest in contests.Where(contest => contest.Rounds.IsRunning(time.Now)))
            Score(player, contest, time.Now);
    }

    /// <summary>How he stands in the round that runs or ran last; nothing when he has done nothing in it.</summary>
    public static EventData? FindCurrent(Player player, EventDefinition contest, long now) =>
        player.FindEvent(contest.EventId) is { } standing && standing.StartTimestamp == contest.Rounds.GetStart(now) ? standing : null;

    /// <summary>
    /// A standing from another round counts as none, so Earned starts from 0 in a new round.
    /// </summary>
    public static GuildEventData? FindCurrent(Alliance alliance, EventDefinition contest, long now) =>
        alliance.FindEvent(contest.EventId) is { } standing && standing.StartTimestamp == contest.Rounds.GetStart(now) ? standing : null;

    /// <summary>What his milestones are measured by.</summary>
    public long GetPoints(Player player, EventDefinition contest, long now) =>
        FindCurrent(player, contest, now) is not { Points: > 0 } own ? 0
        : contest.IsSolo ? own.Points
        : alliances.Of(player) is { } alliance ? GetPoints(alliance, contest, now)
        : 0;

    public long GetPoints(Alliance alliance, EventDefinition contest, long now) =>
        (FindCurrent(alliance, contest, now)?.Earned ?? 0) + GetPointsOfOthers(alliance, contest, now);

    /// <summary>Of the members whom nobody plays.</summary>
    long GetPointsOfOthers(Alliance alliance, EventDefinition contest, long now) =>
        alliance.Members.Except(players.Played).Sum(member => rivals.GetPoints(member, contest, now));

    /// <summary>Gives him points in every event that runs and is open to him, for nothing.</summary>
    public void Add(Player player, int points)
    {
        // These points skip the tasks and leave Progression alone, but the event must still be
        // open to him, and his alliance gains them as well.
        foreach (var contest in rules.Tables.Events.Values.Where(contest => contest.Rounds.IsRunning(time.Now)))
            Score(player, contest, time.Now, own => own with { Points = own.Points + points });
    }

    void Score(Player player, EventDefinition contest, long now)
    {
        var tasks = rules.Tables.EventTasks.Of(contest.EventId).Where(task => player.Done.ContainsKey(task.TrackingKey)).ToList();
        if (tasks.Count == 0)
            return;
        Score(player, contest, now, Count);

        // Points are the difference between what the whole progress is worth after and before.
        // With 7 done earlier and 5 now, he gets the points for 12 less those for 7, so nothing is
        // paid twice and progress short of a reward isn't lost.
        EventData Count(EventData own)
        {
            var progress = new Dictionary<string, long>(own.Progression);
            var gained = 0L;
            foreach (var task in tasks)
            {
                var before = progress.GetValueOrDefault(task.EventGoalId);
                var after = before + player.Done[task.TrackingKey];
                progress[task.EventGoalId] = after;
                gained += task.GetPoints(after) - task.GetPoints(before);
            }
            return own with { Points = own.Points + gained, Progression = progress };
        }
    }

    /// <summary>
    /// A first standing is made up here but stored only if the event is open to him. It keeps the
    /// level he had at that time, and later checks see that level beside his present one.
    /// </summary>
    void Score(Player player, EventDefinition contest, long now, Func<EventData, EventData> count)
    {
        var level = player.Get<Progress>().Level;
        var own = FindCurrent(player, contest, now) ?? new EventData(
            contest.EventId, contest.Rounds.GetStart(now), contest.Rounds.GetEnd(now), contest.GetExpiration(now), Participant: true, Points: 0,
            new Dictionary<string, long>(), new long[rules.Tables.EventMilestones.Of(contest.EventId).Count], PlayerLevel: level);
        var alliance = contest.IsSolo ? null : alliances.Of(player);
        var center = player.Get<HomeBase>().CommandCenterLevel();
        if (!contest.IsOpenTo(new EventGuest(level, (int)own.PlayerLevel, center, alliance?.Members.Count)))
            return;
        var after = count(own) with { Alliance = alliance?.Id ?? "" };
        player.Set(after);
        // Just the gain is passed on: going from 120 to 150 points adds 30 to the alliance.
        if (alliance is not null && after.Points > own.Points)
            AddUp(alliance, contest, now, after.Points - own.Points);
    }

    /// <summary>
    /// True if a shared event with results has no standing of this alliance for its current round
    /// yet.
    /// </summary>
    bool LacksNews(Alliance alliance) => rules.Tables.Events.Values
        .Any(contest => !contest.IsSolo && contest.HasResults(time.Now) && FindCurrent(alliance, contest, time.Now) is null);

    void AddUp(Alliance alliance, long now)
    {
        foreach (var contest in rules.Tables.Events.Values.Where(contest => !contest.IsSolo && contest.HasResults(now)))
            AddUp(alliance, contest, now, gained: 0);
    }

    /// <summary>
    /// The computed points go into the total but not into Earned, or each refresh would add them
    /// again. With 200 earned, 30 gained and 500 from the others, it stores 730 and 230; a refresh
    /// with the others at 520 then gives 750 and still 230.
    /// </summary>
    void AddUp(Alliance alliance, EventDefinition contest, long now, long gained)
    {
        var earned = (FindCurrent(alliance, contest, now)?.Earned ?? 0) + gained;
        alliance.Set(new GuildEventData(
            contest.EventId,
            contest.Rounds.GetStart(now),
            contest.GetExpiration(now),
            earned + GetPointsOfOthers(alliance, contest, now),
            alliance.Members.Count >= contest.GuildMemberMin,
            earned));
    }
}
