namespace Kelvarn.Service.People;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// Has other people send trucks to fields and squads to camps and now and then to each other's bases, as long as somebody plays who could
/// meet them. They leave alone what lies beside the bases of those who play.
/// </summary>
sealed class Wayfarers(
    Crowd crowd, Store store, Online online, Roster players, Marches marches, Gathering gathering, CampBattles camps, Land land,
    Rules rules, TimeProvider time)
    : IHappening, ITraveller
{
    /// <summary>So many are on their way at the same time.</summary>
    const int Wanted = 300;

    /// <summary>So many set out at once, and after so many milliseconds others do.</summary>
    const int AtOnce = 15, Pause = 100;

    /// <summary>Tiles that people go, and tiles around the homes of those who play.</summary>
    const int Reach = 22, Respect = 4;

    /// <summary>Milliseconds after which somebody looks whether enough are on their way.</summary>
    const long Rest = 2_000;

    /// <summary>They leave something of a field for others.</summary>
    const int Load = 300;

    /// <summary>One squad of so many goes to a base, and fights there for so many milliseconds.</summary>
    const int Peaceful = 12, Fight = 20_000;

    readonly QVRandom random = new(23);
    long due;

    public IReadOnlyList<string> Types => [Journey.Attack];

    public long Due => crowd.IsComplete && online.All.Count > 0 ? due : long.MaxValue;

    public void Happen(long now)
    {
        var missing = Math.Min(Wanted - marches.Count, AtOnce);
        due = time.Now + (missing == AtOnce ? Pause : Rest);
        if (missing <= 0)
            return;
        var played = store.Read($"SELECT player FROM accounts", row => row.GetInt64(0)).ToHashSet();
        var others = land.All(AreaEntityType.PLAYER).ToLookup(home => played.Contains(home.Key));
        var idle = others[false].ToList();
        var goals = land.All(AreaEntityType.ELEMENT).Where(goal => !others[true].Any(home => IsWithin(Respect, home, goal))
            && Document.Read<NodeOnMap>(goal.Card).Kind is NodeOnMap.Resource or NodeOnMap.Camp).ToList();
        for (var i = 0; i < missing && idle.Count > 0; i++)
        {
            var home = idle[random.Range(0, idle.Count)];
            var player = players.Get(home.Key);
            if (!Marches.Of(player).Any() && (random.Range(0, Peaceful) == 0 ? FindEnemy(home, player, idle) : FindGoal(home, goals)) is { } goal)
                SetOut(new Turn(player, rules.Tables, now), home, goal);
        }
    }

    /// <summary>The camp may fall, or a base burn. The squad comes home with nothing that anybody had to take.</summary>
    void ITraveller.Pass(Player player, string id, Journey journey, string phase)
    {
        if (journey.TargetKey > 0 && !Raid(player, journey, phase))
            return;
        if (random.Range(0, 6) == 0 && camps.Find(journey.TargetKey) is not null)
            camps.Take(journey.TargetKey, player);
        marches.End(player, id);
        var (area, home) = player.Get<Places>().Locations.First();
        var way = TimedState.Begin("1", Journey.ToHome, journey.States[^1].FinalTime, journey.States[0].Duration);
        var leader = new SquadUnit(Warbands.FindLeader(player, rules.Tables)?.Key ?? "");
        marches.Begin(player, area, new Journey(
            Journey.BattleReturn, journey.TargetKey, player.Key, journey.TargetX, journey.TargetY, home.X, home.Y, [way])
            .Carrying(new BattleCargo("", OpenBattle.Camp, Heroes: new Dictionary<string, SquadUnit> { ["slot_0"] = leader })));
    }

    /// <summary>Everybody sees the fight for a base, and at its end what it did to that.</summary>
    /// <returns>Whether it is over.</returns>
    bool Raid(Player player, Journey journey, string phase)
    {
        if (players.Find(journey.TargetKey) is not { } defender)
            return true;
        var attackers = defender.Get<Attackers>().Players;
        if (phase == Journey.ToTile)
        {
            defender.Set(new Attackers(attackers.With($"{player.Key}", new MsgPackValue(journey.States[1].FinalTime))));
            return false;
        }
        defender.Set(new Attackers(attackers.Without($"{player.Key}")));
        defender.Set(new Damage(journey.States[1].FinalTime));
        return true;
    }

    void SetOut(Turn turn, Landmark home, Landmark goal)
    {
        var from = new Coord(home.Place.X, home.Place.Y);
        turn.Player.SetActive(turn.Now);
        if (goal.Type == AreaEntityType.ELEMENT && Document.Read<NodeOnMap>(goal.Card).Kind == NodeOnMap.Resource)
        {
            gathering.SendTo(turn, home.Area, from, goal, Load);
            return;
        }
        var (player, tables, now) = turn;
        var to = new Coord(goal.Place.X, goal.Place.Y);
        var way = Math.Max(1, (long)TruckRules.GetTravelTime(tables, from, to, TruckRules.GetBonuses(tables, turn.GetBonuses())));
        marches.Begin(player, home.Area, new Journey(
            Journey.Attack, player.Key, goal.Key, from.X, from.Y, to.X, to.Y,
            [
                TimedState.Begin("1", Journey.ToTile, now, way),
                .. goal.Type == AreaEntityType.PLAYER ? [TimedState.Begin("2", Journey.AtTile, now + way, Fight)] : Array.Empty<TimedState>(),
            ]));
    }

    /// <summary>A neighbour of another alliance whom nobody plays.</summary>
    Landmark? FindEnemy(Landmark home, Player player, IReadOnlyList<Landmark> idle)
    {
        var near = idle.Where(other => other != home && IsWithin(Reach, home, other) && players.Get(other.Key).Alliance != player.Alliance).ToList();
        return near.Count == 0 ? null : near[random.Range(0, near.Count)];
    }

    /// <summary>A field or a camp near his home.</summary>
    Landmark? FindGoal(Landmark home, IReadOnlyList<Landmark> goals)
    {
        var near = goals.Where(goal => IsWithin(Reach, home, goal)).ToList();
        return near.Count == 0 ? null : near[random.Range(0, near.Count)];
    }

    static bool IsWithin(int tiles, Landmark home, Landmark goal) => home.Area == goal.Area
        && Math.Max(Math.Abs(home.Place.X - goal.Place.X), Math.Abs(home.Place.Y - goal.Place.Y)) <= tiles;
}
