namespace Kelvarn.Mobilizations;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>Trucks of the older kind that the player sent out, by their ids.</summary>
[Document]
public sealed partial record GatherMobilizations(
    [Key("resource_gather_mobilizations")] IReadOnlyDictionary<string, SentMobilization> All);

[Document]
public sealed partial record SentMobilization(
    [Key("id")] string Id,
    [Key("target_tile_tuning")] string Field,
    [Key("capacity")] int Capacity,
    [Key("rate")] float Rate,
    [Key("max_gather_time")] int MaxGatherTime,
    [Key("origin_x")] int OriginX,
    [Key("origin_y")] int OriginY,
    [Key("owner")] long Owner,
    [Key("target_x")] int TargetX,
    [Key("target_y")] int TargetY,
    [Key("states")] IReadOnlyList<TimedState> States);
