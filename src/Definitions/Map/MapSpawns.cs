namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>Which missions stand where on one map.</summary>
public sealed class MapSpawnsStaticDefinition
{
    readonly OrderedDictionary<string, List<Coord>> byKey = [];
    readonly OrderedDictionary<Coord, IReadOnlyList<string>> byCoord = [];

    /// <summary>The tiles of each mission.</summary>
    public IReadOnlyDictionary<string, List<Coord>> MapDefinitionByKey => byKey;

    /// <summary>The missions on each tile.</summary>
    public IReadOnlyDictionary<Coord, IReadOnlyList<string>> MapDefinitionByCoord => byCoord;

    internal void Load(Row tiles)
    {
        foreach (var tile in tiles.EntriesOrNone)
        {
            var coord = TileName.Parse(tile.Key);
            var missions = tiles.Links(tile.Key, "pve_campaigns");
            foreach (var mission in missions)
            {
                if (!byKey.TryGetValue(mission, out var places))
                    byKey.Add(mission, places = []);
                places.Add(coord);
            }
            byCoord[coord] = missions;
        }
    }
}

/// <summary>The missions of every map, each in the table that its area names.</summary>
public sealed class MapSpawnsTable : ITuningTable
{
    readonly Dictionary<string, MapSpawnsStaticDefinition> maps = [];

    /// <summary>Those of a map, or a warning and nothing.</summary>
    public MapSpawnsStaticDefinition? Get(string mapType)
    {
        if (maps.TryGetValue(mapType, out var spawns))
            return spawns;
        Log.Warning($"[GetMapSpawnStaticDefinition]Could not get MapSpawnsStaticDefinition definition, key={mapType}");
        return null;
    }

    public void Load(TuningReader tuning, Tables tables)
    {
        foreach (var area in tables.Areas.Values)
        {
            var spawns = maps[area.MapType] = new MapSpawnsStaticDefinition();
            spawns.Load(tuning.Read(area.CampaignName));
        }
    }
}

/// <summary>A monument's place on the map.</summary>
/// <param name="MonumentName">Its kind.</param>
public sealed record MapMonumentDefinition(string MonumentName, Coord MonumentLocation);

public sealed class MapMonumentTable : ITuningTable
{
    readonly OrderedDictionary<string, MapMonumentDefinition> places = [];

    /// <summary>By their tiles, like 12_40.</summary>
    public IReadOnlyDictionary<string, MapMonumentDefinition> All => places;

    public void Load(TuningReader tuning, Tables tables)
    {
        foreach (var place in tuning.ReadRows("map_0_monuments"))
            places[place.Key] = new MapMonumentDefinition(place.ValueIn("monuments"), TileName.ParseOrCorner(place.Key));
    }
}
