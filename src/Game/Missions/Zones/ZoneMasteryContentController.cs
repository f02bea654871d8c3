namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Objectives;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>All steps of the zone that the player is to master, and what waits at the end of them.</summary>
public sealed class ZoneMasteryContentController : Content<Action>
{
    readonly PrizeBanner banner;
    readonly Label zoneNameText;
    readonly ZoneMissionsCompletionProgressController totalProgressController;
    readonly ScrollList<string> zoneObjectives;
    Action? closeAction;

    public ZoneMasteryContentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            banner = new PrizeBanner
            {
                Note = zoneNameText = new Label("", TextKind.Title) { HasEdge = true, Colour = Colour.White, InCapitals = true },
                Foot = totalProgressController = new ZoneMissionsCompletionProgressController(),
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    zoneObjectives = new ScrollList<string>(new InfinityVerticalScrollRect(
                        new VerticalLayout { Padding = 12, Spacing = 8 })
                    {
                        Scrollbar = new ListBar(),
                    })
                    {
                        Rows =
                        {
                            {
                                () => new ZoneMissionController(),
                                (row, key) => row.Load(DefinitionSystem.Instance.GetObjectiveDefinition(key)!, closeAction)
                            },
                        },
                        Empty = new EmptyNote("objectives", Phrase.Key("OBJECTIVES_ALL_DONE")),
                    },
                ],
            },
        ],
    });

    static PlayerObjectives Player => PlayerSystem.Instance.PlayerObjectives;

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        closeAction = payload;
        UpdateObjectiveList();
    }

    public void UpdateObjectiveList()
    {
        if (Player.CurrentZoneMasteryObjective?.Tuning is not { } category)
            return;
        var definitions = DefinitionSystem.Instance;
        zoneNameText.Phrase = Phrase.Key(definitions.GetMapZoneFromCategoryName(category)?.ZoneLocalizationKey ?? "");
        banner.Load(category.HeaderTemplate, category.RecipeReward);
        totalProgressController.Reload();
        zoneObjectives.Items =
        [
            .. (definitions.GetObjectivesDefinitionsByCategory(category.Name) ?? [])
                .Where(objective => Player.AreRequirementsMetForObjective(objective.Name))
                .OrderBy(objective => Player.IsObjectiveReadyToCollect(objective.Name) ? 0 : Player.IsObjectiveClaimed(objective.Name) ? 2 : 1)
                .ThenBy(objective => objective.RecommendedOrder)
                .Select(objective => objective.Name),
        ];
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateObjectiveList());
}
