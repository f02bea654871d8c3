namespace Kelvarn.Base;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;

/// <summary>What goes on in a building of the player: whoever wants something from it asks here whether it has time.</summary>
public static class BuildingWork
{
    static PlayerSystem Player => PlayerSystem.Instance;

    static Lod1Definitions Definitions => DefinitionSystem.Instance.Lod1Definitions;

    /// <summary>The hero that it repairs, or has repaired and not yet given back.</summary>
    public static HeroRepair? GetHeroRepair(this PlayerBuilding building) =>
        Player.PlayerRepairQueue.RepairBays.GetValueOrDefault(building.InstanceId);

    /// <summary>Its hero is whole again, but nobody has fetched him.</summary>
    public static bool HasRepairedHero(this PlayerBuilding building) => building.GetHeroRepair()?.State.IsExpired() == true;

    public static bool IsResearching(this PlayerBuilding building) =>
        Player.PlayerResearch.ResearchQueueByBuilding.ContainsKey(building.InstanceId);

    /// <summary>What it researches, or has found and not yet handed over.</summary>
    public static ResearchDefinition? GetResearch(this PlayerBuilding building) =>
        Player.PlayerResearch.ResearchQueueByBuilding.GetValueOrDefault(building.InstanceId) is { } study
            ? DefinitionSystem.Instance.GetResearchDefinition(study.SkillKey)
            : null;

    /// <summary>Nobody has looked at what its research found.</summary>
    public static bool HasFinishedResearch(this PlayerBuilding building) =>
        Player.PlayerResearch.ResearchQueueByBuilding.GetValueOrDefault(building.InstanceId)?.State.IsExpired() == true;

    /// <summary>Others have done their part of a step: the player only has to take what they built, repaired or found.</summary>
    public static bool HasFinished(this PlayerBuilding building, ObjectiveDefinition step) => step.Action switch
    {
        MissionDefinition.BuildAction => building.IsLevelZero && building.UpgradeCompleted() && building.TuningPlotType == step.Target,
        MissionDefinition.UpgradeAction => building.UpgradeCompleted() && building.Type == step.Target,
        MissionDefinition.RepairHeroAction => building.HasRepairedHero(),
        MissionDefinition.ResearchFullscreen => building.HasFinishedResearch(),
        _ => false,
    };

    public static bool IsTraining(this PlayerBuilding building) => Player.PlayerTroopContracts.IsTraining(building.InstanceId);

    public static bool IsHighestLevel(this PlayerBuilding building) =>
        building.Level >= (Definitions.GetTuningBuildingMaxLevel(building.Type)?.Level ?? 0);

    /// <summary>It has to finish something before it can be raised.</summary>
    public static bool IsAtWork(this PlayerBuilding building) =>
        building.IsTraining()
        || (building.Type == "Gate" && Player.PlayerDefense.IsRepairing)
        || building.GetHeroRepair() is not null
        || building.IsResearching();

    /// <summary>The first one of what goes up for the first time.</summary>
    public static TuningBuildingLevel? GetNextLevel(this PlayerBuilding building) =>
        Definitions.GetTuningBuildingLevel($"{building.Type}_{(building.IsLevelZero ? 1 : building.Level + 1)}");

    /// <summary>Its name in capitals, for the heads of screens.</summary>
    public static Phrase GetTitle(this TuningBuilding? building) => Phrase.Key(building?.LocalizationKey ?? "").InCapitals;
}
