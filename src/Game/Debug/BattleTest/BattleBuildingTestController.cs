namespace Kelvarn.Battle;

using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Weapons;
using Kelvarn.Buildings;
using Kelvarn.Systems;
using static Kelvarn.Buildings.BuildingPlacementValidator;

/// <summary>Lays a test field out anew: with the buildings that have room on it, or with none.</summary>
public sealed class BattleBuildingTestController : BattleBuildingInteractionController
{
    readonly BaseLayout baseLayout = new(Math.Max(BattleController.MapWidth, BattleController.MapLength), 0);
    readonly Dictionary<AIGuid, int> buildingLayers = [];

    public required bool LeavesOut { get; init; }

    /// <summary>Told what can't stand where the field has a place for it.</summary>
    public required Action<string> Reject { get; init; }

    public override IReadOnlyList<SpawnBuilding> LoadDefenderBuildings(
        BattleType battleType, IReadOnlyDictionary<string, BattleBuilding> buildings)
    {
        var spawned = base.LoadDefenderBuildings(
            battleType, buildings.Where(each => !LeavesOut && HasRoom(each.Key, each.Value)).ToDictionary());
        foreach (var building in spawned)
            buildingLayers.Add(building.Id, building.Layer);
        return spawned;
    }

    /// <summary>The lane in which a building stands, from 1; 0 when there is none of this id.</summary>
    public int GetBuildingLayer(AIGuid instanceId) => buildingLayers.GetValueOrDefault(instanceId);

    /// <summary>Troops can be dropped one waypoint farther on where a building no longer stands in their way.</summary>
    public void UnlockWaypoints(AIGuid buildingId) =>
        LaneSystem.Existing?.GetLaneByLayer(GetBuildingLayer(buildingId))?.UnlockWaypoints(1);

    public override void DestroyBuilding(AIGuid id)
    {
        base.DestroyBuilding(id);
        UnlockWaypoints(id);
    }

    public override void AttachTurret(AIGuid id, IReadOnlyTurret turret) => baseLayout.AttachTurret(id, turret);

    bool HasRoom(string slot, BattleBuilding building)
    {
        var (strength, corner) = (building.TuningBattleBuilding, building.Position);
        var fault = baseLayout.BaseValidator.Add(
            slot, new(new(strength.Width, strength.Length), new((int)MathF.Round(corner.X), (int)MathF.Round(corner.Z))));
        // Whoever defends puts his buildings closer together than a base has them.
        if (fault is Error.None or Error.PositionBlocked)
            return true;
        Reject($"{strength.BuildingKey} can't stand at {slot}: {fault}");
        return false;
    }
}
