namespace Kelvarn.Convoys;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>Takes in a squad that is back, with what it brings.</summary>
[Script("convoy_claim")]
public sealed partial record ClaimConvoy([Key("area_id")] string AreaId, [Key("convoy_id")] string ConvoyId)
    : IScript<IReadOnlyList<Crate>>;

/// <summary>Takes in all squads that are back.</summary>
[Script("convoy_claim_all")]
public sealed partial record ClaimAllConvoys : IScript<IReadOnlyList<Crate>>;

/// <summary>Has a squad arrive at once, for gold.</summary>
[Script("convoy_complete_instant")]
public sealed partial record InstantClaimConvoy([Key("area_id")] string AreaId, [Key("convoy_id")] string ConvoyId) : IScript<string>;

[Script("convoy_speedup")]
public sealed partial record SpeedUpConvoy(
    [Key("area_id")] string AreaId,
    [Key("convoy_id")] string ConvoyId,
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    [Key("buy")] bool Buy) : IScript<string>;

/// <summary>Sends a truck to a field.</summary>
[Script("lod2_send_mobilization")]
public sealed partial record SendMobilization([Key("target")] Tile Target) : IScript<string>;

/// <summary>Takes in a truck that is back, by the id of its journey.</summary>
[Script("lod2_receive_mobilization")]
public sealed partial record ReceiveMobilization([Key("mobilization_id")] string MobilizationId) : IScript<string>;

/// <summary>Has the truck that is on its way to a field turn round.</summary>
[Script("lod2_cancel_mobilization")]
public sealed partial record CancelMobilization([Key("target_x")] int X, [Key("target_y")] int Y) : IScript<string>;

[Script("lod2_speedup_mobilization")]
public sealed partial record SpeedUpMobilization(
    [Key("target_x")] int X,
    [Key("target_y")] int Y,
    [Key("mob_id")] string MobilizationId,
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    [Key("buy")] bool Buy) : IScript<string>;

/// <summary>Asks for the mail that tells what a squad has won at a war depot.</summary>
[Script("request_war_depor_mining_report")]
public sealed partial record RequestWarDepotMiningReport([Key("area_id")] string AreaId, [Key("convoy_id")] string ConvoyId)
    : IScript<string>;
