namespace Kelvarn.Service.People;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// Lets other people work in the alliances that real players are in: they raise buildings, ask for help with it, and help whoever
/// asks, a real player sooner than each other. They also give what he asks for, and now and then ask for something that he has.
/// </summary>
sealed class Comrades(
    Crowd crowd, Store store, Roster players, AllianceBook alliances, Help help, Donations donations, Ranks ranks, BonusPurchases bonuses,
    Companions companions, Rules rules, TimeProvider time)
    : IHappening, IFollower
{
    static readonly long minute = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    /// <summary>At least so many requests are open when others begin to work.</summary>
    const int Wanted = 3;

    /// <summary>Milliseconds after which somebody new sees the first of them.</summary>
    const int Welcome = 5_000;

    /// <summary>They take their time: what is done in a moment nobody could help with.</summary>
    static readonly long leisure = 20 * minute;

    /// <summary>So many at a time ask for dog tags or troops, and one begins to on one of so many occasions.</summary>
    const int Wishes = 2, Modesty = 12;

    /// <summary>Nobody gets a rank from people who have known him for less.</summary>
    static readonly long acquaintance = 3 * 24 * 60 * minute;

    readonly QVRandom random = new(17), whims = new(41);
    // What each player has asked for, as far as was heard: how many things to help with, and when for dog tags and for troops.
    readonly Dictionary<long, (int, long, long)> requests = [];

    // Alliances in which somebody who came found work to help with.
    readonly HashSet<string> busy = [];
    long? nextWork;
    long? due;

    public long Due => crowd.IsComplete
        ? due ??= Coming().Select(coming => coming.Due).Append(NextWork).Min()
        : long.MaxValue;

    long NextWork => nextWork ??= time.Now + minute;

    public void Happen(long now)
    {
        foreach (var (_, happen) in Coming().Where(coming => coming.Due <= now).ToList())
            happen(now);
        if (NextWork <= now)
        {
            nextWork = now + random.Range(6, 16) * minute;
            foreach (var alliance in Visited())
            {
                var open = alliance.Get<GuildHelpRequests>().Requests.Values.Count(request => request.Expiration > now);
                for (var i = open; i <= Math.Max(open, Wanted - 1); i++)
                    BeginWork(alliance, now);
                if (whims.Range(0, Modesty) == 0)
                    Wish(alliance, now);
                Promote(alliance, now);
                BuyBonus(alliance, now);
            }
        }
        due = null;
    }

    public void Follow(Player player)
    {
        if (player.Alliance is { } alliance && !busy.Contains(alliance) && players.IsPlayed(player.Key))
        {
            busy.Add(alliance);
            (nextWork, due) = (Math.Min(NextWork, time.Now + Welcome), null);
        }
        var diary = player.Get<DonationDiary>().Record;
        var asked = (player.Get<HelpDiary>().Record.Active.Count, diary?.LastBlueprintRequest ?? 0, diary?.LastTroopRequest ?? 0);
        if (asked == requests.GetValueOrDefault(player.Key))
            return;
        requests[player.Key] = asked;
        due = null;
    }

    IEnumerable<Alliance> Visited() => store
        .Read(
            $"SELECT DISTINCT alliance FROM players JOIN accounts ON player = key WHERE alliance IS NOT NULL",
            row => row.GetString(0))
        .Select(id => alliances.Find(id)!);

    /// <summary>The next help and gift for each request, and the end of each upgrade of an other.</summary>
    IEnumerable<(long Due, Action<long> Happen)> Coming()
    {
        var present = time.Now;
        foreach (var alliance in Visited())
        {
            var others = OthersIn(alliance);
            foreach (var (id, request) in alliance.Get<GuildHelpRequests>().Requests)
            {
                var pace = others.Contains(request.PlayerKey) ? 4 * minute : minute / 2;
                var next = request.Timestamp + (request.Backers.Count + 1) * pace;
                var helper = others.Find(other => request.Needs(other, Math.Max(next, present)));
                if (helper != 0)
                    yield return (next, now =>
                    {
                        help.Grant(TurnOf(helper, alliance, now), new GrantGuildHelp(id));
                        players.Get(helper).SetActive(now);
                        companions.HaveHelped(helper, players.Get(request.PlayerKey));
                    });
            }
            var wishes = alliance.Get<GuildDonations>();
            foreach (var request in wishes.Blueprints.Values.Concat<IDonationRequest>(wishes.Troops.Values))
            {
                var pace = others.Contains(request.RequesterId) ? 60 * minute : 3 * minute;
                var next = request.Timestamp + (request.Given + 1) * pace;
                // What they would have given while nobody was there, they give now.
                var giver = others.Find(other => request.Needs(other, next));
                if (giver != 0 && donations.HasRoom(request, rules.Tables, present))
                    yield return (next, now =>
                    {
                        donations.Give(alliance, request, giver, rules.Tables, now);
                        players.Get(giver).SetActive(now);
                    });
            }
            foreach (var player in others.Select(players.Get))
            {
                foreach (var (id, upgrade) in player.Get<HomeBase>().Upgrades)
                    yield return (upgrade.State.FinalTime, now => new Turn(player, rules.Tables, now).Raise(id));
            }
        }
    }

    /// <summary>Somebody who isn't busy raises a building; the command centre when all others stand as high.</summary>
    void BeginWork(Alliance alliance, long now)
    {
        var idle = OthersIn(alliance).Select(players.Get).Where(player => player.Get<HomeBase>().Upgrades.Count == 0).ToList();
        if (idle.Count == 0)
            return;
        var player = idle[random.Range(0, idle.Count)];
        var home = player.Get<HomeBase>();
        var center = home.CommandCenterLevel();
        var low = home.Buildings.Values.Where(building => building.Level < center).ToList();
        var building = low.Count > 0
            ? low[random.Range(0, low.Count)]
            : home.Buildings.Values.FirstOrDefault(building => building.Type == "CommandCenter");
        if (building is null || rules.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level + 1) is not { } next)
            return;
        var turn = new Turn(player, rules.Tables, now);
        var id = building.InstanceId;
        var duration = Math.Max(next.GetUpgradeMilliSeconds(rules.Tables, turn.GetBonuses()), leisure);
        var state = TimedState.Begin(id, "Upgrading", now, duration);
        player.Set(home with { Upgrades = home.Upgrades.With(id, new BuildingUpgrade(state)) });
        player.SetActive(now);
        help.Ask(turn, new RequestGuildHelp("construction", id));
    }

    /// <summary>Somebody asks for what a real player has: dog tags, or troops against a neighbour.</summary>
    void Wish(Alliance alliance, long now)
    {
        var wishes = alliance.Get<GuildDonations>();
        var asking = wishes.Blueprints.Values.Concat<IDonationRequest>(wishes.Troops.Values)
            .Where(request => request.IsOpen(now) && !players.IsPlayed(request.RequesterId)).Select(request => request.RequesterId).ToList();
        var askers = OthersIn(alliance).Except(asking).ToList();
        if (asking.Count >= Wishes || askers.Count == 0)
            return;
        var asker = players.Get(askers[whims.Range(0, askers.Count)]);
        var friends = alliance.Members.Where(players.IsPlayed).Select(players.Get).ToList();
        var troops = friends.SelectMany(friend => friend.Get<HiredTroops>().Troops.Keys).ToList();
        var enemies = alliances.In(alliance.Facts.AreaId).Where(other => other != alliance && !players.IsPlayed(other.Leader)).ToList();
        var tags = rules.Tables.Heroes.Values.Where(hero => friends.Exists(friend => friend.Inventory.Count(hero.BlueprintId) > 0)).ToList();
        if (troops.Count > 0 && enemies.Count > 0 && whims.Range(0, 2) == 0)
            donations.AskForTroops(
                alliance, asker, troops[whims.Range(0, troops.Count)], players.Get(enemies[whims.Range(0, enemies.Count)].Leader), now);
        else if (tags.Count > 0)
            Donations.AskForTags(alliance, asker, tags[whims.Range(0, tags.Count)].BlueprintId, tier: 1, now);
        else
            return;
        asker.SetActive(now);
    }

    /// <summary>Leaders give those who do much for the others the rank that their good name deserves.</summary>
    void Promote(Alliance alliance, long now)
    {
        if (players.IsPlayed(alliance.Leader))
            return;
        var (guild, names) = (rules.Tables.Guild, rules.Tables.GuildReputations);
        // From the lowest up; the leader's own is not to be had.
        var roles = guild.Roles.Values.Where(role => role.RoleId != guild.TuningGuild.LeaderRole).Reverse().ToList();
        foreach (var member in alliance.Members.Where(players.IsPlayed).Select(players.Get).Where(IsKnown).ToList())
        {
            var reputation = member.Get<GuildReputation>().Reputation;
            var earned = names.Values.Count(name => name.Threshold <= reputation.Current + reputation.Permanent) - 1;
            if (earned >= 0 && roles.ElementAtOrDefault(Math.Min(earned, roles.Count - 1)) is { } role
                && role.RankOrder < guild.Roles.GetValueOrDefault(member.Role)?.RankOrder)
                ranks.Change(TurnOf(alliance.Leader, alliance, now), new ChangeRole(member.Key, role.RoleId));
        }

        bool IsKnown(Player member) => now - member.Get<GuildTies>().Joined >= acquaintance;
    }

    /// <summary>Leaders spend what members have put aside: each time one looks at another bonus, and buys it when there is enough.</summary>
    void BuyBonus(Alliance alliance, long now)
    {
        var tree = rules.Tables.Guild.TuningGuild.GuildResearchTreeKey;
        if (!players.IsPlayed(alliance.Leader) && rules.Tables.ResearchTrees.Find(tree)?.Slots.Keys.ToList() is { Count: > 0 } places)
            bonuses.Buy(TurnOf(alliance.Leader, alliance, now), new PurchaseGuildBonus(tree, places[whims.Range(0, places.Count)], ""));
    }

    MemberTurn TurnOf(long player, Alliance alliance, long now) => new(players.Get(player), alliance, rules.Tables, now);

    /// <summary>Members whom nobody plays.</summary>
    List<long> OthersIn(Alliance alliance) => store.Read(
        $"SELECT key FROM players WHERE alliance = {alliance.Id} AND key NOT IN (SELECT player FROM accounts)",
        row => row.GetInt64(0));
}
