namespace Kelvarn.Base;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Tells what a building is for, and what each of its levels brings.</summary>
public sealed class BuildingInfoFullscreenController : Fullscreen<TuningBuildingLevel>
{
    readonly ScreenFrame frame;
    readonly Showcase showcase;
    readonly Paragraph buildingDescriptionText;
    readonly VerticalLayout levels;
    readonly Scroller scroller;
    UnlockableItemController? reached;

    public BuildingInfoFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "info",
            Close = () => (Back ?? Close)(),
            Children =
            [
                scroller = new Scroller
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new VerticalLayout
                        {
                            Padding = new Edges(16, 14),
                            Spacing = 12,
                            Children =
                            [
                                showcase = new Showcase(),
                                buildingDescriptionText = new Paragraph(),
                                new SectionTitle(Phrase.Key("BUILDING_LEVELS")),
                                levels = new VerticalLayout { Name = "Levels" },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    /// <summary>Opens the screen that led here; without one the base is behind it.</summary>
    public Action? Back { get; init; }

    public override void StartFullScreen() => Load(Data);

    public override bool LeavePage()
    {
        Back?.Invoke();
        return Back is not null;
    }

    public override void Reload(TuningBuildingLevel newData)
    {
        foreach (var row in levels.Object.Children.ToArray())
            row.Destroy();
        Load(newData);
        StartRoutine(ShowReached());
    }

    void Load(TuningBuildingLevel shown)
    {
        var definitions = DefinitionSystem.Instance.Lod1Definitions;
        var building = definitions.GetTuningBuilding(shown.TuningBuildingKey);
        frame.Title = building.GetTitle();
        frame.Note = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", shown.Level);
        buildingDescriptionText.Phrase = Phrase.Key(building?.DescriptionLocalizationKey ?? "");
        showcase.Picture.Show(shown);
        var allLevels = definitions.TuningBuildingLevels.Values
            .Where(level => level.TuningBuildingKey == shown.TuningBuildingKey);
        foreach (var level in allLevels)
        {
            var text = building?.IsGarage == true
                ? Phrase.Key("HERO_REPAIR_REPAIR_HEALT_RATE_TEXT", LevelGains.Write(level.GetRepairRate()))
                : LevelGains.Describe(level);
            var row = new UnlockableItemController(level.Level, text, isReached: level.Level == shown.Level);
            levels.AddChildren(row);
            if (level.Level == shown.Level)
                reached = row;
        }
    }

    public override void StartAnimateIn()
    {
        base.StartAnimateIn();
        StartRoutine(ShowReached());
    }

    /// <summary>The level that is reached may stand far down. How far is known once everything has its size.</summary>
    IEnumerator<Wait> ShowReached()
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        if (reached is not null)
            scroller.Reveal(reached.Box);
    }
}

/// <summary>A line for each level of a building.</summary>
sealed class UnlockableItemController : HorizontalLayout
{
    public UnlockableItemController(int level, Phrase description, bool isReached)
    {
        (Padding, Spacing, Align) = (new Edges(14, 10), 14, Anchor.Left);
        Object.Add(new Image { Colour = Palette.Shade(level % 2 == 0 ? 12 : 28), TakesPointer = false });
        AddChildren(
            new Label(level.ToString(CultureInfo.CurrentCulture))
            {
                Width = 34,
                Align = Anchor.Center,
                Colour = isReached ? Palette.Amber : Palette.Quiet,
                IgnoreLocalizationAligment = true,
            },
            new Paragraph(description, TextKind.Value) { Grow = new(1, 0), Colour = isReached ? Palette.Text : Palette.Quiet });
    }
}
