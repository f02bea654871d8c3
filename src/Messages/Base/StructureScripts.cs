namespace Kelvarn.Base;

using Kelvarn.Documents;

// The base as older clients play it, with tanks and platoons inside its buildings.

[Script("lod1_structure_build")]
public sealed partial record BuildStructure(
    [Key("building_type")] string BuildingType, [Key("location_key")] string LocationKey) : IScript<string>;

[Script("lod1_structure_upgrade")]
public sealed partial record UpgradeStructure([Key("id")] string InstanceId) : IScript<string>;

[Script("lod1_structure_instant_upgrade")]
public sealed partial record InstantUpgradeStructure([Key("id")] string InstanceId) : IScript<string>;

[Script("lod1_structure_complete_upgrade")]
public sealed partial record StructureCompleteUpgrade([Key("id")] string BuildingKey) : IScript<string>;

[Script("lod1_structure_cancel_upgrade")]
public sealed partial record CancelUpgradeStructure([Key("id")] string InstanceId) : IScript<string>;

[Script("lod1_structure_collect")]
public sealed partial record CollectCurrency([Key("id")] string InstanceId) : IScript<string>;

[Script("lod1_structure_set_tank")]
public sealed partial record FortifyStructure(
    [Key("building_id")] string BuildingId, [Key("tank_id")] string TankId) : IScript<string>;

[Script("lod1_structure_remove_tank")]
public sealed partial record RemoveStructureFortification([Key("building_id")] string BuildingId) : IScript<string>;

[Script("lod1_structure_set_platoon")]
public sealed partial record FortifyBunker(
    [Key("platoon_id")] string PlatoonId, [Key("building_id")] string BunkerId) : IScript<string>;

[Script("lod1_structure_remove_platoon")]
public sealed partial record RemovePlatoonFromBunker(
    [Key("platoon_id")] string PlatoonId, [Key("building_id")] string BunkerId) : IScript<string>;
