namespace Kelvarn.Base;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

// The bars and marks over a building: what is being done in it, and what the player can do about that.
public sealed partial class BuildingController
{
    WorldBuildingInfoController? worldBuildingInfo;
    ProgressBarController? progressBar;
    ReadyToCompleteMarker? readyToCompleteMarker;
    ResearchProgressBarController? researchProgressBar;
    ResearchReadyToCompleteController? researchReadyToCompleteController;
    HeroProgressBarController? heroProgressBar;
    HeroReadyToCompleteController? heroReadyToCompleteController;
    GateProgressBarController? gateProgressBar;
    TrainingProgressController? trainingProgress;

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>Seconds below which it costs nothing to finish something at once.</summary>
    static int FreeSeconds => HomeRules.GetFreeCompletionSeconds(Definitions.Tables, Player.PlayerBonuses.Bonuses);

    T Put<T>(T part) where T : Component
    {
        AddChildren(part);
        return part;
    }

    static void Remove<T>(ref T? part) where T : Component
    {
        part?.Object.Destroy();
        part = null;
    }

    /// <summary>Fields of resources have names of their own, so their buildings show only their levels.</summary>
    static bool ShowsName(PlayerBuilding building) =>
        building.TuningBuilding is { IsCommandCenter: true } or not { Category: "Resource" };

    void LoadWorldBuildingInfo(PlayerBuilding building)
    {
        if (worldBuildingInfo is null)
            buildingPlot.AddChildren(worldBuildingInfo = new WorldBuildingInfoController());
        worldBuildingInfo.Load(building, ShowsName(building));
    }

    void UpdateWorldBuildingInfo(PlayerBuilding building) => worldBuildingInfo?.Load(building, ShowsName(building));

    void LoadUpgradeProgressBar(float progress, long remaining)
    {
        Remove(ref progressBar);
        progressBar = Put(new ProgressBarController { CurrentPercentage = progress, RemainingTime = remaining });
        progressBar.Load(InWorldUIHeight, FreeCompleteBuilding, OpenSpeedUp, () => RequestHelp("construction"));
    }

    void UpdateProgressBar(PlayerBuilding building, float progress, long remaining)
    {
        if (progressBar is null)
            return;
        progressBar.CurrentPercentage = progress;
        progressBar.RemainingTime = remaining;
        progressBar.UpdateButtons(
            remaining * 0.001 < FreeSeconds ? ProgressBarController.QuickButtons.Complete
            : CanAskForHelp("construction", building.TuningBuildingLevel.Key) ? ProgressBarController.QuickButtons.Help
            : ProgressBarController.QuickButtons.Speedup);
    }

    void LoadReadyToCompleteMarker()
    {
        if (readyToCompleteMarker is not null)
            return;
        readyToCompleteMarker = Put(new ReadyToCompleteMarker());
        readyToCompleteMarker.Load(InWorldUIHeight);
    }

    void ShowOtherWork(PlayerBuilding building)
    {
        LoadHeroProgressBar(building);
        LoadResearchProgressBar(building);
        LoadGateRepairProgressBar(building);
        LoadTrainingProgress(building);
    }

    void LoadHeroProgressBar(PlayerBuilding building)
    {
        if (!Player.PlayerRepairQueue.RepairBays.TryGetValue(building.InstanceId, out var repair))
        {
            Remove(ref heroProgressBar);
            Remove(ref heroReadyToCompleteController);
        }
        else if (repair.State.IsExpired())
        {
            Remove(ref heroProgressBar);
            if (heroReadyToCompleteController is not null)
                return;
            heroReadyToCompleteController = new HeroReadyToCompleteController();
            heroReadyToCompleteController.Load(
                KeyOf(repair),
                Object.Position,
                () => RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId));
            heroReadyToCompleteController.Attach(this);
        }
        else
        {
            Remove(ref heroReadyToCompleteController);
            if (heroProgressBar is null)
            {
                heroProgressBar = Put(new HeroProgressBarController());
                heroProgressBar.Load(KeyOf(repair), InWorldUIHeight, OpenSpeedUp);
            }
            heroProgressBar.CurrentPercentage = repair.State.GetNormalizedProgress();
            heroProgressBar.RemainingTime = repair.State.GetRemainingTime();
        }
    }

    static string KeyOf(HeroRepair repair) =>
        Player.PlayerHeroes.AllHeroes.FirstOrDefault(hero => hero.InstanceId == repair.HeroId)?.DefinitionKey ?? "";

    void LoadResearchProgressBar(PlayerBuilding building)
    {
        if (building.TuningBuilding
            is not ({ IsArmory: true } or { IsFactionBuilding: true } or { IsGate: true } or { IsExcavationCommand: true }))
            return;
        // At the gate the repair of its defenders goes first.
        if (building.TuningBuilding.IsGate && Player.PlayerDefense.IsRepairing
            || !Player.PlayerResearch.ResearchQueueByBuilding.TryGetValue(building.InstanceId, out var research))
        {
            Remove(ref researchProgressBar);
            Remove(ref researchReadyToCompleteController);
            return;
        }
        var icon = Definitions.GetResearchDefinition(research.SkillKey) is { } definition
            ? Definitions.GetResearchBonusDefinition(definition.BonusType)?.IconAsset ?? ""
            : "";
        if (research.State.IsExpired())
        {
            if (researchReadyToCompleteController is null)
            {
                researchReadyToCompleteController = new ResearchReadyToCompleteController();
                researchReadyToCompleteController.Load(
                    icon, Object.Position, () => RequestSystem.Instance.CompleteResearch(building.InstanceId));
                researchReadyToCompleteController.Attach(this);
            }
            Remove(ref researchProgressBar);
            return;
        }
        Remove(ref researchReadyToCompleteController);
        if (researchProgressBar is null)
        {
            researchProgressBar = Put(new ResearchProgressBarController());
            researchProgressBar.Load(icon, InWorldUIHeight, OpenSpeedUp, () => RequestHelp("research"));
        }
        researchProgressBar.CurrentPercentage = research.State.GetNormalizedProgress();
        researchProgressBar.RemainingTime = research.State.GetRemainingTime();
        researchProgressBar.UpdateButtons(
            research.State.GetRemainingTime() * 0.001 > FreeSeconds && CanAskForHelp("research", research.SkillKey)
                ? ResearchProgressBarController.QuickButtons.Help
                : ResearchProgressBarController.QuickButtons.Speedup);
    }

    void LoadGateRepairProgressBar(PlayerBuilding building)
    {
        if (building.TuningBuilding is not { IsGate: true })
            return;
        if (!Player.PlayerDefense.IsRepairing)
        {
            Remove(ref gateProgressBar);
            return;
        }
        if (gateProgressBar is null)
        {
            gateProgressBar = Put(new GateProgressBarController());
            gateProgressBar.Load(InWorldUIHeight, OpenSpeedUp);
        }
        var repair = Player.PlayerDefense.GetPlayerDefenseSquad()!.DefenseRepairState!;
        gateProgressBar.CurrentPercentage = repair.GetNormalizedProgress();
        gateProgressBar.RemainingTime = repair.GetRemainingTime();
    }

    void LoadTrainingProgress(PlayerBuilding building)
    {
        if (building.TuningBuilding is not { IsFactionBuilding: true } || trainingProgress is not null)
            return;
        trainingProgress = Put(new TrainingProgressController { SpeedUpTraining = OpenSpeedUp });
        trainingProgress.Load(building.InstanceId, InWorldUIHeight);
    }

    static bool CanAskForHelp(string type, string actionKey) =>
        Player.PlayerAlliance.IsPlayerMemberGuild()
        && !Player.PlayerAlliance.PlayerHelpRequestsByActionKey.Contains(actionKey)
        && Player.PlayerAlliance.GetAvailableHelpRequestSlot(type) >= 1;

    void FreeCompleteBuilding()
    {
        var building = buildingInstance!;
        var timer = building.UpgradingState;
        var seconds = (int)(timer.Duration - timer.GetElapsedTime()) / 1000;
        RequestSystem.Instance.FreeInstantCompleteBuilding(
            building.InstanceId, building.Type, building.Level, seconds, errorCallback: error => Log.Error(error));
    }

    static void OpenSpeedUp() => ComingScreen.SpeedUp.Open();

    void RequestHelp(string type) => RequestSystem.Instance.SendGuildHelpRequest(
        type, buildingInstance!.InstanceId, _ => AnalyticsSystem.Existing?.GuildHelpRequested(type));
}
