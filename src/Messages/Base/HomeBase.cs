namespace Kelvarn.Base;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>The player's base. All its maps are by the id of the building.</summary>
[Document]
public sealed partial record HomeBase(
    [Key("buildings")] IReadOnlyDictionary<string, Building> Buildings,
    [Key("upgrade_queue")] IReadOnlyDictionary<string, BuildingUpgrade> Upgrades,
    [Key("resource_generation_2")] IReadOnlyDictionary<string, Generator> Generators);

[Document]
public sealed partial record Building(
    [Key("instance_id")] string InstanceId,
    [Key("type")] string Type,
    // 0 before it is built.
    [Key("level")] int Level,
    [Key("plot_id")] string PlotId);

[Document]
public sealed partial record BuildingUpgrade([Key("state")] TimedState State);

/// <summary>What a building has produced and nobody collected, at a moment from which more counts.</summary>
[Document]
public sealed partial record Generator([Key("generated")] int Generated, [Key("timestamp")] long Timestamp);

/// <summary>The trucks that bring the player what they gather on the map.</summary>
[Document]
public sealed partial record TruckPool([Key("inventoryConvoys")] IReadOnlyDictionary<string, ResourceTruck> Trucks);

[Document]
public sealed partial record ResourceTruck(
    [Key("id")] string InstanceId,
    // Where it is on its way to; empty while it stands at home.
    [Key("mobilization_id")] string MobilizationId);
