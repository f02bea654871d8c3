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
        string instanceId, string slotKey, int layer, string buildingKey, Vector3 position) =>
        StringUtility.TrySplitKey(buildingKey, out var name, out var level)
        && DefinitionSystem.Instance.Tables.Lod1.FindBattleBuilding(name, level) is { } found
            ? new BattleBuilding(instanceId, slotKey, layer, position, found.Building, found.Level, found.Strength)
            : null;
}
