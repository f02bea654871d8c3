namespace Kelvarn.Base;

using Kelvarn.Documents;

/// <summary>Starts to raise a building by one level.</summary>
[Script("building_upgrade")]
public sealed partial record UpgradeBuilding([Key("building_instance_id")] string InstanceId) : IScript<string>;

/// <summary>Has a building whose upgrade is over take its new level.</summary>
[Script("building_upgrade_complete_action")]
public sealed partial record CompleteBuilding([Key("building_instance_id")] string InstanceId) : IScript<string>;

/// <summary>Shortens the upgrade of a building with items from the inventory.</summary>
[Script("building_upgrade_speedup")]
public sealed partial record SpeedUpBuilding(
    [Key("inventory_item_key")] string ItemKey,
    [Key("building_instance_id")] string InstanceId,
    // How many of each item.
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    // Whether to pay for the items that the player lacks.
    [Key("buy")] bool Buy) : IScript<string>;

/// <summary>Takes what several buildings have produced. The answer is the amount.</summary>
[Script("building_collect_all_resources")]
public sealed partial record CollectAllResources([Key("building_list")] IReadOnlyList<string> InstanceIds) : IScript<long>;
