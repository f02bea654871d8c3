namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Objectives;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>All steps of the zone that the player is to master, and what waits at the end of them.</summary>
public sealed class ZoneMasteryContentController : MissionsPage<ZoneMissionController>
{
    readonly Label zoneNameText = new("", TextKind.Title) { HasEdge = true, Colour = Colour.White, InCapitals = true, Align = Anchor.Right };
    readonly ZoneMissionsCompletionProgressController totalProgressController = new();

    public ZoneMasteryContentController() : base(isReady => new(isReady), new EmptyNote("objectives", Phrase.Key("OBJECTIVES_ALL_DONE"))) =>
        (Banner.Note, Banner.Foot) = (zoneNameText, totalProgressController);

    static PlayerObjectives Player => PlayerSystem.Instance.PlayerObjectives;

    public override void UpdateView()
    {
        if (Player.CurrentZoneMasteryObjective?.Tuning is not { } category)
            return;
        var definitions = DefinitionSystem.Instance;
        zoneNameText.Phrase = Phrase.Key(definitions.GetMapZoneFromCategoryName(category)?.ZoneLocalizationKey ?? "");
        Banner.Load(category.HeaderTemplate, category.RecipeReward);
        totalProgressController.Reload();
        var steps = (definitions.GetObjectivesDefinitionsByCategory(category.Name) ?? [])
            .Where(objective => Player.AreRequirementsMetForObjective(objective.Name))
            .OrderBy(objective => objective.RecommendedOrder)
            .Select(objective => objective.Name);
        Show(steps, Player.IsObjectiveReadyToCollect, Player.IsObjectiveClaimed);
    }

    protected override void Fill(ZoneMissionController row, string key, Action? close) =>
        row.Load(DefinitionSystem.Instance.GetObjectiveDefinition(key)!, close);
}
