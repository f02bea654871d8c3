namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>One of the maps on which players live.</summary>
public sealed class AreaDefinition(Row row)
{
    public string MapType { get; } = row.Key;

    /// <summary>The side of a quadrant, in tiles. A quadrant lies in one zone.</summary>
    public int QuadrantsLenght { get; } = row.Int("quadrant_length");

    /// <summary>The file with the land.</summary>
    public string Name { get; } = row.Text("name");

    public int Width { get; } = row.Int("width");
    public int Height { get; } = row.Int("height");

    /// <summary>The file that says where one can stand.</summary>
    public string CollisionName { get; } = row.Text("collision");

    public string SpawnsName { get; } = row.Text("spawns");

    /// <summary>The table of the missions that stand on the map.</summary>
    public string CampaignName { get; } = row.Text("campaigns");

    // Shares of all who could live here, up to which an area counts as empty, half full or nearly full.
    public float LowPopulationMaxPercent { get; } = row.Float("low_population_percent_max");
    public float MedPopulationMaxPercent { get; } = row.Float("lmed_population_percent_max");
    public float HighPopulationMaxPercent { get; } = row.Float("high_population_percent_max");

    public long PlayerCountMax { get; } = row.Long("player_count_max");
    public float PlayerCountPer { get; } = row.Float("player_count_per");

    /// <summary>Which share of all who could live there do.</summary>
    public float GetFilling(long population) => population / (PlayerCountPer * PlayerCountMax);

    public QuadrantZoneMap ZoneMap { get; } = new();

    /// <summary>The place of a tile's quadrant among all.</summary>
    public int GetQuadrantIndex(Coord coord) =>
        QuadrantsLenght == 0 ? 0 : Width / QuadrantsLenght * (coord.Y / QuadrantsLenght) + coord.X / QuadrantsLenght;

    /// <summary>The number of the zone in which a tile lies, 0 outside of all.</summary>
    public byte GetZoneIndex(Coord coord) => ZoneMap.At(GetQuadrantIndex(coord));

    public MapZoneGroupDefinition? GetZoneGroup(Tables tables, Coord coord) =>
        ZoneMap.Has(GetQuadrantIndex(coord))
            ? tables.MapZones.ByZone.Get($"{QuadrantZoneMap.ZONE_KEY}{GetZoneIndex(coord)}")
            : null;
}

/// <summary>The zone of each quadrant, row by row.</summary>
public sealed class QuadrantZoneMap
{
    public const string ZONE_KEY = "zone_";

    const int Size = 42 * 42;

    public string TuningEntryName { get; } = "quadrant_zone_map";

    public byte[] QuadrantZones { get; } = new byte[Size];

    public bool Has(int quadrant) => quadrant >= 0 && quadrant < QuadrantZones.Length;

    public byte At(int quadrant) => Has(quadrant) ? QuadrantZones[quadrant] : (byte)0;

    /// <summary>Quadrants that the asset has no zone for keep 0.</summary>
    public void Load(TuningReader tuning)
    {
        using var zones = tuning.Open(TuningEntryName);
        zones.ReadAtLeast(QuadrantZones, QuadrantZones.Length, throwOnEndOfStream: false);
    }
}

public sealed class AreaTable() : Table<AreaDefinition>("maps", "GetMapDefinition", row => new(row))
{
    public override void Load(TuningReader tuning, Tables tables)
    {
        base.Load(tuning, tables);
        foreach (var area in Values)
            area.ZoneMap.Load(tuning);
    }
}
