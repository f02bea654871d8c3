namespace Kelvarn.Definitions;

using System.Globalization;
using System.Text.RegularExpressions;
using Kelvarn.MapTypes;

/// <summary>Zones of the map that have a name, a level and rules in common.</summary>
public sealed class MapZoneGroupDefinition(Row row)
{
    // What a zone can forbid.
    public const string GUILD_JOIN = "GuildJoin";
    public const string GUILD_CREATE = "GuildCreate";
    public const string WAR_DEPOT = "WarDepot";
    public const string PVP = "PVP";
    public const string RELOCATE = "Relocate";
    public const string PVE_GENERIC = "PVEGeneric";
    public const string PVE_CAMPAIGN = "PVECampaign";
    public const string RESOURCE_GATHERING = "ResourceGathering";

    /// <summary>A filter of this type names what is allowed, any other what is forbidden.</summary>
    const int Allows = 0;

    public string Key { get; } = row.Key;
    public int MoveFilterType { get; } = FilterType(row, "move_filter_type");
    public int ActionFilterType { get; } = FilterType(row, "action_filter_type");

    /// <summary>The groups to which a base may or may not move from here.</summary>
    public IReadOnlyList<string> MoveFilter { get; } = row.Links("move_filter", "map_0_zones");

    public IReadOnlyList<string> ActionFilter { get; } = row.Texts("action_filter");
    public string ZoneLocalizationKey { get; } = row.Text("zone_group_localization_key");
    public string CampaignsAvailableLocalizationKey { get; } = row.Text("campaigns_available_localization_key");
    public int MinPlayerLevel { get; } = row.Int("min_player_level");
    public int MaxPlayerLevel { get; } = row.Int("max_player_level");

    /// <summary>Where its name stands on the overview.</summary>
    public Coord LOD3CenterTile { get; } = TileName.Split(row["lod3_center_tile"].Value.ToString()) is var (x, y)
        ? new Coord(LevelKey.Number(x), LevelKey.Number(y))
        : throw new InvalidDataException($"'{row.Key}' has no centre.");

    /// <summary>Its zones by their keys.</summary>
    public IReadOnlyDictionary<string, string> Zones { get; } =
        row.Find("zones").EntriesOrNone.ToDictionary(zone => zone.Key, zone => zone.Value.ToString());

    /// <summary>Whether a base may move from here to another group.</summary>
    public bool CanMoveTo(MapZoneGroupDefinition to) => MoveFilter.Contains(to.Key) == (MoveFilterType == Allows);

    /// <param name="action">One of the names above.</param>
    public bool CanPerform(string action) => ActionFilter.Contains(action) == (ActionFilterType == Allows);

    static int FilterType(Row row, string field) => row.Has(field) ? row.Int(field) : 1;
}

public sealed partial class MapZoneTable() : Table<MapZoneGroupDefinition>("map_0_zones", "GetMapZoneGroupByKey", row => new(row))
{
    /// <summary>The group of each zone.</summary>
    public TableIndex<string, MapZoneGroupDefinition> ByZone { get; } = new("GetMapZoneGroupByZoneKey");

    /// <summary>The group that a category of objectives is about; none for other categories.</summary>
    public MapZoneGroupDefinition? GetFromCategory(ObjectiveCategoryDefinition? category) =>
        category is not null && MasteryCategory().Match(category.Name) is { Success: true } mastery
            ? Get(mastery.Groups["zoneName"].Value)
            : null;

    protected override void Add(string key, MapZoneGroupDefinition group)
    {
        base.Add(key, group);
        foreach (var zone in group.Zones.Keys)
        {
            if (ByZone.Find(zone) is not null)
                throw new InvalidDataException($"'{zone}' belongs to two groups.");
            ByZone.Set(zone, group);
        }
    }

    [GeneratedRegex("(?<zoneName>zone_group_[0-9]+)_mastery", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex MasteryCategory();
}

/// <summary>Keys that name a tile, like 12_40.</summary>
static class TileName
{
    /// <summary>What stands before and after the first underscore; nothing without one.</summary>
    public static (string X, string Y)? Split(string key) => key.Split('_') is [var x, var y, ..] ? (x, y) : null;

    /// <exception cref="FormatException">The key names no tile.</exception>
    public static Coord Parse(string key) => Split(key) is var (x, y)
        ? new Coord(int.Parse(x, CultureInfo.InvariantCulture), int.Parse(y, CultureInfo.InvariantCulture))
        : throw new FormatException($"'{key}' names no tile.");

    /// <summary>The same for tables that have rows without a tile: those lie at the corner of the map.</summary>
    public static Coord ParseOrCorner(string key) =>
        key.Split('_') is [var x, var y] ? new Coord(LevelKey.Number(x), LevelKey.Number(y)) : default;
}
