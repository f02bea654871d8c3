namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Has a building train a troop at its own level.</summary>
[Script("train_troop_contract")]
public sealed partial record TrainTroop(
    [Key("troop_tuning_key")] string TroopName,
    [Key("troop_tier")] int Tier,
    [Key("building_instance_id")] string BuildingId,
    // A lesson runs, in which nobody waits long.
    [Key("tutorial_active")] bool IsInTutorial) : IScript<string>;

/// <summary>Gives up a troop that waits to be trained.</summary>
[Script("cancel_troop_contract")]
public sealed partial record CancelTroop(
    // When its training is to begin, by which it is known.
    [Key("contract_initial_time")] long Start, [Key("building_instance_id")] string BuildingId) : IScript<string>;

/// <summary>Hires a troop that is offered for special operations.</summary>
[Script("troops_purchase_special_ops")]
public sealed partial record HireSpecialOps([Key("contract_id")] string TroopId) : IScript<string>;

/// <summary>Has other troops offered if it is time for them.</summary>
[Script("troops_reroll_special_ops")]
public sealed partial record ReRollSpecialOps : IScript<string>;

/// <summary>Pays for other troops to be offered.</summary>
[Script("troops_refresh_special_ops")]
public sealed partial record RefreshSpecialOps : IScript<string>;

/// <summary>Says who defends the home base.</summary>
[Script("select_player_base_defense")]
public sealed partial record SelectDefence(
    // The id of the hero in each place.
    [Key("defense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    // How many of which troop in each place.
    [Key("defense_troops")] IReadOnlyDictionary<string, IReadOnlyDictionary<string, int>> Troops) : IScript<string>;
