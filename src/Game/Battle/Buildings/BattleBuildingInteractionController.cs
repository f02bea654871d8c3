namespace Kelvarn.Battle;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>The defender's buildings on the field.</summary>
public class BattleBuildingInteractionController : Component
{
    readonly Dictionary<AIGuid, BattleBuilding> battleBuildings = [];
    readonly Dictionary<AIGuid, BattleBuildingController> buildingControllers = [];

    readonly List<Vector3> standing = [];

    public required BattleInstance Battle { get; init; }

    /// <summary>Where those stand that aren't destroyed.</summary>
    public IReadOnlyList<Vector3> Standing => standing;

    /// <summary>What the battle has to know of them.</summary>
    public virtual IReadOnlyList<SpawnBuilding> LoadDefenderBuildings(
        BattleType battleType, IReadOnlyDictionary<string, BattleBuilding> buildings)
    {
        List<SpawnBuilding> spawned = [];
        foreach (var building in buildings.Values)
        {
            var id = Battle.NextId();
            battleBuildings.Add(id, building);
            spawned.Add(Fortifications.Raise(
                id, building.Position, building.Layer, building.TuningBuilding, building.TuningBattleBuilding));
        }
        return spawned;
    }

    /// <summary>Where a building stands; nowhere when it has fallen.</summary>
    public Vector3? FindPlace(AIGuid id) => buildingControllers.GetValueOrDefault(id)?.Object.Position;

    public void SpawnBuilding(AIGuid id)
    {
        if (!battleBuildings.TryGetValue(id, out var building))
            return;
        var view = new BattleBuildingController(building);
        buildingControllers.Add(id, view);
        standing.Add(view.Object.LocalPosition);
        AddChildren(view);
    }

    /// <summary>A building has a weapon. Its model has none that would turn with it.</summary>
    public virtual void AttachTurret(AIGuid id, IReadOnlyTurret turret) { }

    public void BuildingDamaged(AIGuid id, float healthPct)
    {
        if (buildingControllers.TryGetValue(id, out var view))
            view.UpdateDamageState(healthPct);
    }

    public virtual void DestroyBuilding(AIGuid id)
    {
        if (buildingControllers.Remove(id, out var view))
        {
            view.UpdateDamageState(0);
            standing.Remove(view.Object.LocalPosition);
        }
        // The way into the base is open, and the player's aircraft pass over it.
        if (battleBuildings.Remove(id, out var building) && building.TuningBuilding.IsGate)
            AudioSystem.Existing?.PlaySFX("Battle_Airplane_Flyby_End");
    }
}
