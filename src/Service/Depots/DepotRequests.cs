namespace Kelvarn.Service.Depots;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Lets players send squads into war depots and call them back.</summary>
sealed class DepotRequests(DepotBook book, DepotCards cards) : IScripts
{
    /// <summary>
    /// Whoever looks at many at once doesn't wait for their battles: what is late there happens right afterwards, and he sees it when he
    /// looks again.
    /// </summary>
    public Answer<WarDepot> Look(Turn turn, LookAtWarDepot order) => DepotPlace.Find(turn.Tables, order.GroupId) is { } place
        ? cards.Describe(place, book.Look(place, turn.Now, most: 0).Log, turn.Now)
        : new Refused("no_such_depot");

    public Answer<string> Send(Turn turn, SendToWarDepot order)
    {
        if (DepotPlace.Find(turn.Tables, order.AreaId, new Coord(order.X, order.Y)) is not { } place)
            return new Refused("no_such_depot");
        var timeline = book.Look(place, turn.Now);
        if (FindObstacle(turn, place) is { } obstacle)
            return obstacle;
        if (timeline.Log.Depleted > 0)
            return new Refused("depot_empty");
        if (FindLane(turn.Player, place, timeline, order.Slot, out var lane) is { } taken)
            return taken;
        if (Muster(turn, place, lane, order.Heroes, order.Troops, out var squad) is { } unfit)
            return unfit;
        timeline.Enter(squad, turn.Now);
        book.Keep(place, timeline, turn.Now);
        turn.Player.Count(Deeds.DepotSquads);
        return "ok";
    }

    public Answer<string> Replace(Turn turn, ReplaceInWarDepot order)
    {
        if (FindOwn(turn, order.AreaId, order.X, order.Y, order.Slot, out var place, out var timeline) is not { } squad)
            return new Refused("no_such_squad");
        if (Muster(turn, place!, squad.Lane, order.Heroes, order.Troops, out var next) is { } unfit)
            return unfit;
        timeline!.Replace(squad, next, turn.Now);
        book.Keep(place!, timeline, turn.Now);
        return "ok";
    }

    public Answer<string> Recall(Turn turn, RecallFromWarDepot order)
    {
        if (FindOwn(turn, order.AreaId, order.X, order.Y, order.Slot, out var place, out var timeline) is not { } squad)
            return new Refused("no_such_squad");
        timeline!.Remove(squad, winner: null, turn.Now);
        book.Keep(place!, timeline, turn.Now);
        return "ok";
    }

    /// <returns>Why the player can't do anything at this depot.</returns>
    public static Refused? FindObstacle(Turn turn, DepotPlace place)
    {
        var (player, tables, _) = turn;
        if (player.Alliance is null)
            return new Refused("not_in_an_alliance");
        if (!player.Areas.Contains(place.Area))
            return new Refused("no_home");
        if (!tables.Allows(player, MapZoneGroupDefinition.WAR_DEPOT))
            return new Refused("not_from_this_zone");
        var (building, level) = LevelKey.Split(place.Rules.BuildingLevelRequired);
        return player.Get<HomeBase>().Levels().GetValueOrDefault(building) < level ? new Refused("building_missing") : null;
    }

    /// <summary>
    /// Players fill lanes from the front. Each may stand behind himself, and behind others of his alliance while he heads no lane; one
    /// who is there already doesn't open another lane.
    /// </summary>
    static Refused? FindLane(Player player, DepotPlace place, DepotTimeline timeline, string slot, out int lane)
    {
        lane = 0;
        if (slot.Split('_') is not [var first, var second] || !int.TryParse(first, out lane) || !int.TryParse(second, out var number)
            || lane < 0 || lane >= place.Lanes.Lane || number >= place.Lanes.Slots)
            return new Refused("unknown_place");
        var line = timeline.Lane(lane);
        if (number != line.Count)
            return new Refused("place_taken");
        var headsLane = Enumerable.Range(0, place.Lanes.Lane).Any(other => timeline.Lane(other) is [var head, ..] && head.Player == player.Key);
        return line switch
        {
            [] => timeline.Log.Squads.Any(squad => squad.Player == player.Key) ? new Refused("already_there") : null,
            [var head, ..] when head.Player == player.Key => null,
            [var head, ..] when head.Alliance != player.Alliance => new Refused("enemy_lane"),
            _ => headsLane ? new Refused("already_mining") : null,
        };
    }

    DepotSquad? FindOwn(Turn turn, string area, int x, int y, string slot, out DepotPlace? place, out DepotTimeline? timeline)
    {
        timeline = null;
        if ((place = DepotPlace.Find(turn.Tables, area, new Coord(x, y))) is null)
            return null;
        timeline = book.Look(place, turn.Now);
        return timeline.Find(slot) is { } squad && squad.Player == turn.Player.Key ? squad : null;
    }

    /// <summary>Takes heroes and troops from the player's base.</summary>
    static Refused? Muster(
        Turn turn, DepotPlace place, int lane, IReadOnlyDictionary<string, string> heroes, IReadOnlyDictionary<string, string> troops,
        out DepotSquad squad)
    {
        var (player, tables, now) = turn;
        squad = null!;
        if (turn.FindFault(place.Lanes.BattleLayout, heroes, troops) is { } fault)
            return fault;
        var units = player.DescribeHeroes(tables, heroes);
        if (units.Count == 0 || units.Values.Any(hero => hero.Level < place.Rules.MinHeroLevel))
            return new Refused("hero_too_weak");
        foreach (var hero in heroes.Values.Select(player.FindHero).OfType<OwnedHero>())
            player.Keep(hero with { State = HeroStates.Reinforcing });
        turn.Spend(troops.Values);
        var home = player.Get<Places>().Locations[place.Area];
        var (from, to) = (new Coord(home.X, home.Y), place.Tile);
        var seconds = BattleTravel.GetSeconds(
            tables.GameConfig, from, to, 0, Scouting.CountFogged(player, tables, place.Area, from, to), player.Get<HeroCamp>().Heroes.Count);
        squad = new DepotSquad(
            lane, player.Key, player.Alliance ?? "", units.Concat(SquadUnits.DescribeTroops(troops)).ToDictionary(), now + seconds * 1000,
            Heroes: heroes, Troops: troops,
            Load: Digging.GetLoad(
                tables,
                place.Mining,
                tables.Lod1.GetTuningBuildingLevel("ExcavationCommand", player.Get<HomeBase>().Levels().GetValueOrDefault("ExcavationCommand")),
                units.Values.Max(hero => hero.Level)));
        return null;
    }
}
