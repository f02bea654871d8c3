namespace Kelvarn.Player;

using Kelvarn.Documents;

// The army as older clients play it, with infantry, platoons and tanks.

[Script("troop_training_start")]
public sealed partial record StartTroopTraining(
    [Key("troop_type")] string TroopType, [Key("troop_count")] int Count, [Key("building_id")] string BuildingId) : IScript<string>;

[Script("platoon_training_start")]
public sealed partial record StartPlatoonTraining(
    [Key("unit_name")] string UnitName, [Key("building_id")] string BuildingId) : IScript<string>;

[Script("platoon_training_cancel")]
public sealed partial record CancelPlatoonTraining([Key("platoon_id")] string PlatoonId) : IScript<string>;

[Script("platoon_instant_training")]
public sealed partial record InstantPlatoonTraining([Key("building_id")] string BuildingId) : IScript<string>;

[Script("speedup_platoon_training")]
public sealed partial record SpeedUpPlatoonTraining(
    [Key("building_id")] string BuildingId, [Key("item_key")] string ItemKey) : IScript<string>;

[Script("platoon_dismiss")]
public sealed partial record DismissPlatoon([Key("platoon_id")] string PlatoonId) : IScript<string>;

[Script("tank_purchase")]
public sealed partial record PurchaseTank([Key("tank_tuning_key")] string TankName) : IScript<string>;

[Script("tank_upgrade")]
public sealed partial record UpgradeTank([Key("tank_id")] string InstanceId) : IScript<string>;

[Script("tank_damage")]
public sealed partial record DamageTank([Key("tank_id")] string InstanceId, [Key("health")] int Health) : IScript<string>;

[Script("tank_repair")]
public sealed partial record RepairTank([Key("tank_id")] string InstanceId) : IScript<string>;

[Script("tank_repair_instant")]
public sealed partial record InstantRepairTank([Key("tank_id")] string InstanceId) : IScript<string>;

[Script("tank_repair_cancel")]
public sealed partial record CancelRepairTank([Key("tank_id")] string InstanceId) : IScript<string>;

[Script("finish_repair")]
public sealed partial record FinishRepairTank([Key("tank_id")] string InstanceId) : IScript<string>;

[Script("tank_salvage")]
public sealed partial record SalvageTank([Key("tank_id")] string InstanceId) : IScript<string>;
