namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Another commander leads the player's troops.</summary>
[Script("commander_switch_active_commander")]
public sealed partial record SwitchCommander([Key("commander_id")] string CommanderId) : IScript<string>;

/// <summary>The commander puts something on.</summary>
[Script("commander_item_equip")]
public sealed partial record EquipCommander([Key("item_key")] string ItemKey, [Key("set_id")] string SetId) : IScript<string>;

/// <summary>The commander takes something off.</summary>
[Script("commander_item_remove")]
public sealed partial record UnequipCommander(
    [Key("item_instance_id")] string InstanceId, [Key("set_id")] string SetId) : IScript<string>;

/// <summary>The commander changes into another set of equipment.</summary>
[Script("commander_update_active_set")]
public sealed partial record ChangeCommanderSet([Key("set_id")] string SetId) : IScript<string>;
