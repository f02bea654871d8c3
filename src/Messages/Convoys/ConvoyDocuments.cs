namespace Kelvarn.Convoys;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>What the player has on its way, by area and id.</summary>
[Document]
public sealed partial record Journeys(
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyDictionary<string, Journey>> Areas);

/// <summary>What others may know of a player's journeys, by area and id.</summary>
[Document]
public sealed partial record SeenJourneys([OtherKeys] IReadOnlyDictionary<string, JourneysInArea>? Areas);

[Document]
public sealed partial record JourneysInArea([OtherKeys] IReadOnlyDictionary<string, Journey>? All);

/// <summary>Somebody or something on its way over the map, phase by phase.</summary>
[Document]
public sealed partial record Journey(
    // "resource_gather", "battle_return", "bailed_out", "battle_attack" or "war_depot_return".
    [Key("type")] string Type,
    // The player at either end.
    [Key("source_key")] long SourceKey,
    [Key("target_key")] long TargetKey,
    [Key("source_x")] int SourceX,
    [Key("source_y")] int SourceY,
    [Key("target_x")] int TargetX,
    [Key("target_y")] int TargetY,
    [Key("states")] IReadOnlyList<TimedState> States,
    [Key("data")] MsgPackValue? Cargo = null);
