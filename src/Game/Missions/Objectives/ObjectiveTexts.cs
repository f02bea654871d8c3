namespace Kelvarn.Missions;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;

static class ObjectiveTexts
{
    /// <summary>What the player has to do.</summary>
    public static Phrase GetTitle(this ObjectiveDefinition objective) =>
        Phrase.Key(objective.DisplayTextLocalizationKey, ValueOf(objective));

    static object ValueOf(ObjectiveDefinition objective) =>
        objective.IsDisplayLocalized ? Phrase.Key(objective.DisplayValue)
        : long.TryParse(objective.DisplayValue, CultureInfo.InvariantCulture, out var number) ? new WholeNumber(number)
        : objective.GetDisplayValue();

    /// <summary>How far he has come with it, and never further than it asks for.</summary>
    public static int GetProgress(this ObjectiveDefinition objective) => Math.Min(
        PlayerSystem.Instance.PlayerObjectives.GetObjectiveProgress(objective.TrackingKey), objective.RequiredQuantity);

    /// <summary>How many times he gets what it brings: for steps of a zone more with his level, as for missions of the day.</summary>
    public static int GetRewardScaling(this ObjectiveDefinition objective) =>
        objective.IsZoneMastery ? PlayerSystem.Instance.PlayerDailyMissions.RewardScaling : 1;
}
