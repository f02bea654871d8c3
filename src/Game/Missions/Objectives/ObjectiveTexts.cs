namespace Kelvarn.Missions;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;

static class ObjectiveTexts
{
    /// <summary>What it asks for.</summary>
    public static Phrase GetTitle(this ObjectiveDefinition objective) =>
        Phrase.Key(objective.DisplayTextLocalizationKey, ValueOf(objective));

    /// <summary>What the player has to do next for it: what was built, repaired or found may only wait for him.</summary>
    public static Phrase GetNextStep(this ObjectiveDefinition objective)
    {
        var finished = objective.FindFinished();
        return objective.Action switch
        {
            MissionDefinition.RepairHeroAction when finished?.GetHeroRepair()?.GetHeroData() is { } hero => Phrase.Key(
                "NOTICE_HERO_REPAIRED",
                Phrase.Key(DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey)?.LocalizationKey ?? "")),
            MissionDefinition.BuildAction or MissionDefinition.UpgradeAction when finished?.TuningBuilding is { } building =>
                Phrase.Key("OBJECTIVE_TAKE_OVER", Phrase.Key(building.LocalizationKey)),
            MissionDefinition.ResearchFullscreen when finished?.GetResearch() is { } research =>
                Phrase.Key("OBJECTIVE_TAKE_OVER", Phrase.Key(research.LocalizationKey)),
            _ => objective.GetTitle(),
        };
    }

    /// <summary>The building in which something that counts for it waits for the player.</summary>
    static PlayerBuilding? FindFinished(this ObjectiveDefinition objective) =>
        PlayerSystem.Instance.PlayerObjectives.GetUnLockedObjective(objective.Name) is null
            ? PlayerSystem.Instance.PlayerHomebase.PlayerBuildings.FirstOrDefault(building => building.HasFinished(objective))
            : null;

    static object ValueOf(ObjectiveDefinition objective) =>
        objective.IsDisplayLocalized ? Phrase.Key(objective.DisplayValue)
        : long.TryParse(objective.DisplayValue, CultureInfo.InvariantCulture, out var number) ? new WholeNumber(number)
        : objective.GetDisplayValue();

    /// <summary>How far he has come with it, and never further than it asks for.</summary>
    public static int GetProgress(this ObjectiveDefinition objective) => Math.Min(
        PlayerSystem.Instance.PlayerObjectives.GetObjectiveProgress(objective.TrackingKey), objective.RequiredQuantity);

    /// <summary>
    /// Whether it is done many times over. The level that a building or a hero shall reach says enough by itself, and so does what
    /// only waits to be taken.
    /// </summary>
    public static bool IsCounted(this ObjectiveDefinition objective) =>
        objective.RequiredQuantity > 1
        && !objective.IsDisplayLocalized
        && objective.Action is not (MissionDefinition.UpgradeAction or MissionDefinition.HeroFullscreen)
        && objective.FindFinished() is null;

    /// <summary>How many times he gets what it brings: for steps of a zone more with his level, as for missions of the day.</summary>
    public static int GetRewardScaling(this ObjectiveDefinition objective) =>
        objective.IsZoneMastery ? PlayerSystem.Instance.PlayerDailyMissions.RewardScaling : 1;
}
