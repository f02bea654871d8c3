namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.InputHandling;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.Troops;

/// <summary>
/// Takes the player to where a task can be done: a building, an empty plot, a place on the map, a screen. Missions, objectives
/// and events name the place by an action and a target. The screens that it opens are in <see cref="Destinations"/>.
/// </summary>
public sealed class ActionsSystem : SystemComponent<ActionsSystem>
{
    /// <summary>Nothing in a scene without the ways.</summary>
    public static new ActionsSystem? Instance => Existing;

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    /// <summary>Goes there. A target that names nothing leads nowhere.</summary>
    /// <param name="close">Closes the screen that the player leaves. Screens that open over it leave that to themselves.</param>
    public void Action(string action, string target, Action? close)
    {
        switch (action)
        {
            case "Build":
                Build(target, close);
                break;
            case "Upgrade":
                GoHome(() => Upgrade(target, mustBeUpgradable: false));
                close?.Invoke();
                break;
            case "ResourceGeneration":
                close?.Invoke();
                GoHome(() => FindProducer(target));
                break;
            case "TrainUnit":
                OpenFactionBuildingView(target, close);
                break;
            case "LOD1":
                GoHome();
                close?.Invoke();
                break;
            case "LOD1ResourceArea":
                GoHome(FindGoods);
                close?.Invoke();
                break;
            case "LOD2" when target == "Campaign":
                Destinations.Campaign();
                break;
            case "LOD2" or "FindFogTile" or "FindPVEBase" or "FindPVPBase" or "FindWarDepot" or "RelocateToZone":
                MapWays.Go(action, target, close);
                break;
            case "RepairHero":
                close?.Invoke();
                RepairHero();
                break;
            case "PlayerLevelUp":
                Destinations.Profile();
                break;
            case "GuildFullscreen":
                Destinations.Alliance();
                break;
            case "HeroFullscreen":
                Destinations.Heroes();
                break;
            case "EquipParts":
                EquipParts();
                break;
            case "ResearchFullscreen":
                OpenResearchView();
                break;
            case "QueueManagerTasksSection":
                Destinations.QueueManager(QueueManagerDefinition.TaskManager);
                break;
            case "QueueManagerTrainingSection" or "QueueManagerRepairSection":
                Destinations.Squads();
                break;
            default:
                Log.Warning($"[ActionsController] Unhandled action: {action}");
                break;
        }
    }

    /// <summary>
    /// Fetches the hero who waits in a garage, or leads to one that has time for the next, or to what makes one free sooner. Whoever has
    /// nobody to repair hears that he has to fight first, and goes there, unless somebody is driving home from that already.
    /// </summary>
    static void RepairHero()
    {
        var garages = Home.PlayerBuildingsByType.GetValueOrDefault("Garage") ?? [];
        var isNeeded = PlayerSystem.Instance.PlayerHeroes.DamagedHeroes.Count > 0;
        if (garages.FirstOrDefault(garage => garage.HasRepairedHero()) is { } finished)
            GoHome(() => CameraControllerLOD1.Instance?.MoveCameraToPlotById(finished.PlotInstanceId, _ => Fetch(finished.InstanceId)));
        else if (isNeeded && garages.FirstOrDefault(garage => garage.GetHeroRepair() is null) is { } free)
            HeroRepairInfo.Open(free, HeroRepairInfo.ExpectedViewWhenClosed.None);
        else if (garages.Where(garage => garage.GetHeroRepair() is not null).MinBy(garage => garage.GetHeroRepair()!.State.GetRemainingTime())
            is { } busy)
            PlayerSystem.Instance.FindActivity(ActivityKind.HeroRepair, busy.GetHeroRepair()!.HeroId)?.OpenSpeedUp();
        else if (isNeeded || PlayerSystem.Instance.PlayerHeroes.DamagedTravellers.Count > 0)
            Destinations.HeroRepair();
        else
            MapWays.Go("FindPVEBase", "", () => NotificationsSystem.Instance.ScheduleNotification("repair_after_fight"));
    }

    /// <summary>As a tap on the garage does, unless he has been fetched on the way there.</summary>
    static void Fetch(string garage)
    {
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(garage) is { } building && building.HasRepairedHero())
            RequestSystem.Instance.CompleteRepairHero(building.GetHeroRepair()!.HeroId, garage);
    }

    /// <summary>To the only thing that a speed-up can make faster now, or to the list in which the player chooses.</summary>
    public static void FindWorkFor(InventoryItemDefinition speedUp)
    {
        var fitting = PlayerSystem.Instance.Activities
            .Where(activity => !activity.Timer.IsExpired()
                && activity.SpeedUp is { } use && speedUp.IsGenericOrSpecificSpeedUp(use.ItemType))
            .ToList();
        if (fitting is [var only])
            only.OpenSpeedUp();
        else
            Destinations.QueueManager((speedUp.Type, fitting.FirstOrDefault()?.Kind) switch
            {
                (InventoryItemDefinition.Training or InventoryItemDefinition.Repair, _)
                    or (_, ActivityKind.Training or ActivityKind.HeroRepair or ActivityKind.GateRepair) => QueueManagerDefinition.SquadManager,
                (_, ActivityKind.Scouting or ActivityKind.Convoy) => QueueManagerDefinition.ExplorationManager,
                _ => QueueManagerDefinition.BaseManager,
            });
    }

    /// <summary>To where a troop is trained, or where that can be built.</summary>
    public void OpenFactionBuildingView(string troop, Action? close = null)
    {
        var definitions = DefinitionSystem.Instance;
        if ((troop.Length > 0 ? definitions.GetTroopDefinition(troop) : FindAnyTroop()) is not { } trained
            || !definitions.Lod1Definitions.FactionBuildings.TryGetValue(trained.Faction, out var building))
            return;
        if (Home.PlayerBuildingsByPlot.TryGetValue($"{building.Name}_0", out var own))
            Destinations.Training(own, troop);
        else
            Build(building.Name, close);
    }

    /// <summary>One that can be trained now, if there is any.</summary>
    static TroopDefinition? FindAnyTroop()
    {
        var definitions = DefinitionSystem.Instance;
        return definitions.Tables.Troops.Values.Where(troop => troop.Trainable).MaxBy(troop =>
            definitions.Lod1Definitions.FactionBuildings.TryGetValue(troop.Faction, out var building)
            && Home.PlayerBuildingsByType.ContainsKey(building.Name));
    }

    static void Build(string plotType, Action? close)
    {
        GoHome(() =>
        {
            // What he shall build may be there already, and only wait for him.
            if (Home.PlayerBuildingsByInstance.Values.FirstOrDefault(building =>
                building.IsLevelZero && building.TuningPlotType == plotType) is { } begun)
                Open(begun);
            else
                CameraControllerLOD1.Instance?.MoveCameraToEmptyPlotByPlotType(plotType, canBuild: false);
        });
        close?.Invoke();
    }

    /// <summary>To the building with the most to fetch. Whoever is at home already would else believe that nothing happened.</summary>
    static void FindGoods()
    {
        if (Home.PlayerBuildingsByInstance.Values
            .Where(building => building.TuningBuildingLevel.IsResourceGenerator)
            .MaxBy(building => Home.GetResourceGenerationData(building.InstanceId)?.GetGeneratedResources() ?? 0) is { } fullest)
            CameraControllerLOD1.Instance?.MoveCameraToPlotById(fullest.PlotInstanceId, null);
    }

    /// <summary>To what brings more of a resource or, when the stores are full, to what holds more of it.</summary>
    static void FindProducer(string resource)
    {
        var stock = PlayerSystem.Instance.PlayerInventory.GetInventoryItem(resource);
        var hasRoom = stock?.Count < stock?.Max;
        var building = resource switch
        {
            "silver" => hasRoom ? "SilverMine" : "SilverVault",
            "steel" => hasRoom ? "SteelMill" : "SteelYard",
            _ => hasRoom ? "OilRefinery" : "OilDepot",
        };
        if (!Find(building))
            Find("CommandCenter");

        static bool Find(string type) =>
            Upgrade(type, mustBeUpgradable: true)
            || CameraControllerLOD1.Instance?.MoveCameraToEmptyPlotByPlotType(type, canBuild: true) == true;
    }

    /// <summary>To the building of a type that has just been raised, else to the lowest, and to what can be done about its level.</summary>
    /// <returns>Whether there is one.</returns>
    static bool Upgrade(string buildingType, bool mustBeUpgradable)
    {
        var lowest = Home.PlayerBuildingsByType.GetValueOrDefault(buildingType)?
            .Where(building => !mustBeUpgradable || building.IsUpgradable())
            .MinBy(building => (!building.UpgradeCompleted(), building.Level));
        if (lowest is null || CameraControllerLOD1.Instance is null)
            return false;
        Open(lowest);
        return true;
    }

    static void Open(PlayerBuilding building) => CameraControllerLOD1.Instance?.MoveCameraToPlotById(
        building.PlotInstanceId, _ => OpenUpgrade(building.InstanceId));

    /// <summary>News of the player may have come while the camera was on its way.</summary>
    static void OpenUpgrade(string instanceId)
    {
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(instanceId) is not { } building)
            return;
        if (building.UpgradeCompleted())
            RequestSystem.Instance.CompleteBuilding(instanceId);
        else if (PlayerSystem.Instance.FindActivity(ActivityKind.Construction, instanceId) is { } work)
        {
            if (work.CanFinishForFree)
                work.FinishForFree?.Invoke();
            else
                work.OpenSpeedUp();
        }
        else if (building.IsAtWork())
            BuildingInteractionPopupController.Open(building);
        else
            FullscreenSystem.Instance?.ShowFullscreen(new BuildingUpgradeFullscreenController(), building);
    }

    /// <summary>To the first hero who lacks a part that the player has.</summary>
    static void EquipParts()
    {
        var player = PlayerSystem.Instance;
        var waiting = player.PlayerHeroes.HeroesByDefinitionKey.Values
            .Where(hero => PlayerHeroParts.FindOpenSlots(hero)
                .Any(slot => player.PlayerHeroParts.GetAvailableHeroPartsCount(slot.Part) > 0))
            .Select(hero => hero.DefinitionKey)
            .Order(new HeroLevelBlueprintTierComparer())
            .FirstOrDefault();
        if (waiting is not null)
            Destinations.Hero(DefinitionSystem.Instance.GetHeroDefinition(waiting));
    }

    static void OpenResearchView()
    {
        var armory = Home.PlayerBuildingsByPlot.GetValueOrDefault("Armory_0");
        // The armory shows only what it has found itself.
        if (Home.PlayerBuildings.FirstOrDefault(BuildingWork.HasFinishedResearch) is { } finished && finished != armory)
            TroopResearchFullscreenController.Open(finished, TroopResearchFullscreenController.SourceType.QueueManager);
        else if (armory is null || (armory.IsLevelZero && armory.UpgradeCompleted()))
            Refuse("ARMORY_REQUIRED_POPUP_TITLE", "ARMORY_REQUIRED_POPUP_BODY");
        else if (armory.UpgradingState.Name == BuildingUpgradeState.Upgrading)
            Refuse("AVAILABLE_ARMORY_REQUIRED_POPUP_TITLE", "AVAILABLE_ARMORY_REQUIRED_POPUP_BODY");
        else
            Destinations.Research();

        static void Refuse(string title, string body) => PopupSystem.Instance.ShowStandardPopup(title, body, dualAction: false);
    }

    public static void GoHome(Action? arrived = null)
    {
        var state = StateSystem.Instance;
        if (state is { CurrentSceneState: SceneState.LOD1, Loading: false })
            arrived?.Invoke();
        else
            state.LoadScene(SceneState.LOD1, arrived);
    }
}
