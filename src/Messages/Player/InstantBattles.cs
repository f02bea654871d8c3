namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Whom the player sends into a battle that nobody watches: the service decides it at once.</summary>
/// <param name="Heroes">Their ids by their places.</param>
[Document]
public sealed partial record InstantOffence(
    [Key("area_id")] string AreaId,
    [Key("area_type")] string AreaType,
    [Key("entity_pos_x")] int X,
    [Key("entity_pos_y")] int Y,
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, SentPlatoon> Platoons);

/// <param name="Troop">With its level and tier: "Rifleman_3_1".</param>
[Document]
public sealed partial record SentPlatoon([Key("name_internal")] string Troop, [Key("count")] int Count);

[Script("instant_battle_pve_campaign")]
public sealed partial record SettleMissionAtOnce(
    [SameMap] InstantOffence Offence, [Key("entity_key")] long EntityKey, [Key("campaign_key")] string Mission) : IScript<SettledBattle>;

[Script("instant_battle_pve_generic")]
public sealed partial record SettleCampAtOnce(
    [SameMap] InstantOffence Offence, [Key("entity_key")] long EntityKey, [Key("pve_key")] string Camp) : IScript<SettledBattle>;

[Script("instant_battle_pvp_generic")]
public sealed partial record SettleBaseAtOnce(
    [SameMap] InstantOffence Offence, [Key("player_key")] long PlayerKey) : IScript<SettledBattle>;
