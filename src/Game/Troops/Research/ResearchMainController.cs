/*
 * Shows what the armory is studying, with its progress, above a two-column grid of research trees.
 * Load keeps the callback for a chosen tree, puts the building on the bench and calls
 * UpdateResearchState, which runs again whenever the player changes. That method reads the queue
 * and the definitions afresh each time, so no copy of them has to be kept in step. The tiles are
 * ResearchCategoryItemControllers, which add up the levels of their tree and hand a tap back to
 * the callback.
 */
namespace Kelvarn.Troops;

using Kelvarn.Base;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the armory is working on, and the fields in which it can go on.</summary>
public sealed class ResearchMainController : Content<Action<ResearchTreeDefinition>>
{
    readonly ResearchBench bench;
    readonly ActivityBar progress;
    readonly ScrollView scroll;
    readonly ItemList<ResearchTreeDefinition> categories;
    /// <summary>
    /// Tiles read this field when they are tapped, not when they are filled, so the callback of the
    /// latest Load is the one that runs. Until the first Load it does nothing.
    /// </summary>
    Action<ResearchTreeDefinition> categorySelected = _ => { };

    public ResearchMainController() => Children =
    [
        new Image(Plates.Screen) { Inset = 0 },
        new VerticalLayout
        {
            Inset = 0,
            Children =
            [
                bench = new ResearchBench { Height = 420, Grow = new(0, 1) },
                new Holder
                {
                    Layout = new VerticalLayout { Padding = new Edges(14, 12, 14, 0) },
                    Children = [progress = new ActivityBar { Active = false }],
                },
                scroll = new Scroller
                {
                    Children =
                    [
                        categories = new ItemList<ResearchTreeDefinition>(
                            new GridLayout { Columns = 2, Cell = new(0, 300), Spacing = 12, Padding = new Edges(14, 12) })
                        {
                            KeyOf = tree => tree.Key,
                            Rows =
                            {
                                {
                                    () => new ResearchCategoryItemController(),
                                    (tile, tree) => tile.Load(tree, () => categorySelected(tree))
                                },
                            },
                        },
                    ],
                },
            ],
        },
    ];

    static PlayerBuilding? Armory => BuildingWays.FirstOf(ResearchFullscreenController.BuildingType);

    public override void Load(Action<ResearchTreeDefinition> category)
    {
        categorySelected = category;
        if (Armory is { } armory)
            bench.Building = armory.TuningBuildingLevel;
        UpdateResearchState();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateResearchState());
        // Comes after the grid has been given its trees, because Follow waits one frame, puts the
        // list back to the share kept under this building type, and from then on records where it
        // stands.
        StartRoutine(ResearchPlaces.Follow(scroll, ResearchFullscreenController.BuildingType));
    }

    void UpdateResearchState()
    {
        categories.Items = DefinitionSystem.Instance.GetResearchTreeDefinitionsByBuildingType(ResearchFullscreenController.BuildingType);
        var building = Armory?.InstanceId ?? "";
        var study = PlayerSystem.Instance.PlayerResearch.ResearchQueueByBuilding.GetValueOrDefault(building);
        var research = study is null ? null : DefinitionSystem.Instance.GetResearchDefinition(study.SkillKey);
        // Null takes the art away and brings back the building, which Load has put there once.
        bench.Research = research;
        progress.Active = study is not null;
        // Both are needed below, the study for its state and the research for its name and level.
        // Without them the idle texts are set, and the empty level hides its label.
        if (study is null || research is null)
        {
            (bench.Title, bench.Level, bench.Note) =
                (Phrase.Key("RESEARCH_IDLE_QUEUE"), "", Phrase.Key("RESEARCH_IDLE_QUEUE_NOTE"));
            return;
        }
        var name = Localization.Get(research.LocalizationKey);
        (bench.Title, bench.Level) = (Phrase.Key(research.LocalizationKey), Phrase.Key("HUD_LEVEL", research.ResearchLevel));
        // A study whose time is up can still be in the queue, so being queued does not mean that
        // it is running; the note then names the research and the level that is complete.
        bench.Note = study.State.IsExpired()
            ? Phrase.Key("RESEARCH_COMPLETE_TEXT", name, research.ResearchLevel)
            : Phrase.Key("RESEARCH_IN_PROGRESS_QUEUE");
        if (PlayerSystem.Instance.FindActivity(ActivityKind.Research, building) is { } activity)
            progress.Load(activity);
    }
}

/// <summary>A field of research, with how far the player has come in it.</summary>
public sealed class ResearchCategoryItemController : Button
{
    readonly ResearchArt art;
    readonly Label categoryText;
    readonly Label count;
    readonly Steps steps;

    public ResearchCategoryItemController()
    {
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        // The art is cut by 13 above and below to fit the card, the gloom only below, since it
        // covers just the lowest 110.
        AddChildren(
            art = new ResearchArt(13, 13) { Inset = 0, Margin = new Edges(-10, 0, -10, 60) },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 110, Cut = new(0, 13), TakesPointer = false },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            categoryText = new Label
            {
                Place = Place.FillBottom,
                Position = new(0, 38),
                Size = new(-32, 36),
                FontSize = 28,
                Colour = Colour.White,
                HasShadow = true,
                InCapitals = true,
            },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Position = new(0, 12),
                Size = new(-32, 24),
                Spacing = 10,
                Children = [steps = new Steps { Grow = new(1, 0) }, count = new Label("", TextKind.Value)],
            });
    }

    public void Load(ResearchTreeDefinition category, Action selected)
    {
        (Name, Clicked) = (category.Key, selected);
        categoryText.Phrase = Phrase.Key(category.LocalizationKey);
        // Both sums run over the slots of the tree. With one slot at level 3 of 5 and another not
        // begun, of 10, they come to 3 and 15. A slot with nothing completed, or with no
        // definition for its group, adds 0.
        var (reached, highest) = (0, 0);
        foreach (var slot in category.Slots.Values)
        {
            reached += PlayerSystem.Instance.PlayerResearch.GetCompletedResearchBySlot(category.Key, slot.slotId)?.ResearchLevel ?? 0;
            highest += DefinitionSystem.Instance.GetMaxLevelResearchDefinitionByGroupKey(slot.researchGroup)?.ResearchLevel ?? 0;
        }
        steps.Show(reached, highest);
        // The tag spans the slash and the total, so only the reached sum keeps the label's own
        // colour: 3 of 15 reads 3/15 with the "/15" in the other one.
        count.Value = $"{reached}<color=#B9B4A4>/{highest}</color>";
        // The first slot lends the tile its picture, by the first level of its group. A tree
        // without slots gives null, the key becomes "_1", and the art is left alone unless a
        // definition is found. Loading the same bonus type again is cheap, as ResearchArt returns
        // at once.
        var first = category.Slots.Values.Select(slot => slot.researchGroup).FirstOrDefault();
        if (DefinitionSystem.Instance.GetResearchDefinition($"{first}_1") is { } research)
            art.Load(research);
    }
}
