namespace Kelvarn.Missions;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;

static class ObjectiveTexts
{
    /// <summary>What the player has to do next for it.</summary>
    public static Phrase GetTitle(this ObjectiveDefinition objective) => FindFinished(objective) switch
    {
        { } garage when garage.HasRepairedHero() => Phrase.Key(
            "NOTICE_HERO_REPAIRED",
            Phrase.Key(DefinitionSystem.Instance.GetHeroDefinition(garage.GetHeroRepair()?.GetHeroData()?.DefinitionKey ?? "")?.LocalizationKey ?? "")),
        { TuningBuilding: { } finished } => Phrase.Key("OBJECTIVE_TAKE_OVER", Phrase.Key(finished.LocalizationKey)),
        _ => Phrase.Key(objective.DisplayTextLocalizationKey, ValueOf(objective)),
    };

    /// <summary>What he shall build, raise or repair may be done already, and only wait for him.</summary>
    static PlayerBuilding? FindFinished(ObjectiveDefinition objective) =>
        PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByInstance.Values.FirstOrDefault(building => objective.Action switch
        {
            "Build" => building.UpgradeCompleted() && objective.Target == building.TuningPlotType,
            "Upgrade" => building.UpgradeCompleted() && objective.Target == building.Type,
            "RepairHero" => building.HasRepairedHero(),
            _ => false,
        });

    static object ValueOf(ObjectiveDefinition objective) =>
        objective.IsDisplayLocalized ? Phrase.Key(objective.DisplayValue)
        : long.TryParse(objective.DisplayValue, CultureInfo.InvariantCulture, out var number) ? new WholeNumber(number)
        : objective.GetDisplayValue();

    /// <summary>How far he has come with it, and never further than it asks for.</summary>
    public static int GetProgress(this ObjectiveDefinition objective) => Math.Min(
        PlayerSystem.Instance.PlayerObjectives.GetObjectiveProgress(objective.TrackingKey), objective.RequiredQuantity);

    /// <summary>Whether it is done many times over. The level that a building shall reach says enough by itself.</summary>
    public static bool IsCounted(this ObjectiveDefinition objective) =>
        objective.RequiredQuantity > 1 && !objective.IsDisplayLocalized && objective.Action != "Upgrade";

    /// <summary>How many times he gets what it brings: for steps of a zone more with his level, as for missions of the day.</summary>
    public static int GetRewardScaling(this ObjectiveDefinition objective) =>
        objective.IsZoneMastery ? PlayerSystem.Instance.PlayerDailyMissions.RewardScaling : 1;
}
