/*
 * Builds ready-made panes around a TroopStatsContentController. Info and Stats each create the one
 * element that only they have, and Make puts it below the shared picture, name, stars, count and
 * tags. The same label objects go both into the layout and into a TroopDetailsHelperController,
 * which writes to them when the pane is loaded. A label that a pane lacks is handed over as null,
 * and the helper passes over it.
 */
namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The two panes in which a screen shows a troop: what it is, and all its numbers. Each leads to the other.</summary>
public static class TroopPanes
{
    /// <param name="stage">What the troop stands on, if that shows it by itself; otherwise its picture is shown on rays of light.</param>
    public static TroopStatsContentController Info(Element? stage = null)
    {
        // The same object is laid out by Make and, through the texts, filled by the helper; two
        // separate paragraphs would leave the visible one empty.
        var description = new Paragraph("", TextKind.Value) { HasEdge = stage is not null };
        return Make(stage, "list", description, texts => texts with { Description = description });
    }

    public static TroopStatsContentController Stats(Element? stage = null)
    {
        var figures = TroopFigures.Make();
        // Six figures in three columns make two rows, 58 + 6 + 58 = 122 high without any padding.
        var board = new Holder { Layout = new GridLayout { Columns = 3, Cell = new(0, 58), Spacing = 6 }, Children = figures };
        return Make(stage, "info", board, texts => texts with { Figures = figures });
    }

    /// <summary>
    /// The function add receives an empty Texts and returns a copy with the pane's own part set, so
    /// Make needs no knowledge of which pane it builds. The name otherPane is the sign on the
    /// button that leads away: Info shows "list", Stats shows "info".
    /// </summary>
    static TroopStatsContentController Make(Element? stage, string otherPane, Element about, Func<Texts, Texts> add)
    {
        // What stands before a picture has a dark edge.
        var isOver = stage is not null;
        var name = new Label("", TextKind.Title) { FontSize = 44, InCapitals = true, Height = 50, Colour = Colour.White, HasEdge = isOver };
        var (level, type, aim) = (
            new Label { Colour = Palette.Amber, HasEdge = isOver }, new Label { HasEdge = isOver }, new Label { HasEdge = isOver });
        // The height sets the size of the signs: the helper makes each 6 smaller than the row,
        // here 30.
        var tags = new ReadingLine { Height = 36, Spacing = 8 };
        var picture = new Photo { Name = "Picture", Inset = new(4, 4, 4, 40) };
        var stars = new TierStars(TierStars.OfTroops, 26);
        var count = new Label("", TextKind.Title) { FontSize = 38, Align = Anchor.Right, Height = 44, HasEdge = isOver };
        var counted = new Label("", TextKind.Caption) { Align = Anchor.Right, Height = 24, HasEdge = isOver };
        var texts = add(new Texts());
        // With a stage there is no picture to load, so VehicleImage is null and the helper asks
        // for no sprite. Without figures, the null-conditional access skips the index and Value
        // together, so all six number labels are null and no stats are worked out.
        var details = new TroopDetailsHelperController
        {
            VehicleImage = stage is null ? picture : null,
            NameText = name,
            TroopLevelText = level,
            TypeText = type,
            TargetingText = aim,
            RpsTagsContent = tags,
            DescriptionText = texts.Description,
            HealthText = texts.Figures?[0].Value,
            DamageText = texts.Figures?[1].Value,
            DPSText = texts.Figures?[2].Value,
            AttackSpeedText = texts.Figures?[3].Value,
            CritChanceText = texts.Figures?[4].Value,
            CritValueText = texts.Figures?[5].Value,
        };
        // Needs the helper to exist already, since a click on the tags calls its explanation of
        // the classes.
        var classes = new Button { Name = "Classes", Height = 56, Layout = new HorizontalLayout { Align = Anchor.Center }, Clicked = details.OnRPSInfoClick };
        classes.Object.Add(new Image { Colour = Colour.Clear });
        classes.AddChildren(tags);
        var change = new SignButton(otherPane) { Name = "ChangeView" };
        var pane = new TroopStatsContentController
        {
            TroopDetails = details,
            TierStartImages = stars,
            TrainedCountText = count,
            TrainedText = counted,
            Children =
            [
                details,
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Padding = new Edges(16, 10),
                    Spacing = 6,
                    Children =
                    [
                        new Holder
                        {
                            // The picture joins the tree only when no stage is given, by the same
                            // test that decides whether the helper gets it.
                            Grow = new(0, 1),
                            Children = stage is null
                                ? [new Image(Rays.Steel) { Inset = 0, Cut = new(13), TakesPointer = false }, picture]
                                : [stage],
                        },
                        new ReadingLine
                        {
                            Spacing = 12,
                            Children =
                            [
                                new VerticalLayout { Grow = new(1, 0), Children = [name, stars] },
                                new VerticalLayout { Width = 176, Children = [count, counted] },
                                change,
                            ],
                        },
                        new ReadingLine { Spacing = 14, Height = 36, Children = [classes, level, type, aim] },
                        about,
                    ],
                },
            ],
        };
        // Can only be wired here: the handler belongs to the pane, and the pane already holds this
        // button among its children. A click does nothing until the pane's Load has stored an
        // action.
        change.Clicked = pane.OnChangeViewClicked;
        return pane;
    }

    /// <summary>What only one of the panes has.</summary>
    sealed record Texts(Label? Description = null, IReadOnlyList<TroopFigure>? Figures = null);
}

/// <summary>
/// The order of the array is a contract: Make in TroopPanes ties each stat to its figure by index,
/// 0 for health to 5 for critical damage. A figure moved here without its index there would show
/// its number under the wrong name.
/// </summary>
static class TroopFigures
{
    /// <summary>Health, damage, damage a second, attack speed, critical chance and critical damage.</summary>
    public static TroopFigure[] Make() =>
    [
        new("health", "STAT_HEALTH"), new("damage", "STAT_DAMAGE"), new("explosion", "STAT_DPS"),
        new("speed", "STAT_ATTACK_SPEED"), new("target", "STAT_CRIT_CHANCE"), new("attack", "STAT_CRIT_DAMAGE"),
    ];
}

/// <summary>A number of a fighter, below its name.</summary>
public sealed class TroopFigure : ReadingLine
{
    public TroopFigure(string icon, string nameKey)
    {
        (Padding, Spacing) = (new Edges(10, 0), 8);
        Object.Add(new Image(Plates.Tray) { TakesPointer = false });
        AddChildren(
            new Sign(icon, 26),
            new VerticalLayout
            {
                Grow = new(1, 0),
                Children = [new Label(Phrase.Key(nameKey), TextKind.Caption) { IsQuiet = true, Height = 22 }, Value],
            });
    }

    /// <summary>
    /// The initializer runs before the constructor's body, so the label exists when the constructor
    /// places it below the name.
    /// </summary>
    public Label Value { get; } = new("", TextKind.Button) { Height = 28 };
}
