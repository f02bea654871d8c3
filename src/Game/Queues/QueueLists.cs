namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;
using static Kelvarn.Systems.QueueManagerUtility;

/// <summary>The missions of the day, the campaigns and the next step.</summary>
public sealed class TaskManagerListController() : QueueListController(
    QueueManagerDefinition.TaskManager,
    "objectives",
    Phrase.Key("QUEUE_TASKS_EMPTY"),
    group => PlayerSystem.Instance.PlayerDailyMissions.IsClaimed ? [] : GetDailyMissionQueue(group),
    GetCampaignQueue,
    GetObjectiveQueue);

/// <summary>What is built, what is researched and what can be collected.</summary>
public sealed class BaseManagerListController() : QueueListController(
    QueueManagerDefinition.BaseManager,
    "build",
    default,
    GetBuildingUpgradeQueue,
    group => GetResearchBuildings(group).Where(HasOwnCard),
    GetResourceGeneration)
{
    Action? close;

    /// <summary>The building for which the builders' card speaks.</summary>
    string raised = "";

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    public override void Load(Action payload)
    {
        (close, raised) = (payload, Home.PlayerUpgrades.Keys.FirstOrDefault(""));
        base.Load(payload);
    }

    /// <summary>Research gets its own card when the builders have left.</summary>
    protected override void Refresh()
    {
        if (close is not null && !Home.PlayerUpgrades.ContainsKey(raised) && IsForResearch(raised))
            Load(close);
        else
            base.Refresh();
    }

    static bool IsForResearch(string id) => Home.PlayerBuildingsByInstance.GetValueOrDefault(id) is { } building
        && (building.TuningBuilding?.IsArmory == true || building.IsResearching());

    /// <summary>Where a new level is to be taken, the builders' card tells of research, too; where they are at work, there is mostly none.</summary>
    static bool HasOwnCard(ResearchBuildingQueue entry) => !Home.PlayerUpgrades.ContainsKey(entry.PlayerBuilding.InstanceId)
        || (entry.PlayerBuilding.IsUpgrading() && entry.PlayerBuilding.IsResearching());
}

/// <summary>Who can be promoted, who is trained and who is repaired.</summary>
public sealed class SquadManagerListController() : QueueListController(
    QueueManagerDefinition.SquadManager,
    "squad",
    Phrase.Key("QUEUE_SQUADS_EMPTY"),
    GetHeroPromotionList,
    GetTrainBuildingList,
    group => GetHeroRepairList(group).Concat<QueueData>(GetGateRepair(group)));

/// <summary>The player's trucks and scouts, those who are away and those who are free.</summary>
public sealed class ExplorationManagerListController() : QueueListController(
    QueueManagerDefinition.ExplorationManager, "scout", default, GetResourceTruckQueue, GetScoutQueue);

/// <summary>The player's squads away from home: those who are back stand first, those who only wait in a depot last.</summary>
public sealed class OstRennManagerListController() : QueueListController(
    QueueManagerDefinition.OstrennManager,
    "convoy",
    // Whoever holds a war factory isn't on his way home.
    Phrase.Key(PlayerSystem.Instance.PlayerWarFactories.WarFactories.Count > 0 ? "QUEUE_ARMIES_HOLDING" : "QUEUE_ARMIES_EMPTY"),
    group => GetBattleConvoyQueue(group).Concat<OstRennQueueData>(GetWarDepotQueue(group)).OrderBy(entry => entry.State))
{
    protected override void Started()
    {
        base.Started();
        PlayerSystem.Instance.PlayerWarDepots.WarDepotChangedEvent.Subscribe(this, _ => Refresh());
    }
}
