/*
 * Rebuilds the player's base from the service's HomeBase and answers questions about it. Update
 * clears everything, then decodes each building together with its upgrade and generator and passes
 * it to Add, which indexes it by id and plot, sums its protection and lets Count keep levels,
 * types and capacities. The queries only read these collections, so they are as fresh as the last
 * Update or lesson. The collections depend on each other and have to be changed together.
 */
namespace Kelvarn.Player;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>The player's base: its buildings, what is being built, and what they produce and protect.</summary>
public sealed partial class PlayerLod1
{
    /// <summary>
    /// Ordered because PlayerBuildings hands out its Values as an indexable list, which a plain
    /// Dictionary's Values can't be.
    /// </summary>
    readonly OrderedDictionary<string, PlayerBuilding> playerBuildingsByInstance = [];
    readonly Dictionary<string, PlayerBuilding> playerBuildingsByPlot = [];
    readonly Dictionary<string, int> buildingLevels = [];
    readonly Dictionary<string, ResourceGeneration> playerGenerators = [];
    /// <summary>
    /// Ordered so that the first upgrade can be taken by position.
    /// </summary>
    readonly OrderedDictionary<string, BuildingUpgradeQueue> playerUpgrades = [];
    readonly Dictionary<string, List<PlayerBuilding>> playerBuildingsByType = [];
    readonly Dictionary<string, Protected> protectedResources = [];

    public IReadOnlyDictionary<string, PlayerBuilding> PlayerBuildingsByInstance => playerBuildingsByInstance;

    public IReadOnlyDictionary<string, PlayerBuilding> PlayerBuildingsByPlot => playerBuildingsByPlot;

    /// <summary>The highest level that the player has of each building.</summary>
    public IReadOnlyDictionary<string, int> BuildingLevels => buildingLevels;

    /// <summary>What is being built, by the id of the building.</summary>
    public IReadOnlyDictionary<string, BuildingUpgradeQueue> PlayerUpgrades => playerUpgrades;

    public IReadOnlyList<PlayerBuilding> PlayerBuildings => playerBuildingsByInstance.Values;

    public IReadOnlyDictionary<string, List<PlayerBuilding>> PlayerBuildingsByType => playerBuildingsByType;

    public int BattleSlotCapacity { get; private set; }

    public int TroopCapacity { get; private set; }

    public void Update()
    {
        // Has to come first: Add would throw on an id that is still there, and capacities and
        // protection would be summed twice.
        Clear();
        var home = Manager.LocalPlayer.Read<HomeBase>();
        foreach (var (id, encoded) in home.Buildings)
        {
            var upgrade = home.Upgrades.GetValueOrDefault(id) is { } entry
                ? new BuildingUpgradeQueue(id, State<BuildingUpgradeState>.Decode(entry.State))
                : null;
            // The building and its queue entry start from the same state; a building without an
            // upgrade counts as Available.
            var state = upgrade?.State ?? new State<BuildingUpgradeState>(BuildingUpgradeState.Available);
            if (PlayerBuilding.Decode(id, encoded, state) is not { } building)
            {
                Log.Error($"[PlayerLod1] the tables know no {encoded.Type} of level {encoded.Level}");
                continue;
            }
            // Queued only once the building has been decoded, so that each queued upgrade has its
            // building. Activities relies on this and looks the building up without a check.
            if (upgrade is not null)
                playerUpgrades.Add(id, upgrade);
            if (home.Generators.GetValueOrDefault(id) is { } generator)
                playerGenerators.Add(id, ResourceGeneration.Decode(id, generator, building.TuningBuildingLevel));
            Add(building);
        }
    }

    public IReadOnlyList<Tickable> GetTickableStates() =>
        [.. playerUpgrades.Values.Select(upgrade => new Tickable("buildings", upgrade.State))];

    /// <summary>
    /// Evaluated anew at each enumeration. It goes by the state's name alone, so an upgrade whose
    /// time is over stays listed until it leaves the queue.
    /// </summary>
    public IEnumerable<Activity> Activities => playerUpgrades.Values
        .Where(upgrade => upgrade.State.Name == BuildingUpgradeState.Upgrading)
        .Select(upgrade => Describe(playerBuildingsByInstance[upgrade.InstanceId], upgrade.State));

    public State<BuildingUpgradeState>? GetUpgradeState(string instanceId) => playerUpgrades.GetValueOrDefault(instanceId)?.State;

    /// <summary>Whether building can begin. An upgrade whose time is over stands in the way until it is completed.</summary>
    public bool IsBuildingQueueAvailable() => playerUpgrades.Count == 0;

    /// <summary>Whether something is being built that still takes time.</summary>
    public bool AreBuildersBusy => playerUpgrades.Values.Any(upgrade => !upgrade.State.IsExpired());

    /// <summary>
    /// Takes the first expired upgrade in queue order. The id is empty when the result is false.
    /// </summary>
    public bool IsBuildingReadyToComplete(out string buildingInstanceId)
    {
        buildingInstanceId = playerUpgrades.Values.FirstOrDefault(upgrade => upgrade.State.IsExpired())?.InstanceId ?? "";
        return buildingInstanceId.Length > 0;
    }

    public bool TryGetCurrentBuildingUnderConstruction([NotNullWhen(true)] out PlayerBuilding? building)
    {
        // Looks only at the first upgrade in the queue, whether or not its time is over.
        building = playerUpgrades.Count > 0 ? playerBuildingsByInstance.GetValueOrDefault(playerUpgrades.GetAt(0).Key) : null;
        return building is not null;
    }

    public ResourceGeneration? GetResourceGenerationData(string instanceId) => playerGenerators.GetValueOrDefault(instanceId);

    /// <summary>How much of it all buildings together produce in an hour.</summary>
    public float GetResourceGeneratorRate(string currencyId) => playerGenerators.Values.Sum(generator =>
        generator.Tuning.TryGetGenerationInfo(out var info) && info.ResourceType == currencyId ? info.Rate : 0);

    /// <summary>What attackers can't take of a stock.</summary>
    public Dictionary<string, long> CalculateProtectedResources(IEnumerable<InventoryItem> resources) => resources.ToDictionary(
        item => item.ItemName,
        item => protectedResources.GetValueOrDefault(item.ItemName).Of(item.Count));

    /// <summary>0 when the player has no such building.</summary>
    public int GetBuildingMaxLevel(string buildingType) => buildingLevels.GetValueOrDefault(buildingType);

    /// <summary>Whether one of this level stands. One that is still being raised for the first time doesn't count.</summary>
    public bool HasBuilding(string buildingType, int level) => playerBuildingsByType.GetValueOrDefault(buildingType)?
        .Exists(building => !building.IsLevelZero && building.Level >= level) == true;

    /// <summary>
    /// Reads buildingLevels, which Count fills without regard to IsLevelZero. A building still
    /// being raised for the first time therefore counts here, though not in HasBuilding.
    /// </summary>
    public int GetCommandCenterLevel() => GetBuildingMaxLevel("CommandCenter");

    public int GetArmoryLevel() => GetBuildingMaxLevel("Armory");

    public int GetWorkshopLevel() => GetBuildingMaxLevel("Workshop");

    public int GetGateLevel() => GetBuildingMaxLevel("Gate");

    /// <summary>
    /// Turns a queued upgrade into an entry that can be shown and acted on. The requests are sent
    /// only when the delegates are called; they keep the id and state from now, but read the
    /// building's type and level at that moment. The free finish passes the remaining time in whole
    /// seconds, rounded down: 12900 milliseconds left become 12.
    /// </summary>
    static Activity Describe(PlayerBuilding building, State<BuildingUpgradeState> state)
    {
        var (id, level) = (building.InstanceId, building.TuningBuildingLevel);
        return new Activity(ActivityKind.Construction, id, state)
        {
            BuildingId = id,
            Title = Phrase.Key(building.TuningBuilding?.LocalizationKey ?? ""),
            Status = Phrase.Key(building.IsLevelZero ? "SPEEDUP_POPUP_BUILDING_STATUS_V2" : "SPEEDUP_POPUP_UPGRADING_STATUS_V2"),
            Level = building.IsLevelZero ? null : building.Level,
            Picture = (image, show) => BuildingAsset.GetBuildingSprite(level.AssetNameThumbnail, image, show),
            Help = new HelpTopic("construction", id, level.Key),
            SpeedUp = new SpeedUp("building", "Building Upgrade", (item, count, buy, done) =>
                RequestSystem.Instance.SpeedUpBuilding(id, item, count, buy, done)),
            FinishForFree = () => RequestSystem.Instance.FreeInstantCompleteBuilding(
                id,
                building.Type,
                building.Level,
                (int)(state.Duration - state.GetElapsedTime()) / 1000),
            Complete = () => RequestSystem.Instance.CompleteBuilding(id),
        };
    }

    /// <summary>
    /// Covers all that Add and Count build up. A new collection or sum filled there has to be reset
    /// here too, or it would carry over into the next Update.
    /// </summary>
    void Clear()
    {
        playerBuildingsByInstance.Clear();
        playerBuildingsByPlot.Clear();
        buildingLevels.Clear();
        playerGenerators.Clear();
        playerUpgrades.Clear();
        playerBuildingsByType.Clear();
        protectedResources.Clear();
        (BattleSlotCapacity, TroopCapacity) = (0, 0);
    }

    void Add(PlayerBuilding building)
    {
        playerBuildingsByInstance.Add(building.InstanceId, building);
        // The first building keeps the plot. A later one is missing from the plot index only; it
        // is still found by id and counted below.
        if (!playerBuildingsByPlot.TryAdd(building.PlotInstanceId, building))
            Log.Error($"[PlayerLod1] several buildings stand on {building.PlotInstanceId}");
        Count(building);
        var tuning = building.TuningBuildingLevel;
        // Protection adds up over the buildings for each resource; CalculateProtectedResources
        // applies the sum to a stock.
        foreach (var resource in Protected.Goods)
            protectedResources[resource] = protectedResources.GetValueOrDefault(resource) + tuning.GetProtection(resource);
    }

    /// <summary>Adds it to its type, and to the room that all buildings have together.</summary>
    void Count(PlayerBuilding building)
    {
        // Keeps the highest level whatever the order: buildings of level 3 and then 2 leave 3.
        buildingLevels[building.Type] = Math.Max(GetBuildingMaxLevel(building.Type), building.Level);
        if (!playerBuildingsByType.TryGetValue(building.Type, out var sameType))
            playerBuildingsByType.Add(building.Type, sameType = []);
        // A lesson can count a building again that already stands on its plot, and it must not be
        // listed twice.
        if (!sameType.Contains(building))
            sameType.Add(building);
        // Added at each call without such a check, so the capacities have to be set to 0 before
        // buildings are counted anew, as Clear and ApplyTutorialBuildings do.
        BattleSlotCapacity += building.TuningBuildingLevel.BattleSlotCapacity;
        TroopCapacity += building.TuningBuildingLevel.TroopCapacity;
    }
}
