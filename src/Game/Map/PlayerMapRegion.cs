namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The regions of the map that lie open to the player. Fog covers all others.</summary>
public sealed class PlayerMapRegion
{
    readonly Dictionary<string, HashSet<Coord>> maps = [];
    readonly List<Coord> initialRegions = [];
    long owner;

    /// <summary>Regions that have just been uncovered. The first time these are all that are open.</summary>
    public Event<IReadOnlyList<Coord>> UncoveredMapRegionsEvent { get; } = new();

    static PlayerSystem Player => PlayerSystem.Instance;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static string HomeArea => Player.PlayerLocation.HomeAreaId;

    /// <summary>Regions that the last change uncovered.</summary>
    public IReadOnlyList<Coord> GetRegionCoords { get; private set; } = [];

    /// <summary>Those around the player's base that are open from the start.</summary>
    public IReadOnlyList<Coord> GetInitialRegions => initialRegions;

    /// <summary>
    /// The covered region nearest to the player's base to which no scout is on its way. Nobody is sent out to the open sea as long as
    /// there is land.
    /// </summary>
    public Coord GetNearestFogRegionCoord => FindNearestFog();

    public void UpdateMapRegions()
    {
        var player = Manager.LocalPlayer?.Key ?? 0;
        if (owner != player)
            maps.Clear();
        owner = player;
        var found = new List<Coord>();
        foreach (var (area, sections) in Manager.LocalPlayer.Read<UncoveredLand>().Areas ?? new Dictionary<string, IReadOnlyList<byte[]>>())
        {
            if (!maps.TryGetValue(area, out var open))
                maps.Add(area, open = []);
            found.AddRange(RegionBitmap.Read(sections).Where(open.Add));
        }
        UpdateInitialRegions();
        if (found.Count == 0)
            return;
        GetRegionCoords = found;
        UncoveredMapRegionsEvent.Raise(found);
    }

    /// <summary>The side of a region, in tiles.</summary>
    public int GetRegionSize() => Math.Max(Tables.Fog.fogSquareSize, 1);

    public Coord GameCoordToRegionCoord(Coord tile)
    {
        var size = GetRegionSize();
        return new Coord((int)Math.Floor((double)tile.X / size), (int)Math.Floor((double)tile.Y / size));
    }

    /// <summary>The region's first tile.</summary>
    public Coord RegionCoordToGameCoord(Coord region) => new(region.X * GetRegionSize(), region.Y * GetRegionSize());

    /// <summary>What is open of an area; nothing of one that the player never was in.</summary>
    public IReadOnlySet<Coord> GetUncoveredRegions(string area) => maps.GetValueOrDefault(area) ?? [];

    public IReadOnlySet<Coord> GetCurrentUncoveredRegions() => GetUncoveredRegions(HomeArea);

    public bool IsRegionCoordUncovered(Coord region) => GetCurrentUncoveredRegions().Contains(region);

    public bool IsGameCoordUncovered(Coord tile) => IsRegionCoordUncovered(GameCoordToRegionCoord(tile));

    /// <summary>Whether anything between two regions is open, themselves included.</summary>
    public bool HasUncoveredRegionOnArea(Coord bottomLeft, Coord topRight)
    {
        if (FogSwitch.IsOff)
            return true;
        var (left, right) = (Math.Min(bottomLeft.X, topRight.X), Math.Max(bottomLeft.X, topRight.X));
        var (bottom, top) = (Math.Min(bottomLeft.Y, topRight.Y), Math.Max(bottomLeft.Y, topRight.Y));
        // However large the area is, the player has only opened so much.
        return GetCurrentUncoveredRegions().Any(open => open.X >= left && open.X <= right && open.Y >= bottom && open.Y <= top);
    }

    /// <summary>The regions that one crosses on the straight way between two tiles.</summary>
    public IReadOnlySet<Coord> GetRegionsBetweenCoords(Coord from, Coord to) =>
        BattleTravel.GetRegionsBetween(GameCoordToRegionCoord(from), GameCoordToRegionCoord(to));

    /// <summary>Land that a lesson shows.</summary>
    /// <param name="additive">Keeps what is open already.</param>
    public void ApplyTutorialRegions(IReadOnlyList<Coord> regions, bool additive)
    {
        if (!additive)
            maps.Clear();
        AddTutorialRegions(HomeArea, regions);
    }

    public void AddTutorialRegions(string area, IReadOnlyList<Coord> regions)
    {
        if (!maps.TryGetValue(area, out var open))
            maps.Add(area, open = []);
        open.UnionWith(regions);
        UncoveredMapRegionsEvent.Raise(regions);
    }

    bool HasLand(Coord region)
    {
        var (corner, size) = (RegionCoordToGameCoord(region), GetRegionSize());
        return Enumerable.Range(0, size * size).Any(i => !LOD2MapCollision.IsWater(corner.X + i % size, corner.Y + i / size));
    }

    void UpdateInitialRegions()
    {
        initialRegions.Clear();
        var home = Player.PlayerLocation;
        if (Tables.Areas.Find(home.HomeAreaMap) is { } map)
            initialRegions.AddRange(Tables.Fog.GetInitialRegions(map, home.HomeLocation));
    }

    Coord FindNearestFog()
    {
        if (Tables.Areas.Find(Player.PlayerLocation.HomeAreaMap) is not { } map)
            return default;
        var home = GameCoordToRegionCoord(Player.PlayerLocation.HomeLocation);
        var (open, scouted) = (GetCurrentUncoveredRegions(), Player.PlayerScout.PlayerFogScoutsByCoord);
        var covered = (from x in Enumerable.Range(0, map.Width / GetRegionSize())
                       from y in Enumerable.Range(0, map.Height / GetRegionSize())
                       let region = new Coord(x, y)
                       where !open.Contains(region) && !scouted.ContainsKey(region)
                       orderby Coord.Distance(region, home)
                       select region).ToList();
        return covered.FirstOrDefault(HasLand, covered.FirstOrDefault());
    }
}
