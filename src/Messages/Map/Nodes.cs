namespace Kelvarn.Map;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>What everything on the map that is no player's base begins with.</summary>
[Document]
public sealed partial record NodeOnMap([Key("node_type")] string? Kind = null)
{
    public const string Resource = "resource";
    public const string Campaign = "pve_campaign";
    public const string Camp = "pve_generic";
    public const string Monument = "monument";
    public const string ControlTile = "control_tile";
    public const string WarFactory = "war_factory";
    public const string WarDepot = "war_depot";
}

/// <summary>A field from which trucks bring goods. Times are milliseconds, moments since 1970.</summary>
[Document]
public sealed partial record ResourceOnMap(
    [Key("node_type")] string Kind,
    [Key("tuning_id")] string TuningId,
    [Key("name")] string Name,
    [Key("tier")] int Tier,
    // What it held when nobody had come yet.
    [Key("resource_qty")] int Amount,
    [Key("tile_gather_time")] int GatherTime,
    [Key("last_update")] long LastUpdate,
    // 0 for never.
    [Key("expiration_ts")] long Expiration,
    [Key("timeline")] IReadOnlyList<GatheringOnMap> Timeline,
    // By the kind of journey, the keys of those who come and go.
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyList<string>> Convoys);

/// <summary>A truck's share of a field.</summary>
[Document]
public sealed partial record GatheringOnMap(
    [Key("convoy_id")] string ConvoyId,
    [Key("allocated")] int Amount,
    [Key("initial")] long Begin,
    [Key("final")] long End,
    // For each millisecond.
    [Key("rate")] float Rate);

/// <summary>A camp of the computer.</summary>
[Document]
public sealed partial record CampOnMap(
    [Key("node_type")] string Kind,
    [Key("tuning_id")] string TuningId,
    [Key("defense_slots")] IReadOnlyDictionary<string, CampSlot> Defence,
    // How often each player attacked it, by his key.
    [Key("attackers")] IReadOnlyDictionary<string, int> Attackers,
    // What the next victories bring.
    [Key("pre_rolled_crates")] IReadOnlyList<Crate> Crates,
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyList<string>> Convoys);

/// <summary>Which of its lists' entries stands in a place of a camp; -1 for none.</summary>
[Document]
public sealed partial record CampSlot(
    [Key("type")] int Type = -1,
    [Key("lvl")] int Level = -1,
    [Key("count")] int Count = -1,
    [Key("tier")] int Tier = -1,
    [Key("collection")] int Collection = -1);

/// <summary>A place where missions of a campaign are played.</summary>
[Document]
public sealed partial record CampaignOnMap(
    [Key("node_type")] string Kind,
    [Key("mission_tuning_keys")] IReadOnlyList<string> Missions,
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyList<string>> Convoys);

[Document]
public sealed partial record MonumentOnMap([Key("node_type")] string Kind, [Key("tuning_id")] string TuningId);

/// <summary>A war depot. How it stands there is asked for by the id of its group.</summary>
[Document]
public sealed partial record WarDepotOnMap(
    [Key("node_type")] string Kind,
    [Key("tuning_id")] string TuningId,
    [Key("group_id")] string GroupId,
    // By the kind of journey, the keys of those who come and go.
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyList<string>> Convoys);
