namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>A building that stands in a battle.</summary>
/// <param name="SlotKey">Its place in the arena.</param>
/// <param name="Position">The corner of its ground.</param>
/// <param name="TuningBattleBuilding">The same row at all levels.</param>
public sealed record BattleBuilding(
    string InstanceId,
    string SlotKey,
    int Layer,
    Vector3 Position,
    TuningBuilding TuningBuilding,
    TuningBuildingLevel TuningBuildingLevel,
    TuningBattleBuilding TuningBattleBuilding)
{
    /// <param name="buildingKey">The building's name and level; nothing for one that the tables don't know.</param>
    public static BattleBuilding? CreateBattleBuilding(
        string instanceId, string slotKey, int layer, string buildingKey, Vector3 position)
    {
        var tables = DefinitionSystem.Instance.Tables.Lod1;
        return StringUtility.TrySplitKey(buildingKey, out var name, out _)
            && tables.TuningBuildings.GetValueOrDefault(name) is { } building
            && tables.TuningBuildingLevels.GetValueOrDefault(buildingKey) is { } level
            && tables.TuningBattleBuildings.GetValueOrDefault($"{name}_1") is { } battleBuilding
            ? new BattleBuilding(instanceId, slotKey, layer, position, building, level, battleBuilding)
            : null;
    }
}
