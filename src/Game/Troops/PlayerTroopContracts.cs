namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>The troops that the player has, and those that his buildings train.</summary>
public sealed class PlayerTroopContracts
{
    readonly OrderedDictionary<string, TroopContract> troopContracts = [];
    readonly Dictionary<string, TroopContractQueue> troopContractQueues = [];

    /// <summary>How many the service says there are: those that have just become ready aren't among them yet.</summary>
    public int TotalTroopCount { get; private set; }

    /// <summary>By their keys.</summary>
    public IReadOnlyDictionary<string, TroopContract> TroopContracts => troopContracts;

    /// <summary>By the id of the building that trains them.</summary>
    public IReadOnlyDictionary<string, TroopContractQueue> TroopContractQueues => troopContractQueues;

    /// <summary>All that need room: the player's troops and those in training.</summary>
    public int ArmySize =>
        troopContracts.Values.Sum(troop => troop.Count)
        + troopContractQueues.Values.Sum(queue => queue.Contracts.Values.Sum(troop => troop.Count));

    public IEnumerable<Activity> Activities => troopContractQueues
        .Where(queue => queue.Value.QueuedContracts.Count > 0)
        .Select(queue => Describe(queue.Key, queue.Value));

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public void UpdateTroops()
    {
        (TotalTroopCount, var hired) = (0, Manager.LocalPlayer.Read<HiredTroops>());
        troopContracts.Clear();
        troopContractQueues.Clear();
        foreach (var (key, count) in hired.Troops)
        {
            troopContracts[key] = new TroopContract(key, count);
            TotalTroopCount += count;
        }
        foreach (var (building, trained) in hired.Queues)
            troopContractQueues[building] = Decode(trained);
    }

    public IReadOnlyList<Tickable> GetTickableStates() =>
    [
        .. troopContractQueues.Values
            .SelectMany(queue => queue.QueuedContracts)
            .Select(contract => new Tickable("training", contract)),
    ];

    /// <summary>Whether a building has troops in training.</summary>
    public bool IsTraining(string buildingId) =>
        troopContractQueues.TryGetValue(buildingId, out var queue)
        && queue.QueuedContracts.Any(contract => !contract.IsExpired());

    /// <summary>The highest tier of the troop that the player can have trained.</summary>
    public int GetMaxUnlockedTierForTroopContract(string troopName) =>
        Definitions.GetTroopDefinition(troopName)?.GetHighestTier() ?? 0;

    /// <summary>A lesson has the building train one troop and nothing else. That costs nothing.</summary>
    public List<InventoryItem> TutorialTrainingTroops(string buildingId, string troopType)
    {
        const long duration = 5000;
        var (key, now) = (TroopContract.GetTroopKey(troopType, 1, 1), Manager.ServerNowUtc);
        troopContractQueues.Clear();
        troopContractQueues.Add(buildingId, new TroopContractQueue(
            [State<TroopContractState>.Create(key, TroopContractState.Training, now, now + duration, 0, duration)],
            new Dictionary<string, TroopContract> { [key] = new(key, 1) },
            duration));
        return [];
    }

    /// <param name="additive">Keeps those that he has.</param>
    public void ApplyTutorialTroops(IEnumerable<TutorialTroop> troops, bool additive)
    {
        if (!additive)
            troopContracts.Clear();
        foreach (var troop in troops)
            troopContracts.Add(troop.Key, new TroopContract(troop.Key, troop.Level, troop.Tier, troop.Count));
    }

    /// <summary>Troops whose time is over are the player's already.</summary>
    TroopContractQueue Decode(IReadOnlyList<TroopInTraining> trained)
    {
        var waiting = new List<State<TroopContractState>>();
        var contracts = new Dictionary<string, TroopContract>();
        foreach (var (place, troop) in trained.Index())
        {
            if (troop.IsOver(Manager.ServerNowUtc))
            {
                var owned = troopContracts.GetValueOrDefault(troop.TroopId) ?? new TroopContract(troop.TroopId, 0);
                troopContracts[troop.TroopId] = owned with { Count = owned.Count + 1 };
                continue;
            }
            var id = $"{troop.TroopId}_{place}";
            contracts.Add(id, new TroopContract(troop.TroopId, 1));
            waiting.Add(State<TroopContractState>.Create(
                id, TroopContractState.Training, troop.Start, troop.End, 0, troop.Duration));
        }
        return new TroopContractQueue(
            [.. waiting.Order(new QueuedContractsComparer())], contracts, trained.Sum(troop => troop.Duration));
    }

    static Activity Describe(string buildingId, TroopContractQueue queue)
    {
        var troop = Definitions.GetTroopDefinition(queue.First?.TroopName ?? "");
        return new Activity(ActivityKind.Training, buildingId, queue)
        {
            BuildingId = buildingId,
            Title = Phrase.Key(troop?.LocalizedName ?? ""),
            Status = Phrase.Key("SPEEDUP_POPUP_TRAINING_STATUS"),
            Picture = (image, show) => UnitAsset.GetTroopVehicleSprite(troop?.TroopAsset ?? "", image, show),
            SpeedUp = new SpeedUp(InventoryItemDefinition.Training, "Training", (item, count, buy, done) =>
                RequestSystem.Instance.ApplyTroopTrainingSpeedup(buildingId, item, count, buy, done)),
        };
    }
}
