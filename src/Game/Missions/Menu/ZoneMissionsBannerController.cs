namespace Kelvarn.Missions;

using Kelvarn.Systems;
using Lingrel;

/// <summary>Leads to the zone that the player is to master now.</summary>
public sealed class ZoneMissionsBannerController : MainMenuBannerController
{
    public ZoneMissionsBannerController() => Name = "ZoneMastery";

    public new void Load(bool isComplete, Action? click)
    {
        var objectives = PlayerSystem.Instance.PlayerObjectives;
        BadgeController.SetCount(objectives.UncollectedZoneMasteryObjectiveCount);
        if (objectives.CurrentZoneMasteryObjective?.Tuning is not { } category)
        {
            base.Load(isComplete: true, null);
            Title = Phrase.Key("ZONE_MASTERY_FULLSCREEN_TITLE");
            return;
        }
        // Of a zone that is done, the reward may still wait.
        var isOver = isComplete && !objectives.IsZoneMasterySetReadyToCollect(category.Name);
        base.Load(isComplete, isOver ? null : click);
        IsDimmed = isOver;
        Result = Phrase.Key(isOver ? "MISSIONS_BANNER_COMPLETE" : "ZONE_MASTERY_CLAIM");
        var definitions = DefinitionSystem.Instance;
        Title = Phrase.Key(definitions.GetMapZoneFromCategoryName(category)?.ZoneLocalizationKey ?? "ZONE_MASTERY_FULLSCREEN_TITLE");
        ShowTemplate(category.HeaderTemplate, hasHost: false);
        ShowProgress(objectives.GetNumberOfCompletedMissionsForCategory(category), objectives.GetNumberOfMissionsForCategory(category));
        ShowPremierReward(category.RecipeReward);
    }
}
