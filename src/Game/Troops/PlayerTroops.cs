namespace Kelvarn.Player;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;

public enum TroopTrainingState
{
    Training,
}

/// <summary>Infantry of one type.</summary>
public sealed record PlayerTroop(string Type, int Count, int Level)
{
    /// <summary>The key of the type and level among the units.</summary>
    public string NameInternal => $"{Type}_{Level}";
}

/// <summary>A place in a building where infantry is trained.</summary>
public sealed record PlayerTrainingSlot(
    string BuildingId, string SlotKey, string TroopType, int TroopCount, int TroopLevel, State<TroopTrainingState> State)
{
    public string SlotId => $"{BuildingId}_{SlotKey}";
}

/// <summary>A building that trains infantry, with the places where that goes on.</summary>
public sealed record PlayerTrainingBuilding(string BuildingId)
{
    public Dictionary<string, PlayerTrainingSlot> TrainingSlots { get; } = [];

    public bool IsTraining() => TrainingSlots.Values.Any(slot => !slot.State.IsExpired());
}

/// <summary>The infantry of the home base: a stock of its own beside the troops that the player hires.</summary>
public sealed class PlayerTroops
{
    const long TutorialDuration = 5000;

    readonly Dictionary<string, PlayerTroop> troops = [];
    readonly Dictionary<string, PlayerTrainingBuilding> trainingBuildings = [];
    readonly Dictionary<string, PlayerTrainingSlot> trainingSlots = [];
    readonly Dictionary<string, int> troopLevels = [];
    readonly Dictionary<string, int> troopTrainingCount = [];
    readonly List<Tickable> tickables = [];

    /// <summary>All that the player has, by type, also those that are needed elsewhere.</summary>
    public IReadOnlyDictionary<string, PlayerTroop> Troops => troops;

    /// <summary>Those that are free.</summary>
    public IReadOnlyDictionary<string, PlayerTroop> AvailableTroops { get; private set; } = new Dictionary<string, PlayerTroop>();

    /// <summary>With the places where something goes on.</summary>
    public IReadOnlyDictionary<string, PlayerTrainingBuilding> TrainingBuildings => trainingBuildings;

    /// <summary>Every place, also those whose time is over.</summary>
    public IReadOnlyDictionary<string, PlayerTrainingSlot> TrainingSlots => trainingSlots;

    /// <summary>The level that each type has reached by the player's buildings.</summary>
    public IReadOnlyDictionary<string, int> TroopLevels => troopLevels;

    public IReadOnlyDictionary<string, int> LockedTroops { get; private set; } = new Dictionary<string, int>();

    /// <summary>How many of each type are being trained.</summary>
    public IReadOnlyDictionary<string, int> TroopTrainingCount => troopTrainingCount;

    public int TotalTroopCount { get; private set; }

    public int TotalLockedTroopCount => LockedTroops.Values.Sum();

    public int TotalTrainingCount { get; private set; }

    public int TotalAvailableTroopCount => Math.Max(TotalTroopCount - TotalLockedTroopCount, 0);

    public void UpdateTroops()
    {
        (TotalTroopCount, TotalTrainingCount) = (0, 0);
        troops.Clear();
        trainingBuildings.Clear();
        trainingSlots.Clear();
        troopTrainingCount.Clear();
        tickables.Clear();
        FindLevels();
        var infantry = Manager.LocalPlayer.Read<Infantry>();
        LockedTroops = infantry.Locked;
        foreach (var (type, count) in infantry.Troops)
        {
            Own(type, count);
            TotalTroopCount += count;
        }
        foreach (var (building, slots) in infantry.Slots)
        {
            trainingBuildings.Add(building, new PlayerTrainingBuilding(building));
            foreach (var (key, slot) in slots)
                Add(building, key, slot);
        }
        AvailableTroops = troops.ToDictionary(
            troop => troop.Key,
            troop => troop.Value with { Count = Math.Max(troop.Value.Count - LockedTroops.GetValueOrDefault(troop.Key), 0) });
    }

    public IReadOnlyList<Tickable> GetTickableStates() => tickables;

    /// <summary>A lesson has a building train some. The answer is what that costs.</summary>
    public List<InventoryItem> TutorialTrainingTroops(string buildingId, string troopType, int troopCount)
    {
        if (!trainingBuildings.TryGetValue(buildingId, out var building))
            trainingBuildings.Add(buildingId, building = new PlayerTrainingBuilding(buildingId));
        var (level, now) = (LevelOf(troopType), Manager.ServerNowUtc);
        var key = building.TrainingSlots.Count.ToString(CultureInfo.InvariantCulture);
        var timer = State<TroopTrainingState>.Create(
            Guid.NewGuid().ToString(), TroopTrainingState.Training, now, now + TutorialDuration, 0, TutorialDuration);
        building.TrainingSlots[key] = new PlayerTrainingSlot(buildingId, key, troopType, troopCount, level, timer);
        troopTrainingCount[troopType] = troopTrainingCount.GetValueOrDefault(troopType) + troopCount;
        return DefinitionSystem.Instance.GetUnitDefinition($"{troopType}_{level}")?.GetTrainingCost(troopCount) ?? [];
    }

    /// <summary>A lesson ends what a place trains.</summary>
    public void TutorialApplyTroopTrainingSpeedup(string buildingId, string slotKey)
    {
        if (!trainingBuildings.TryGetValue(buildingId, out var building))
            return;
        if (building.TrainingSlots.Remove(slotKey, out var slot))
        {
            var training = troopTrainingCount.GetValueOrDefault(slot.TroopType) - slot.TroopCount;
            troopTrainingCount[slot.TroopType] = Math.Max(training, 0);
            Own(slot.TroopType, slot.TroopCount);
        }
        if (building.TrainingSlots.Count == 0)
            trainingBuildings.Remove(buildingId);
    }

    /// <summary>The highest level of each type whose building the player has, whatever the order of the table.</summary>
    void FindLevels()
    {
        troopLevels.Clear();
        var home = PlayerSystem.Instance.PlayerHomebase;
        foreach (var unit in DefinitionSystem.Instance.GetUnitDefinitions().Values)
        {
            var isReached = home.GetBuildingMaxLevel(unit.BuildingRequiredType) >= unit.BuildingRequiredLevel;
            troopLevels[unit.Type] = Math.Max(LevelOf(unit.Type), isReached ? unit.Level : 1);
        }
    }

    /// <summary>What a place has trained is the player's, though the service hasn't handed it over.</summary>
    void Add(string building, string key, InfantryInTraining trained)
    {
        var state = State<TroopTrainingState>.Decode(trained.State);
        var slot = new PlayerTrainingSlot(building, key, trained.Type, trained.Count, LevelOf(trained.Type), state);
        trainingSlots[slot.SlotId] = slot;
        if (state.IsExpired())
        {
            Own(slot.TroopType, slot.TroopCount);
            TotalTroopCount += slot.TroopCount;
            return;
        }
        trainingBuildings[building].TrainingSlots[key] = slot;
        tickables.Add(new Tickable("inventory_training_slots", state));
        troopTrainingCount[slot.TroopType] = troopTrainingCount.GetValueOrDefault(slot.TroopType) + slot.TroopCount;
        TotalTrainingCount += slot.TroopCount;
    }

    void Own(string type, int count) =>
        troops[type] = new PlayerTroop(type, (troops.GetValueOrDefault(type)?.Count ?? 0) + count, LevelOf(type));

    int LevelOf(string type) => troopLevels.GetValueOrDefault(type, 1);
}
