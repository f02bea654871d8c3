namespace Kelvarn.Base;

using Kelvarn.Documents;

/// <summary>Starts to build on an empty plot.</summary>
[Script("building_build")]
public sealed partial record BuildBuilding([Key("plot_id")] string PlotId) : IScript<string>;

/// <summary>Starts to raise a building by one level.</summary>
[Script("building_upgrade")]
public sealed partial record UpgradeBuilding([Key("building_instance_id")] string InstanceId) : IScript<string>;

/// <summary>Has a building whose upgrade is over take its new level.</summary>
[Script("building_upgrade_complete_action")]
public sealed partial record CompleteBuilding([Key("building_instance_id")] string InstanceId) : IScript<string>;

/// <summary>Has a building take its new level a little early, which costs nothing.</summary>
[Script("building_upgrade_instant_free")]
public sealed partial record FreeInstantCompleteBuilding([Key("building_instance_id")] string InstanceId) : IScript<string>;

/// <summary>Shortens the upgrade of a building with items from the inventory.</summary>
[Script("building_upgrade_speedup")]
public sealed partial record SpeedUpBuilding(
    [Key("inventory_item_key")] string ItemKey,
    [Key("building_instance_id")] string InstanceId,
    // How many of each item.
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    // Whether to pay for the items that the player lacks.
    [Key("buy")] bool Buy) : IScript<string>;

/// <summary>Takes what a building has produced. The answer is the amount.</summary>
[Script("building_resource_collect")]
public sealed partial record CollectResources([Key("building_instance_id")] string InstanceId) : IScript<long>;

/// <summary>Takes what several buildings have produced. The answer is the amount.</summary>
[Script("building_collect_all_resources")]
public sealed partial record CollectAllResources([Key("building_list")] IReadOnlyList<string> InstanceIds) : IScript<long>;

/// <summary>Gives up the silence that hides the player's base.</summary>
[Script("cancel_radio_silence")]
public sealed partial record CancelRadioSilence : IScript<string>;

/// <summary>Empties a truck that has come home: crates for some loads, a text for others.</summary>
[Script("collect_truck_resources")]
public sealed partial record CollectTruckResources([Key("convoy_id")] string InstanceId) : IScript<MsgPackValue>;

/// <summary>Throws away what a truck has brought.</summary>
[Script("discard_truck_resources")]
public sealed partial record DiscardTruckResources([Key("convoy_id")] string InstanceId) : IScript<string>;
