namespace Kelvarn.Service.Map;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Factories;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// Puts on the map what players find there: missions, monuments and war depots in their places, and everywhere else fields and camps. Those are
/// used up; others come elsewhere in the same zone. An area where nobody plays is left empty. Everybody always has a camp and a field of
/// his own level in sight of his base, and whoever begins also weak ones.
/// </summary>
sealed class Sites(Land land, Settlement settlement, Rules rules, Store store, TimeProvider time)
    : IHappening, IFollower
{
    const int AtOnce = 40, Pause = 25;

    /// <summary>Everybody sees so many tiles around his base.</summary>
    const int Sight = 5;

    /// <summary>So many tiles of a region, each way, are looked through for a first field.</summary>
    const int FirstLook = 4;

    const int LastLevelOfBeginners = 5;

    /// <summary>A camp so many levels above or below the player is still one of his own.</summary>
    const int LevelGap = 2;

    /// <summary>After so many levels fields are richer.</summary>
    const int TierLevels = 6;

    /// <summary>One field of so many holds crates.</summary>
    const int FieldsForCrates = 8;

    static readonly long regrowth = (long)TimeSpan.FromMinutes(2).TotalMilliseconds;

    readonly HashSet<string> furnished = [];
    long? due;

    public long Due => due ??= rules.Tables.Areas.Count == 0 ? long.MaxValue : 0;

    public void Happen(long now)
    {
        var areas = land.PlayedAreas;
        furnished.UnionWith(areas.Select(area => area.Name));
        // The land may have changed under them.
        foreach (var sunk in land.All(AreaEntityType.ELEMENT).Where(site => !settlement.IsDry(land.FindArea(site.Area)!, site.Place.X, site.Place.Y)).ToList())
            land.Remove(sunk);
        foreach (var gone in land.All(AreaEntityType.ELEMENT).Where(site => HasFallen(site) || HasMoved(site)).ToList())
            land.Remove(gone);
        var built = areas.SelectMany(area => PutFixed(area).Concat(PutGrown(area))).Take(AtOnce).Count();
        due = time.Now + (built == AtOnce ? Pause : regrowth);
    }

    /// <summary>A camp that fell counts until its ruins are cleared away.</summary>
    public void Follow(Player player)
    {
        var (name, home) = player.Get<Places>().Locations.FirstOrDefault();
        // Only those who play have land without fog.
        if (home is null || player.Get<UncoveredLand>().Areas is null)
            return;
        if (!furnished.Contains(name))
            due = null;
        if (land.FindArea(name) is not { } area || rules.Tables.PveGeneric.Count == 0 || rules.Tables.ResourceTiles.Count == 0)
            return;
        var around = (from x in Enumerable.Range(home.X - Sight, 2 * Sight + 1)
                      from y in Enumerable.Range(home.Y - Sight, 2 * Sight + 1)
                      select new Coord(x, y)).ToList();
        var sites = around.Where(tile => land.At(name, tile.X, tile.Y) is { Type: AreaEntityType.ELEMENT })
            .Select(tile => (Away: Away(tile), land.At(name, tile.X, tile.Y)!.Card)).ToList();
        List<Coord>? free = null;
        // Whoever has emptied a field or taken a camp finds another kind next.
        var random = new QVRandom((int)((player.Key + player.GetCount(Deeds.TrucksUnloaded) + player.GetCount(Deeds.Battles)) % int.MaxValue));
        var level = player.Get<Progress>().Level;
        if (level <= LastLevelOfBeginners)
        {
            foreach (var (kind, least) in new[] { (NodeOnMap.Camp, 2), (NodeOnMap.Resource, 2), (NodeOnMap.ControlTile, 3) })
                Provide(kind, 1, least, (site, reach) => site.Away <= reach && Document.Read<NodeOnMap>(site.Card).Kind == kind);
        }
        foreach (var kind in new[] { NodeOnMap.Camp, NodeOnMap.Resource })
        {
            if (!sites.Exists(site => IsWorthIt(site.Card, kind, level)))
                Provide(kind, level, least: 2, (_, _) => false);
        }

        if (level <= LastLevelOfBeginners && player.GetCount(Deeds.TrucksUnloaded) == 0
            && player.Get<Journeys>().Areas?.GetValueOrDefault(name) is not { Count: > 0 })
            PutFirstField();

        // The first truck is sent into the land that was opened last, to a field at the beginning of it.
        void PutFirstField()
        {
            var size = rules.Tables.Fog.fogSquareSize;
            var region = RegionBitmap.Read(player.Get<UncoveredLand>().Areas?.GetValueOrDefault(name) ?? []).LastOrDefault();
            var tiles = Enumerable.Range(0, FirstLook * FirstLook)
                .Select(i => new Coord(region.X * size + i / FirstLook, region.Y * size + i % FirstLook)).ToList();
            if (tiles.Exists(tile => land.At(name, tile.X, tile.Y) is { Type: AreaEntityType.ELEMENT } site
                && Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Resource))
                return;
            foreach (var tile in tiles.Where(tile => settlement.IsFree(area, tile.X, tile.Y)).Take(1))
                Put(area, tile, 1, 1, Make(NodeOnMap.Resource, 1, random));
        }

        // Not at his very door, and no further than it must: what lies at the edge of his view is hidden by buttons.
        void Provide(string kind, int worth, int least, Func<(int Away, byte[] Card), int, bool> isThere)
        {
            free ??= around.FindAll(tile => settlement.IsFree(area, tile.X, tile.Y) && !IsAtWalls(tile));
            var fit = free.FindAll(tile => Away(tile) >= least);
            if (fit.Count == 0)
                return;
            var reach = fit.Min(Away);
            if (sites.Exists(site => isThere(site, reach)))
                return;
            var nearest = fit.FindAll(tile => Away(tile) == reach);
            var place = nearest[random.Range(0, nearest.Count)];
            free.Remove(place);
            sites.Add((reach, Put(area, place, 1, 1, Make(kind, worth, random)).Card));
        }

        bool IsAtWalls(Coord tile) => Enumerable.Range(0, 9).Any(i =>
            land.At(name, tile.X + i % 3 - 1, tile.Y + i / 3 - 1) is { Type: AreaEntityType.PLAYER });

        int Away(Coord tile) => (int)Math.Round(Coord.Distance(tile, new Coord(home.X, home.Y)));
    }

    /// <summary>Whether it is of a kind, neither too weak nor too strong for a player of a level, nor poorer than he is used to.</summary>
    bool IsWorthIt(byte[] card, string kind, int level)
    {
        var tables = rules.Tables;
        return kind == Document.Read<NodeOnMap>(card).Kind && (kind == NodeOnMap.Camp
            ? tables.PveGeneric.Find(Document.Read<CampOnMap>(card).TuningId) is { } camp
                && Math.Abs(camp.Level - Math.Min(level, tables.PveGeneric.Count)) <= LevelGap
            : Document.Read<ResourceOnMap>(card) is var field && tables.ResourceTiles.Find(field.TuningId)?.HoldsCrates == false
                && field.Tier >= Math.Min(TierAt(level), tables.ResourceTiles.Values.Max(other => other.Tier)));
    }

    static int TierAt(int level) => 1 + level / TierLevels;

    /// <summary>Missions, monuments and war depots that aren't there yet. Bases make room for them first.</summary>
    IEnumerable<Landmark> PutFixed(Region area)
    {
        var tables = rules.Tables;
        if (tables.MapSpawns.Get(area.Map) is { } missions)
        {
            foreach (var (tile, keys) in missions.MapDefinitionByCoord)
            {
                if (land.At(area.Name, tile.X, tile.Y) is null)
                    yield return Put(area, tile, 1, 1, new CampaignOnMap(NodeOnMap.Campaign, keys, None));
            }
        }
        foreach (var (name, tile) in tables.MapMonuments.All.Values)
        {
            if (tables.Monuments.Find(name) is { } monument && IsEmpty(area, tile, monument.Width, monument.Height))
                yield return Put(area, tile, monument.Width, monument.Height, new MonumentOnMap(NodeOnMap.Monument, name));
        }
        foreach (var (kind, tile) in tables.MapWarDepots.Values)
        {
            if (tables.WarDepots.WarDepots.Find(kind) is { } depot && IsEmpty(area, tile, depot.TileWidth, depot.TileHeight))
            {
                yield return Put(area, tile, depot.TileWidth, depot.TileHeight, new WarDepotOnMap(
                    NodeOnMap.WarDepot, kind, WarDepot.NameOf(area.Name, tile.X, tile.Y), None));
            }
        }
    }

    IEnumerable<Landmark> PutGrown(Region area)
    {
        var counts = land.All(AreaEntityType.ELEMENT).Where(site => site.Area == area.Name)
            .CountBy(site => (settlement.LandAt(area, site.Place.X, site.Place.Y), Document.Read<NodeOnMap>(site.Card).Kind)).ToDictionary();
        var seeds = new Properties(store, "sites");
        foreach (var zone in rules.Tables.MapZones.Values)
        {
            foreach (var kind in new[] { NodeOnMap.Resource, NodeOnMap.Camp, NodeOnMap.WarFactory, NodeOnMap.ControlTile })
            {
                for (var missing = Wanted(zone, kind) - counts.GetValueOrDefault((zone, kind)); missing > 0; missing--)
                {
                    var seed = (int)(seeds.GetNumber("last") ?? 0) + 1;
                    seeds.SetNumber("last", seed);
                    var random = new QVRandom(seed);
                    if (settlement.FindIn(area, zone, random) is { } tile)
                        yield return Put(area, tile, 1, 1, Make(kind, LevelIn(zone, random), random, isWild: true));
                }
            }
        }
    }

    /// <summary>How many of a kind it has. Where players begin, fields and camps are everywhere.</summary>
    static int Wanted(MapZoneGroupDefinition zone, string kind) => (kind, zone.MinPlayerLevel <= 1) switch
    {
        (NodeOnMap.WarFactory, var isFirst) => isFirst ? 36 : 10,
        (NodeOnMap.ControlTile, var isFirst) => isFirst ? 48 : 16,
        (_, var isFirst) => isFirst ? 170 : 60,
    };

    /// <param name="isWild">It isn't there for anybody in particular, and may be something rare.</param>
    IDocument Make(string kind, int level, QVRandom random, bool isWild = false) => kind switch
    {
        NodeOnMap.Camp => Camp(level, random),
        NodeOnMap.Resource => Field(TierAt(level), random, isWild),
        NodeOnMap.WarFactory => new WarFactoryOnMap(kind, Factory.NameOf(level), "", 0, 0, new Dictionary<string, StationedSquad>()),
        _ => new ControlTileOnMap(
            kind, ControlTiles.NameOf(level), 0, 0, 0, 0, "", 0, new Dictionary<string, ControlTileTank>(), new Dictionary<string, ControlTileUnit>()),
    };

    CampOnMap Camp(int level, QVRandom random)
    {
        var camps = rules.Tables.PveGeneric.Values.ToList();
        var camp = camps[Math.Clamp(level, 1, camps.Count) - 1];
        return new CampOnMap(
            NodeOnMap.Camp,
            camp.Key,
            rules.Tables.BattleVariations.Find(camp.Layout).Choose(random),
            new Dictionary<string, int>(),
            [],
            None);
    }

    ResourceOnMap Field(int tier, QVRandom random, bool mayHoldCrates)
    {
        var kinds = rules.Tables.ResourceTiles.Values.ToLookup(field => field.HoldsCrates);
        var fields = kinds[mayHoldCrates && kinds[true].Any() && random.Range(0, FieldsForCrates) == 0].ToList();
        var same = fields.Where(field => field.Tier == Math.Clamp(tier, 1, fields.Max(field => field.Tier))).ToList();
        var field = same[random.Range(0, same.Count)];
        return new ResourceOnMap(
            NodeOnMap.Resource, field.ResourceKey, "", field.Tier, field.Amount, (int)(field.ConvoyHarvestSeconds * 1000), time.Now, 0, [], None);
    }

    /// <summary>The weak ones are the most, and everywhere: whoever begins finds one beside his base.</summary>
    static int LevelIn(MapZoneGroupDefinition zone, QVRandom random)
    {
        var span = zone.MaxPlayerLevel - zone.MinPlayerLevel + 1;
        return zone.MinPlayerLevel + Math.Min(random.Range(0, span), random.Range(0, span));
    }

    /// <summary>Ruins are cleared away, and another camp comes elsewhere.</summary>
    bool HasFallen(Landmark site) => Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Camp
        && Document.Read<CampOnMap>(site.Card) is var camp
        && camp.Attackers.Values.Sum() is > 0 and var attacks
        && attacks >= (rules.Tables.PveGeneric.Find(camp.TuningId)?.MaxAttack ?? 0);

    /// <summary>In an older world, missions and war depots may stand where a newer map has none.</summary>
    bool HasMoved(Landmark site)
    {
        var tile = new Coord(site.Place.X, site.Place.Y);
        return Document.Read<NodeOnMap>(site.Card).Kind switch
        {
            NodeOnMap.Campaign => land.FindArea(site.Area) is { } area
                && rules.Tables.MapSpawns.Get(area.Map) is { } missions && !missions.MapDefinitionByCoord.ContainsKey(tile),
            NodeOnMap.WarDepot => rules.Tables.MapWarDepots.Find($"{tile.X}_{tile.Y}") is null,
            _ => false,
        };
    }

    static IReadOnlyDictionary<string, IReadOnlyList<string>> None { get; } = new Dictionary<string, IReadOnlyList<string>>();

    bool IsEmpty(Region area, Coord corner, int width, int height) => Enumerable.Range(0, width * height)
        .All(i => land.At(area.Name, corner.X + i % width, corner.Y + i / width) is null);

    Landmark Put(Region area, Coord tile, int width, int height, IDocument card)
    {
        var place = new Point4i(tile.X, tile.Y, width, height);
        var site = new Landmark(AreaEntityType.ELEMENT, land.NewKey(), area.Name, Region.Sites, place, Document.ToBytes(card));
        land.Put(site);
        return site;
    }
}
