/*
 * Overwrites the player's base with lesson data, in the same dictionaries that the service's data
 * fills, so that readers of PlayerLod1 need not know about lessons. ApplyTutorialBuildings places
 * buildings and counts them through Count, ApplyTutorialBuildingState then changes upgrades that
 * are already queued, and TutorialCollectCurrency empties a generator. The next Update clears all
 * of it.
 */
namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;

// The base as lessons set it up. It lasts until the service tells of the real one.
public sealed partial class PlayerLod1
{
    /// <summary>During a lesson whatever a building has produced counts as 200.</summary>
    public long TutorialCollectCurrency(string instanceId)
    {
        // Returned even when the building has no generator; only a resource generator also has it
        // credited to the inventory.
        const long amount = 200;
        if (GetResourceGenerationData(instanceId) is { } generator)
        {
            // Starts production over from zero at the current server time.
            generator.UpdateResourceGeneration(0, Manager.ServerNowUtc);
            if (generator.Tuning.IsResourceGenerator)
            {
                PlayerSystem.Instance.PlayerInventory.CreditInventoryItem(
                    generator.Tuning.GetResourceGenerationType(), amount);
            }
        }
        return amount;
    }

    /// <param name="additive">Keeps what stands already.</param>
    public void ApplyTutorialBuildings(IEnumerable<TutorialBuildingData> buildings, bool additive)
    {
        (BattleSlotCapacity, TroopCapacity) = (0, 0);
        if (!additive)
        {
            playerBuildingsByInstance.Clear();
            playerBuildingsByPlot.Clear();
            playerGenerators.Clear();
            playerUpgrades.Clear();
            buildingLevels.Clear();
        }
        foreach (var building in buildings)
            Apply(building);
    }

    public void ApplyTutorialBuildingState(IEnumerable<TutorialState> states)
    {
        foreach (var wanted in states)
        {
            if (!playerBuildingsByPlot.TryGetValue(wanted.PlotId, out var building)
                || !playerUpgrades.TryGetValue(building.InstanceId, out var upgrade))
                continue;
            var old = upgrade.State;
            // Id, initial time and duration stay as they were. An InitialTime of 1000 with a
            // RemainingTime of 5000 gives 6000 as the fourth value.
            var state = new State<BuildingUpgradeState>(
                old.Id, wanted.IsUpgrading ? BuildingUpgradeState.Upgrading : BuildingUpgradeState.Available,
                old.InitialTime, old.InitialTime + wanted.RemainingTime, 0, old.Duration);
            // Building and queue entry must get the same state: IsUpgrading reads the building's,
            // IsBuildingReadyToComplete the queue's.
            building.UpdatePlayerBuilding(building.TuningBuildingLevel, state, isLevelZero: false);
            upgrade.UpdateBuildingUpgradeQueue(state);
        }
    }

    void Apply(TutorialBuildingData wanted)
    {
        if (DefinitionSystem.Instance.Lod1Definitions.GetTuningBuildingLevel(wanted.Key) is not { } level)
        {
            // An unknown key costs only this building; the loop goes on with the next.
            Log.Error($"[PlayerLod1] the tables know no {wanted.Key}");
            return;
        }
        if (wanted.Generated > 0)
            playerGenerators[wanted.Key] = new ResourceGeneration(wanted.Key, wanted.Generated, Manager.ServerNowUtc, level);
        var type = level.TuningBuildingKey;
        var state = new State<BuildingUpgradeState>(BuildingUpgradeState.Available);
        if (playerBuildingsByPlot.TryGetValue(wanted.PlotId, out var building))
        {
            building.UpdatePlayerBuilding(level, state, isLevelZero: false);
        }
        else
        {
            // The tuning key serves as instance id, and the building's type as plot type.
            building = new PlayerBuilding(wanted.Key, type, wanted.PlotId, type, state, level, isLevelZero: false);
            playerBuildingsByPlot.Add(wanted.PlotId, building);
            playerBuildingsByInstance[wanted.Key] = building;
        }
        Count(building);
    }
}
