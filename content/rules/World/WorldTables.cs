namespace Kelvarn.Content.Rules;

using System.Numerics;

/// <summary>What the game knows of the world map besides its land: zones, fog, fields, camps and monuments.</summary>
static class WorldTables
{
    const int QuadrantSize = 30, Quadrants = Island.Size / QuadrantSize;

    public static object Areas() => new Rows
    {
        ["map_0"] = new Rows()
            .With("quadrant_length", QuadrantSize)
            .With("name", MapWriter.Land)
            .With("width", Island.Size)
            .With("height", Island.Size)
            .With("collision", MapWriter.Collision)
            .With("campaigns", "map_0_campaigns")
            .With("low_population_percent_max", 0.4f)
            .With("lmed_population_percent_max", 0.7f)
            .With("high_population_percent_max", 0.9f)
            .With("player_count_max", 1000)
            .With("player_count_per", 1),
    };

    /// <summary>The zone of each quadrant, at its middle. The sea belongs to the nearest land.</summary>
    public static byte[] QuadrantZones() =>
    [
        .. from y in Enumerable.Range(0, Quadrants)
           from x in Enumerable.Range(0, Quadrants)
           select (byte)Island.ZoneAt((x + 0.5f) * QuadrantSize, (y + 0.5f) * QuadrantSize).Number,
    ];

    public static object Zones() => BaseTables.Table(Zone.All, zone => zone.Group, zone =>
    {
        var middle = Island.TileOf(zone.Middle);
        return new Rows
        {
            ["move_filter_type"] = 1,
            ["action_filter_type"] = 1,
            ["move_filter"] = zone.OutOfReach.Select(other => other.Group).ToArray(),
            ["action_filter"] = zone.Forbids,
            ["zone_group_localization_key"] = $"ZONE_{zone.Name}",
            ["campaigns_available_localization_key"] = $"ZONE_{zone.Name}_CAMPAIGNS",
            ["min_player_level"] = zone.Levels.Least,
            ["max_player_level"] = zone.Levels.Most,
            ["lod3_center_tile"] = $"{(int)middle.X}_{(int)middle.Y}",
            ["zones"] = new Rows { [$"zone_{zone.Number}"] = zone.Name },
        };
    });

    /// <summary>
    /// A beginner's scout is back after two or three minutes, for whoever has few heroes waits less; when a tenth of the island lies open, it
    /// takes half an hour.
    /// </summary>
    public static object Fog() => new Rows
    {
        ["fog_square_size"] = 10,
        ["initial_vision"] = 4,
        ["pve_vision"] = 1,
        ["control_tile_vision"] = 1,
        ["alliance_control_tile_vision"] = 1,
        ["fog_clear_time"] = 240,
        ["fog_scaling_time"] = 1,
        ["fog_clear_victory_points"] = 5,
        ["resource_clear_cost"] = "silver",
        ["base_clear_cost"] = 50,
        ["scalar_clear_cost"] = 5,
    };

    /// <summary>From afar only places are seen, and nobody who comes and goes.</summary>
    static readonly (string Key, bool UnderFog, bool FromAfar)[] kinds =
    [
        ("base_player", true, true), ("base_guild", false, false), ("campaign_generic", true, true), ("capital", true, true),
        ("resource_convoy", true, false), ("battle_convoy", true, false), ("scout", true, false), ("war_depot", true, true),
    ];

    public static object PointsOfInterest() => BaseTables.Table(kinds, kind => kind.Key, kind => new Rows()
        .With("Enabled", true)
        .With("Localization_Key", $"POI_{kind.Key.ToUpperInvariant()}")
        .With("Description_Localization_Key", $"POI_{kind.Key.ToUpperInvariant()}_DESCRIPTION")
        .With("Visible_Detail_Level_0", kind.FromAfar)
        .With("Visible_Detail_Level_1", true)
        .With("Interactable_Detail_Level_0", kind.FromAfar)
        .With("Interactable_Detail_Level_1", true)
        .With("Visible_Under_Fog", kind.UnderFog ? true : null));

    const int FieldTiers = 6;

    /// <summary>What is in them for the most part.</summary>
    const string Crates = "scrap";

    /// <summary>
    /// A field of each tier holds four times what the one before does. A truck is soon done with a small one, and fills faster the richer a
    /// large one is. Some hold crates, a truckful for each tier.
    /// </summary>
    public static object Fields()
    {
        var fields = (
            from tier in Enumerable.Range(1, FieldTiers)
            from goods in new[] { "oil", "steel", "silver" }
            select (Goods: goods, Tier: tier))
            .Concat(Enumerable.Range(1, FieldTiers).Select(tier => (Goods: Crates, Tier: tier)));
        return BaseTables.Table(fields.Index(), each => $"{each.Item.Goods}_field_{each.Item.Tier}", each => new Rows()
            .With("ID", each.Index + 1)
            .With("Localization_Key", $"FIELD_{each.Item.Goods.ToUpperInvariant()}")
            .With("Tile_Tier", each.Item.Tier)
            .With("Tile_Type", each.Item.Goods == Crates ? "crate" : "resource")
            .With("Output_Type", each.Item.Goods)
            .With("Output_Max", each.Item.Goods == Crates ? 5 * each.Item.Tier : (int)(4_000 * Math.Pow(4, each.Item.Tier - 1)))
            .With("Convoy_Harvest_Seconds", each.Item.Tier switch { 1 => 720, 2 => 900, var tier => 3_300 - 300 * tier })
            .With("Asset_Name", $"{each.Item.Goods}_field")
            .With("Destroyed_Asset_Name", "field_empty"));
    }

    public static readonly (string Name, string Zone, Vector2 Place)[] Landmarks =
    [
        ("OldMill", "GREENFIELD", new(-6, -58)), ("Needle", "DARKWOOD", new(-14, 5)), ("StrandedShip", "RED_DUNES", new(33, -44)),
        ("GreatMine", "COPPER_HILLS", new(27, 10)), ("RadioMast", "GOLDEN_PLAIN", new(-22, 36)), ("Observatory", "FROST_CROWN", new(8, 78)),
    ];

    const int LandmarkSize = 2;

    public static object Monuments() => BaseTables.Table(Landmarks, landmark => landmark.Name, landmark => new Rows()
        .With("Asset_Name", $"monument_{landmark.Name.ToLowerInvariant()}")
        .With("Localization_Key", $"MONUMENT_{landmark.Name.ToUpperInvariant()}")
        .With("Width", LandmarkSize)
        .With("Height", LandmarkSize));

    public static object MonumentPlaces()
    {
        var places = new Rows();
        foreach (var landmark in Landmarks)
            places.Add(Name(Island.Current.FindFree(Island.TileOf(landmark.Place), LandmarkSize)), landmark.Name);
        return places;
    }

    public static string Name((int X, int Y) tile) => $"{tile.X}_{tile.Y}";
}
