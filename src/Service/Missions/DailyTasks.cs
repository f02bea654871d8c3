namespace Kelvarn.Service.Missions;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;

/// <summary>Makes missions for each player and day, of what he can do, follows them and pays for them.</summary>
sealed class DailyTasks(Claims claims, Post post, Roster players, Rules rules, TimeProvider time) : IScripts, IBeginning, IConsequence
{
    /// <summary>How hard the missions of a day are, and so in which set each is.</summary>
    static readonly int[] tiers = [1, 1, 2, 2, 3];

    /// <summary>Those of later days come when the game asks for them, so that it can tell that they are new.</summary>
    public void Begin(Turn turn)
    {
        if (turn.Player.Get<DailyMissions>().Period is null)
            BeginDay(turn);
    }

    /// <summary>Follows what he has done since the day began, until it is over.</summary>
    public void Draw(Player player)
    {
        if (player.Get<DailyMissions>().Period is not { } period)
        {
            // He may just have become good enough for them.
            if (players.IsPlayed(player.Key))
                BeginDay(new Turn(player, rules.Tables, time.Now));
            return;
        }
        if (time.Now > period.End)
            return;
        var followed = Change(period, Follow);
        if (followed != period)
            player.Set(new DailyMissions(followed));

        DailyMissionState Follow(string id, DailyMissionState mission)
        {
            if (FindDefinition(rules.Tables, id) is not { } definition)
                return mission;
            var current = player.GetCount(definition.TrackingKey) - mission.CountedFrom;
            var isNew = mission.Time == 0 && current >= mission.Required;
            return mission with { Current = current, Time = isNew ? time.Now : mission.Time };
        }
    }

    public Answer<string> Refresh(Turn turn, RefreshDailyMissions order)
    {
        BeginDay(turn);
        return "ok";
    }

    public Answer<string> Introduce(Turn turn, DailyMissionsIntroduced order)
    {
        if (turn.Player.Get<DailyMissions>().Period is { } period)
            turn.Player.Set(new DailyMissions(period with { IsIntroduced = true }));
        return "ok";
    }

    public Answer<Crate> Collect(Turn turn, CollectDailyMission order)
    {
        var (player, tables, now) = turn;
        if (player.Get<DailyMissions>().Period is not { } period
            || All(period).FirstOrDefault(each => each.Key == order.Mission).Value is not { } mission
            || FindDefinition(tables, order.Mission) is not { } definition)
            return new Refused("unknown_mission");
        if (mission.IsClaimed)
            return new Refused("already_claimed");
        if (mission.Current < mission.Required || now > period.End)
            return new Refused("nothing_to_claim");
        period = Change(period, (id, other) => id == order.Mission ? other with { IsClaimed = true } : other);
        if (All(period).All(each => each.Value.IsClaimed))
            period = period with { Completion = now };
        player.Set(new DailyMissions(period));
        if (player.Alliance is not null)
            turn.EarnReputation(tables.GameConfig.Get(GameConfigKey.daily_mission_reputation, absent: 0));
        return claims.Give(turn, definition.Reward, GetScaling(tables, period));
    }

    public Answer<Crate> Collect(Turn turn, CollectDailyCompletion order)
    {
        if (turn.Player.Get<DailyMissions>().Period is not { } period || turn.Now > period.End || !All(period).All(each => each.Value.IsClaimed))
            return new Refused("nothing_to_claim");
        if (period.IsClaimed)
            return new Refused("already_claimed");
        turn.Player.Set(new DailyMissions(period with { IsClaimed = true }));
        return claims.Give(turn, period.CompletionReward, 1);
    }

    void BeginDay(Turn turn)
    {
        var known = turn.Player.Get<DailyMissions>().Period;
        if (known?.NextStart > turn.Now || Make(turn, known) is not { } today)
            return;
        if (known is not null)
            SendForgotten(turn, known);
        turn.Player.Set(new DailyMissions(today));
    }

    /// <summary>What he has earned on a day that is over and didn't take comes by mail.</summary>
    void SendForgotten(Turn turn, DailyMissionPeriod day)
    {
        var (player, tables, _) = turn;
        var open = All(day).Where(mission => !mission.Value.IsClaimed).ToList();
        var done = open.Where(mission => mission.Value.Current >= mission.Value.Required).ToList();
        var rewards = done.Select(mission => FindDefinition(tables, mission.Key)?.Reward).OfType<string>().ToList();
        if (rewards.Count > 0)
            post.Tell(
                player.Key, MailDefinition.daily_mission, details: null, MailDefinition.SystemRewardMailType,
                [.. rewards.Select(reward => Claims.Fill(tables, reward, GetScaling(tables, day)))]);
        if (done.Count == open.Count && !day.IsClaimed)
            post.Tell(
                player.Key, MailDefinition.mission_complete, details: null, MailDefinition.SystemRewardMailType,
                Claims.Fill(tables, day.CompletionReward));
    }

    static DailyMissionPeriod? Make(Turn turn, DailyMissionPeriod? before)
    {
        var (player, tables, now) = turn;
        if (FindPeriod(tables, now) is not var (period, start, end)
            || player.Get<Progress>().Level < tables.GameConfig.Get(GameConfigKey.daily_missions_trigger_player_level, absent: 0))
            return null;
        var standing = turn.GetStanding();
        var center = player.Get<HomeBase>().CommandCenterLevel();
        // Another choice each day and for each player, and the same whenever it is asked for. What chance brings grows evenly with the
        // number from which it begins, so days that follow one another must not differ by the same.
        var number = player.Key * 7919 + start / 3_600_000;
        var chance = new Random(unchecked((int)(number * number)));
        var known = before is null ? [] : All(before).Select(each => FindDefinition(tables, each.Key)).ToHashSet();
        var chosen = tables.Missions.Values
            .Where(mission => TaskRules.GetReadiness(tables, mission.ActionKey, "", standing) != Readiness.NotYet)
            // What he had the day before comes again only where there is too little else, and isn't always the hardest then.
            .OrderBy(mission => known.Contains(mission))
            .ThenBy(_ => chance.Next())
            .Take(tiers.Length)
            .OrderBy(_ => chance.Next())
            .Zip(tiers)
            .ToList();
        if (chosen.Count == 0)
            return null;
        return new DailyMissionPeriod(
            start, end, end, center, standing.PlayerLevel, period.CompletionReward, period.Template,
            First: SetOf(1), Second: SetOf(2), Third: SetOf(3), IsIntroduced: before?.IsIntroduced == true);

        Dictionary<string, DailyMissionState> SetOf(int tier) => chosen.Where(each => each.Second == tier).ToDictionary(
            each => $"{each.First.Id}_{tier}",
            each => new DailyMissionState(GetRequired(each.First, center, tier), player.GetCount(each.First.TrackingKey), Tier: tier));
    }

    /// <summary>The rows of the table follow one another, and then begin anew.</summary>
    static (MissionSetDefinition Period, long Start, long End)? FindPeriod(Tables tables, long now)
    {
        const long hour = 3_600_000;
        var periods = tables.MissionSets.All.Where(period => period.DurationHours > 0).ToList();
        if (periods.Count == 0
            || !DateTimeOffset.TryParse(periods[0].StartTime, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var first))
            return null;
        var round = periods.Sum(period => period.DurationHours) * hour;
        var start = now - ((now - first.ToUnixTimeMilliseconds()) % round + round) % round;
        foreach (var period in periods)
        {
            var end = start + period.DurationHours * hour;
            if (now < end)
                return (period, start, end);
            start = end;
        }
        return null;
    }

    static int GetRequired(MissionDefinition mission, int center, int tier)
    {
        var harder = float.Lerp(mission.MinRequirementMultiplier, mission.MaxRequirementMultiplier, (tier - 1) / (tiers[^1] - 1f));
        return Math.Max(1, (int)(mission.TrackingBaseRequirement * (1 + mission.CCLevelMultiplier * (center - 1)) * harder));
    }

    /// <summary>How many times missions bring what they say, by the player's level when his day began.</summary>
    public static int GetScaling(Turn turn) =>
        turn.Player.Get<DailyMissions>().Period is { } period ? GetScaling(turn.Tables, period) : 1;

    static int GetScaling(Tables tables, DailyMissionPeriod period) =>
        tables.ExperienceLevels.GetRewardScaling(period.PlayerLevel);

    /// <summary>A mission is called as its definition, with a number behind.</summary>
    static MissionDefinition? FindDefinition(Tables tables, string id) => tables.Missions.Find(id[..id.LastIndexOf('_')]);

    static IEnumerable<KeyValuePair<string, DailyMissionState>> All(DailyMissionPeriod period) =>
        new[] { period.First, period.Second, period.Third }.SelectMany(set => set ?? new Dictionary<string, DailyMissionState>());

    static DailyMissionPeriod Change(DailyMissionPeriod period, Func<string, DailyMissionState, DailyMissionState> change)
    {
        return All(period).All(each => change(each.Key, each.Value) == each.Value)
            ? period
            : period with { First = Of(period.First), Second = Of(period.Second), Third = Of(period.Third) };

        Dictionary<string, DailyMissionState>? Of(IReadOnlyDictionary<string, DailyMissionState>? set) =>
            set?.ToDictionary(each => each.Key, each => change(each.Key, each.Value));
    }
}
