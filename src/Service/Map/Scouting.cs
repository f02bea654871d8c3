namespace Kelvarn.Service.Map;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Tile = Kelvarn.Player.Tile;

/// <summary>Lifts the fog: around a player's base at once, elsewhere where his scouts have been.</summary>
sealed class Scouting : IScripts, IBeginning
{
    public void Begin(Turn turn)
    {
        if (turn.Player.Get<Places>().Locations.FirstOrDefault() is { Key: { } area, Value: { } home })
            OpenHome(turn.Player, turn.Tables, area, home);
    }

    /// <summary>Whoever moves knows the land around his new base, too.</summary>
    public static void OpenHome(Player player, Tables tables, string area, BaseSite home)
    {
        if (tables.Areas.Find(home.Map) is not { } map)
            return;
        var around = tables.Fog.GetInitialRegions(map, new Coord(home.X, home.Y)).ToList();
        if (!Open(player, area).IsSupersetOf(around))
            Uncover(player, area, around);
    }

    /// <summary>Whoever holds a high place sees the land around it.</summary>
    /// <param name="vision">So many regions to each side.</param>
    public static void OpenAround(Player player, Tables tables, string area, Coord tile, int vision)
    {
        var (size, width) = (Math.Max(tables.Fog.fogSquareSize, 1), (2 * vision) + 1);
        var corner = new Coord((tile.X / size) - vision, (tile.Y / size) - vision);
        Uncover(player, area, Enumerable.Range(0, width * width)
            .Select(i => new Coord(corner.X + i % width, corner.Y + i / width))
            .Where(region => Land.IsOnMap(region.X * size, region.Y * size)));
    }

    public Answer<string> Send(Turn turn, SendScout order)
    {
        var (player, tables, now) = turn;
        var region = new Coord(order.X, order.Y);
        if (player.Get<Places>().Locations.GetValueOrDefault(order.AreaId) is not { } home || tables.Areas.Find(home.Map) is not { } map)
            return new Refused("no_home");
        var size = Math.Max(tables.Fog.fogSquareSize, 1);
        if (region.X < 0 || region.Y < 0 || region.X >= map.Width / (double)size || region.Y >= map.Height / (double)size)
            return new Refused("off_the_map");
        var open = Open(player, order.AreaId);
        if (open.Contains(region))
            return new Refused("already_scouted");
        var scouts = player.Get<Scouts>();
        if (scouts.All.Values.Any(scout => scout.Region is { } target && new Coord(target.X, target.Y) == region))
            return new Refused("already_scouting");
        var bonuses = turn.GetBonuses();
        if (scouts.All.Count >= ScoutRules.CountPlanes(tables, bonuses))
            return new Refused("no_scouts");
        if (!player.Inventory.TryTake([.. tables.Fog.CalculateClearCost(open.Count, ScoutRules.GetBonuses(tables, bonuses))]))
            return new Refused("not_enough_resources");
        var time = ScoutRules.GetMilliseconds(tables, open.Count, scouts.All.Count, player.Get<HeroCamp>().Heroes.Count, bonuses);
        // Allies help by this number.
        var id = Enumerable.Range(1, scouts.All.Count + 1).Select(number => $"{number}").First(number => !scouts.All.ContainsKey(number));
        var state = TimedState.Begin(id, Scout.Scouting, now, time);
        player.Set(new Scouts(scouts.All.With(id, new Scout(state, new Tile(region.X, region.Y)))));
        return id;
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpScout order)
    {
        var scouts = turn.Player.Get<Scouts>();
        if (scouts.All.GetValueOrDefault(order.ScoutId) is not { } scout)
            return new Refused("not_scouting");
        var state = scout.State;
        if (turn.SpeedUp(ref state, InventoryItemDefinition.All, order.SpeedUps, order.Buy) is { } refused)
            return refused;
        turn.Player.Set(new Scouts(scouts.All.With(order.ScoutId, scout with { State = state })));
        return "ok";
    }

    public Answer<string> Report(Turn turn, ReportScout order)
    {
        var (player, tables, now) = turn;
        var scouts = player.Get<Scouts>();
        if (scouts.All.GetValueOrDefault(order.ScoutId) is not { } scout)
            return new Refused("not_scouting");
        if (!scout.State.IsOver(now))
            return new Refused("not_finished");
        player.Set(new Scouts(scouts.All.Where(other => other.Key != order.ScoutId).ToDictionary()));
        Help.End(player, HelpedScouting.Scouting, order.ScoutId);
        if (scout.Region is { } region && player.Areas is [var area, ..])
        {
            // From above he sees what lies around his goal, too.
            var size = Math.Max(tables.Fog.fogSquareSize, 1);
            OpenAround(player, tables, area, new Coord(region.X * size, region.Y * size), vision: 1);
            player.Count(Deeds.RegionsScouted);
            player.Grow(tables, "scouting", 0, tables.Fog.victoryPoints);
        }
        return "ok";
    }

    /// <summary>How many regions lie on the way between two tiles that the player hasn't opened.</summary>
    public static int CountFogged(Player player, Tables tables, string area, Coord from, Coord to)
    {
        var size = Math.Max(tables.Fog.fogSquareSize, 1);
        return BattleTravel.GetRegionsBetween(new Coord(from.X / size, from.Y / size), new Coord(to.X / size, to.Y / size))
            .Except(Open(player, area)).Count();
    }

    static HashSet<Coord> Open(Player player, string area) =>
        [.. RegionBitmap.Read(player.Get<UncoveredLand>().Areas?.GetValueOrDefault(area) ?? [])];

    static void Uncover(Player player, string area, IEnumerable<Coord> regions)
    {
        var areas = player.Get<UncoveredLand>().Areas ?? new Dictionary<string, IReadOnlyList<byte[]>>();
        player.Set(new UncoveredLand(areas.With(area, RegionBitmap.Write(Open(player, area).Concat(regions)))));
    }
}

sealed class HelpedScouting : IHelped
{
    internal const string Scouting = "scouting";

    public string Type => Scouting;

    public (TimedState, string)? Find(Player player, long actionId) =>
        player.Get<Scouts>().All.GetValueOrDefault($"{actionId}") is { Region: { } region, State: var state }
            ? (state, $"{region.X}_{region.Y}")
            : null;

    public void Set(Player player, long actionId, TimedState state)
    {
        var scouts = player.Get<Scouts>().All;
        player.Set(new Scouts(scouts.With($"{actionId}", scouts[$"{actionId}"] with { State = state })));
    }
}
