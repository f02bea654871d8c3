namespace Kelvarn.Service.Map;

using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// Finds players a place to live. The first settled in the middle of the land; whoever comes later gets the nearest gap.
/// </summary>
sealed class Settlement(Land land, Bases bases, Rules rules) : IPart
{
    const int Middle = Land.Size / 2;

    /// <summary>So many tiles lie from one plot to the next.</summary>
    const int PlotSize = 7;

    /// <summary>No base stands in a row with others: each lies somewhere in its plot.</summary>
    const int Leeway = 4;

    /// <summary>So many tiles a newcomer keeps from his neighbours, and so many he sees.</summary>
    const int Apart = 4, Sight = 5;

    /// <summary>So many tiles at most a base goes that leaves it to chance, and so many places it looks at.</summary>
    const int Walk = 60, Attempts = 500;

    /// <summary>More plots than a map has room for.</summary>
    const int PlotCount = 20_000;

    /// <summary>A river in sight is worth as much to a newcomer as so many neighbours.</summary>
    const int River = 2;

    /// <summary>How far newcomers live from the middle of their land, and a little further, and how far other lands reach.</summary>
    const int Neighbourhood = 90, Breadth = 130;

    // The tiles that belong to missions, monuments and war depots, by these tables.
    (Tables Of, HashSet<Coord> Tiles)? reserved;

    /// <summary>The plots from the middle outwards, in a spiral.</summary>
    public static Tile Plot(int number)
    {
        var ring = (int)Math.Ceiling((Math.Sqrt(number + 1) - 1) / 2);
        var along = number - (2 * ring - 1) * (2 * ring - 1);
        var (side, step) = ring == 0 ? (0, 0) : Math.DivRem(along, 2 * ring);
        var (x, y) = side switch
        {
            0 => (ring, step - ring + 1),
            1 => (ring - step - 1, ring),
            2 => (-ring, ring - step - 1),
            _ => (step - ring + 1, -ring),
        };
        // Any mixing does, as long as a plot always gives the same tile.
        var mixed = (uint)number * 2654435761u;
        return new Tile(Middle + x * PlotSize + (int)(mixed >> 16) % Leeway, Middle + y * PlotSize + (int)(mixed >> 24) % Leeway);
    }

    /// <param name="skip">Leaves so many gaps to others.</param>
    /// <param name="middle">Where the search begins; in the middle of everything unless it is given.</param>
    public Tile FindFree(Region area, int skip = 0, Coord? middle = null) => FindGaps(area, middle).ElementAt(skip);

    /// <summary>Somewhere in a land, with free ground on all sides; nowhere when it seems to be full.</summary>
    public Coord? FindIn(Region area, MapZoneGroupDefinition zone, QVRandom random)
    {
        var (middle, reach) = (zone.LOD3CenterTile, zone.MinPlayerLevel <= 1 ? Neighbourhood : Breadth);
        for (var tries = 0; tries < 200; tries++)
        {
            var tile = new Coord(middle.X + random.Range(-reach, reach + 1), middle.Y + random.Range(-reach, reach + 1));
            if (IsFree(area, tile.X, tile.Y) && LandAt(area, tile.X, tile.Y) == zone
                && Enumerable.Range(0, 9).All(i => land.At(area.Name, tile.X + i % 3 - 1, tile.Y + i / 3 - 1) is null))
                return tile;
        }
        return null;
    }

    public MapZoneGroupDefinition? LandAt(Region area, int x, int y) =>
        rules.Tables.Areas.Find(area.Map)?.GetZoneGroup(rules.Tables, new Coord(x, y));

    /// <summary>
    /// Where a newcomer sees the most bases, and best a river, though none at his walls; the nearest gap while nobody lives there. Other lands are no
    /// match for him, and have none of the first missions.
    /// </summary>
    public Tile FindAmongOthers(Region area) => land.All(AreaEntityType.PLAYER)
        .Where(home => home.Area == area.Name && LandAt(area, home.Place.X, home.Place.Y) is not { MinPlayerLevel: > 1 })
        .SelectMany(home => Rim(home.Place.X, home.Place.Y, Apart))
        .Where(tile => IsFree(area, tile.X, tile.Y) && HasRoom(area, tile) && CountBases(area, tile, Apart - 1) == 0)
        .MaxBy(tile => CountBases(area, tile, Sight) + (SeesWater(area, tile) ? River : 0)) ?? FindFree(area);

    /// <summary>Free ground some way from a home, in the same land; the nearest gap where that is crowded.</summary>
    public Tile FindByChance(Region area, BaseSite home)
    {
        var own = LandAt(area, home.X, home.Y);
        return Enumerable.Range(0, Attempts)
            .Select(_ => new Tile(home.X + Random.Shared.Next(-Walk, Walk + 1), home.Y + Random.Shared.Next(-Walk, Walk + 1)))
            .FirstOrDefault(tile => IsFree(area, tile.X, tile.Y) && HasRoom(area, tile) && LandAt(area, tile.X, tile.Y) == own) ?? FindFree(area);
    }

    int CountBases(Region area, Tile middle, int reach) => Enumerable.Range(1, reach).SelectMany(ring => Rim(middle.X, middle.Y, ring))
        .Distinct().Count(tile => land.At(area.Name, tile.X, tile.Y) is { Type: AreaEntityType.PLAYER });

    bool SeesWater(Region area, Tile middle) => Enumerable.Range(1, Apart).SelectMany(ring => Rim(middle.X, middle.Y, ring))
        .Any(tile => rules.Grounds.GetValueOrDefault(area.Map) is { } ground
            && !ground.IsTerrainAvailable(tile.X, tile.Y, ignoreProps: true)
            && ground.IsTerrainAvailable(tile.X, tile.Y, ignoreProps: true, ignoreWater: true));

    IEnumerable<Tile> FindGaps(Region area, Coord? middle) => Enumerable.Range(0, PlotCount)
        .Select(Plot)
        .Select(tile => middle is { } place ? new Tile(tile.X + place.X - Middle, tile.Y + place.Y - Middle) : tile)
        .Where(tile => IsFree(area, tile.X, tile.Y) && HasRoom(area, tile));

    /// <summary>Whether a base could stand there: not in water, woods or rock, and where nothing else is.</summary>
    public bool IsFree(Region area, int x, int y) => IsGround(area, x, y) && land.At(area.Name, x, y) is null;

    /// <summary>Whether people can live there: not where missions, monuments and war depots have their places.</summary>
    public bool IsGround(Region area, int x, int y) => IsDry(area, x, y) && !ReservedOn(area.Map).Contains(new Coord(x, y));

    /// <summary>Whether anything can stand there.</summary>
    public bool IsDry(Region area, int x, int y) =>
        Land.IsOnMap(x, y) && rules.Grounds.GetValueOrDefault(area.Map)?.IsTerrainAvailable(x, y) != false;

    /// <summary>Bases are larger than their tiles: they would hide what stands at their walls.</summary>
    bool HasRoom(Region area, Tile tile) => Rim(tile.X, tile.Y, 1).All(next =>
        land.At(area.Name, next.X, next.Y) is null && !ReservedOn(area.Map).Contains(new Coord(next.X, next.Y)));

    HashSet<Coord> ReservedOn(string map)
    {
        var tables = rules.Tables;
        if (reserved is { } known && known.Of == tables)
            return known.Tiles;
        var monuments = tables.MapMonuments.All.Values.SelectMany(monument =>
            from x in Enumerable.Range(0, tables.Monuments.Find(monument.MonumentName)?.Width ?? 0)
            from y in Enumerable.Range(0, tables.Monuments.Find(monument.MonumentName)?.Height ?? 0)
            select new Coord(monument.MonumentLocation.X + x, monument.MonumentLocation.Y + y));
        var depots = from depot in tables.MapWarDepots.Values
                     let kind = tables.WarDepots.WarDepots.Find(depot.WarDepotTuningId)
                     from x in Enumerable.Range(0, kind?.TileWidth ?? 0)
                     from y in Enumerable.Range(0, kind?.TileHeight ?? 0)
                     select new Coord(depot.WarDepotLocation.X + x, depot.WarDepotLocation.Y + y);
        HashSet<Coord> tiles = [.. tables.MapSpawns.Get(map)?.MapDefinitionByCoord.Keys ?? [], .. monuments, .. depots];
        reserved = (tables, tiles);
        return tiles;
    }

    /// <summary>The nearest gap to a tile in the same land; any free tile where that has none.</summary>
    public Tile FindFreeNear(Region area, int x, int y)
    {
        var own = LandAt(area, x, y);
        var free = Enumerable.Range(0, Land.Size).SelectMany(reach => Rim(x, y, reach)).Where(tile => IsFree(area, tile.X, tile.Y));
        return free.FirstOrDefault(tile => LandAt(area, tile.X, tile.Y) == own && HasRoom(area, tile)) ?? free.First();
    }

    static IEnumerable<Tile> Rim(int x, int y, int reach)
    {
        for (var i = -reach; i <= reach; i++)
        {
            yield return new Tile(x + i, y - reach);
            yield return new Tile(x + i, y + reach);
            yield return new Tile(x - reach, y + i);
            yield return new Tile(x + reach, y + i);
        }
    }

    /// <summary>Makes a tile the home of somebody who plays, and opens the land around it to him.</summary>
    public void Welcome(Player player, Region area, Tile tile)
    {
        Settle(player, area, tile);
        Scouting.OpenHome(player, rules.Tables, area.Name, player.Get<Places>().Locations[area.Name]);
    }

    /// <summary>Makes a tile the player's home.</summary>
    public void Settle(Player player, Region area, Tile tile)
    {
        var home = new BaseSite(area.Title, "home", area.Map, tile.X, tile.Y);
        player.Set(player.Get<Places>() with { Locations = new Dictionary<string, BaseSite> { [area.Name] = home } });
        // Who settles next has to find the tile taken.
        bases.Follow(player);
    }
}
