namespace Kelvarn.Systems;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Queues;
using Quorvel.App;

/// <summary>
/// All that takes time and all that waits for the player, by the groups and kinds of <see cref="QueueManagerDefinition"/>. A list
/// whose kind the group doesn't have is empty.
/// </summary>
public static class QueueManagerUtility
{
    static PlayerSystem Player => PlayerSystem.Instance;

    static PlayerLod1 Home => Player.PlayerHomebase;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>How many things of a group wait for the player.</summary>
    public static int GetQueueCategoryCount(string category)
    {
        if (Definitions.GetQueueManagerDefinition(category) is not { } group)
            return 0;
        return category switch
        {
            QueueManagerDefinition.TaskManager =>
                (Player.PlayerDailyMissions.IsClaimed ? 0 : GetDailyMissionQueue(group).Count)
                + GetCampaignQueue(group).Count
                + GetObjectiveQueue(group).Count,
            QueueManagerDefinition.BaseManager =>
                GetResearchBuildings(group).Count(IsWaiting) + GetBuildingUpgradeQueue(group).Count(IsWaiting) + GetResourceGeneration(group).Count,
            QueueManagerDefinition.SquadManager => GetHeroRepairList(group).Count(IsWaiting) + GetHeroPromotionList(group).Count,
            QueueManagerDefinition.ExplorationManager => GetScoutQueue(group).Count(IsWaiting) + GetResourceTruckQueue(group).Count(IsWaiting),
            QueueManagerDefinition.OstrennManager => Player.PlayerConvoys.GetAllReturnedConvoys().Count,
            _ => 0,
        };
    }

    /// <summary>The player can take something there, or it is his next step.</summary>
    public static bool IsWaiting(QueueData entry) => entry switch
    {
        HeroPromotionQueue or ResourceGenerationQueue or ObjectiveQueue => true,
        ResearchBuildingQueue research => IsResearched(research.PlayerBuilding),
        BuildingQueue building => Home.GetUpgradeState(building.UpgradeQueueId)?.IsExpired() == true,
        HeroRepairQueue repair => IsRepaired(repair.BuildingId),
        ScoutQueue scout => scout.FogScout?.IsBack == true,
        ResourceTruckQueue truck => IsBack(truck.ResourceTruck),
        BattleConvoyQueue squad => squad.Convoy.IsExpired(),
        DailyMissionQueue => Player.PlayerDailyMissions.IsDailyMissionSetReadyToBeClaimed(),
        _ => false,
    };

    /// <summary>Nothing happens there, and something could.</summary>
    public static bool IsIdle(QueueData entry) => entry switch
    {
        BuildingQueue building => building.UpgradeQueueId.Length == 0,
        ResearchBuildingQueue research => IsIdle(research.PlayerBuilding),
        TrainingQueue training => Home.PlayerBuildingsByInstance.GetValueOrDefault(training.BuildingId) is { } building && IsIdle(building),
        HeroRepairQueue repair =>
            Home.PlayerBuildingsByInstance.GetValueOrDefault(repair.BuildingId) is { } garage && garage.GetHeroRepair() is null && IsIdle(garage),
        ScoutQueue scout => scout.FogScout is null,
        ResourceTruckQueue truck => truck.ResourceTruck is null,
        _ => false,
    };

    /// <summary>Builders who are free are listed, too.</summary>
    public static IReadOnlyList<BuildingQueue> GetBuildingUpgradeQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.BuildingQueue, () =>
            Home.PlayerUpgrades.Keys.DefaultIfEmpty("").Select(id => new BuildingQueue(id)));

    /// <summary>The armory, also while it idles, and whatever other building researches.</summary>
    public static IReadOnlyList<ResearchBuildingQueue> GetResearchBuildings(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.BuildingQueue, () => BuildingsOf("Armory")
            .Union(Home.PlayerBuildings.Where(building => building.IsResearching()))
            .Select(building => new ResearchBuildingQueue(building)));

    /// <summary>The first full building for each of the goods: whoever collects there empties the others, too.</summary>
    public static IReadOnlyList<ResourceGenerationQueue> GetResourceGeneration(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.ResourceCollectionQueue, () => Home.PlayerBuildings
            .Where(IsFull)
            .DistinctBy(building => building.TuningBuildingLevel.GetResourceGenerationType())
            .Select(building => new ResourceGenerationQueue(building.InstanceId)));

    public static IReadOnlyList<HeroPromotionQueue> GetHeroPromotionList(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.HeroPromotionQueue, () => Player.PlayerHeroes.Heroes
            .Concat(Player.PlayerHeroes.DamagedHeroes)
            .Where(hero => hero.CanBePromoted())
            .Select(hero => new HeroPromotionQueue(Definitions.GetHeroDefinition(hero.DefinitionKey)!, hero.InstanceId)));

    public static IReadOnlyList<TrainingQueue> GetTrainBuildingList(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.TrainingQueue, () => Home.PlayerBuildings
            .Where(building => building.TuningBuildingLevel.TroopTrainingQueueCapacity > 0)
            .Order(new BuildingAlphabeticalComparer())
            .Select(building => new TrainingQueue(building.InstanceId)));

    public static IReadOnlyList<HeroRepairQueue> GetHeroRepairList(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.RepairQueue, () => BuildingsOf("Garage").Select(garage => new HeroRepairQueue(garage.InstanceId)));

    /// <summary>Whoever defends the base is repaired at its gate.</summary>
    public static IReadOnlyList<GateRepairQueue> GetGateRepair(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.RepairQueue, () =>
            Player.PlayerDefense.IsRepairing ? BuildingsOf("Gate").Select(gate => new GateRepairQueue(gate.InstanceId)) : []);

    public static IReadOnlyList<ResourceTruckQueue> GetResourceTruckQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.ConvoyQueue, () =>
            Fill(Player.PlayerResourceTrucks.ActiveResourceTrucks, Player.PlayerResourceTrucks.TotalResourceTrucks)
                .Select(truck => new ResourceTruckQueue(truck)));

    public static IReadOnlyList<ScoutQueue> GetScoutQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.ScoutingQueue, () =>
            Fill([.. Player.PlayerScout.PlayerFogScouts.Values], Player.PlayerScout.GetTotalScoutsCount)
                .Select(scout => new ScoutQueue(scout)));

    /// <summary>The squads on their way home, and those that are back.</summary>
    public static IReadOnlyList<BattleConvoyQueue> GetBattleConvoyQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.BattleConvoyQueue, () => Player.PlayerConvoys.Convoys.Values
            .Where(convoy => convoy.Type is Journey.BailedOut or Journey.BattleReturn or Journey.WarDepotReturn && convoy.HasStarted())
            .Select(convoy => new BattleConvoyQueue(convoy)));

    /// <summary>The player's squads in war depots.</summary>
    public static IReadOnlyList<WarDepotQueue> GetWarDepotQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.WarDepotQueue, () =>
            from id in Player.PlayerWarDepots.GetCurrentWarDepots()
            from squad in FindSquads(id)
            select new WarDepotQueue(id, squad));

    /// <summary>The missions of the day, as long as that lasts.</summary>
    public static IReadOnlyList<DailyMissionQueue> GetDailyMissionQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.DailyMissionQueue, () =>
            Player.PlayerDailyMissions.EndTime > Manager.ServerNowUtc ? [new DailyMissionQueue()] : Array.Empty<DailyMissionQueue>());

    public static IReadOnlyList<CampaignQueue> GetCampaignQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.CampaignQueue, () => Definitions.GetCampaignDefinitionList()
            .Where(campaign => Player.PlayerCampaigns.IsCampaignActive(campaign.CampaignId))
            .Select(campaign => new CampaignQueue(campaign)));

    /// <summary>The next step, if there is one.</summary>
    public static IReadOnlyList<ObjectiveQueue> GetObjectiveQueue(QueueManagerDefinition group) =>
        List(group, CategoryQueueManager.ObjectiveQueue, () =>
            Player.PlayerObjectives.FindNextStep() is { } objective ? [new ObjectiveQueue(objective)] : Array.Empty<ObjectiveQueue>());

    static IReadOnlyList<T> List<T>(QueueManagerDefinition group, string category, Func<IEnumerable<T>> find) =>
        group.CategoryQueueManager.ContainsKey(category) ? [.. find()] : [];

    static IEnumerable<PlayerBuilding> BuildingsOf(string type) => Home.PlayerBuildingsByType.GetValueOrDefault(type) ?? [];

    /// <summary>Those that are away, and then as many free ones as there are besides.</summary>
    static IEnumerable<T?> Fill<T>(IReadOnlyList<T> away, int total) where T : class =>
        away.Concat(Enumerable.Repeat<T?>(null, Math.Max(0, total - away.Count)));

    /// <summary>One that is still being built for the first time has produced nothing.</summary>
    static bool IsFull(PlayerBuilding building) =>
        building.TuningBuildingLevel.IsResourceGenerator
        && building is not { Level: 1, UpgradingState.Name: BuildingUpgradeState.Upgrading }
        && Home.GetResourceGenerationData(building.InstanceId)?.ResourceGenerationFull(building.TuningBuildingLevel) == true;

    static bool IsIdle(PlayerBuilding building) => !building.IsUpgrading() && !building.IsResearching() && !building.IsTraining();

    static bool IsResearched(PlayerBuilding building) => !building.IsUpgrading() && building.HasFinishedResearch();

    static bool IsRepaired(string garage) =>
        Player.PlayerRepairQueue.RepairBays.GetValueOrDefault(garage)?.State.IsExpired() == true;

    static IEnumerable<WarDepotOccupant> FindSquads(string depotId) =>
        Player.PlayerWarDepots.TryGetPlayerWarDepot(depotId, out var depot)
            ? depot.Occupants.Values.Where(squad => squad.PlayerKey == Manager.LocalPlayer?.Key)
            : [];

    /// <summary>It waits to be unloaded.</summary>
    public static bool IsBack(ResourceTruck? truck) =>
        truck is not null && Player.PlayerConvoys.Convoys.GetValueOrDefault(truck.MobilizationId)?.IsExpired() == true;
}

/// <summary>Sorts buildings by their names in the tables.</summary>
public sealed class BuildingAlphabeticalComparer : IComparer<PlayerBuilding>
{
    public int Compare(PlayerBuilding? x, PlayerBuilding? y) =>
        StringComparer.InvariantCultureIgnoreCase.Compare(x?.TuningBuilding?.Name, y?.TuningBuilding?.Name);
}
