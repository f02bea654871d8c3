namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>The player's troops, and those in training. A troop is known by its name, level and tier, joined by "_".</summary>
[Document]
public sealed partial record HiredTroops(
    // How many of each.
    [Key("troop_contracts")] IReadOnlyDictionary<string, int> Troops,
    // By the id of the building that trains them, one after another.
    [Key("troop_contract_queues")] IReadOnlyDictionary<string, IReadOnlyList<TroopInTraining>> Queues);

/// <summary>The same as it tells who never had any, for whom it is nothing, from who lost them.</summary>
[Document]
public sealed partial record EarlierTroops([Key("troop_contracts")] IReadOnlyDictionary<string, int>? Troops = null);

/// <summary>Times are milliseconds since 1970.</summary>
[Document]
public sealed partial record TroopInTraining(
    [Key("troop_name")] string TroopId,
    [Key("start_time")] long Start,
    [Key("end_time")] long End,
    [Key("duration")] long Duration,
    // What the player gave for it.
    [Key("paid")] IReadOnlyDictionary<string, long>? Paid = null)
{
    public bool IsOver(long now) => now >= End;
}

/// <summary>The troops that are offered for special operations; none before the first set.</summary>
[Document]
public sealed partial record SpecialOpsOffer([Key("special_ops")] SpecialOpsSet? Set = null);

[Document]
public sealed partial record SpecialOpsSet(
    // When there will be others, in milliseconds since 1970.
    [Key("next_roll_timestamp")] long NextRoll,
    // How often the player has paid for others since the last ones came by themselves.
    [Key("refresh_count")] int RefreshCount,
    [Key("troop_contracts")] IReadOnlyDictionary<string, TroopOnOffer> Troops);

[Document]
public sealed partial record TroopOnOffer([Key("stock")] int Stock, [Key("purchased")] int Purchased = 0);

/// <summary>The infantry of the home base, by its type.</summary>
[Document]
public sealed partial record Infantry(
    [Key("inventory_troops")] IReadOnlyDictionary<string, int> Troops,
    // Those of them that are needed elsewhere.
    [Key("locked_troops")] IReadOnlyDictionary<string, int> Locked,
    // By the id of the building, and by the place in it.
    [Key("inventory_training_slots")] IReadOnlyDictionary<string, IReadOnlyDictionary<string, InfantryInTraining>> Slots);

[Document]
public sealed partial record InfantryInTraining(
    [Key("type")] string Type, [Key("count")] int Count, [Key("training_state")] TimedState State);
