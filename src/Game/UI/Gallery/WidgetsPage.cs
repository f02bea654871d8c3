/*
 * Gathers widgets that many screens share on one scrolling page, each under a title. The
 * constructor only places them; those that need data are kept in fields, and Started fills them
 * afterwards from fixed values or from the game's definitions. Where definitions are missing, the
 * widget keeps its place but is not loaded. The small static methods at the end make the rows and
 * buttons that the constructor repeats.
 */
namespace Kelvarn.UI;

using Kelvarn.Debug;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Missions;
using Kelvarn.News;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>The parts that stand in many screens, in each of their states.</summary>
sealed class WidgetsPage : Holder
{
    readonly ProgressBar progress = new(Tone.Green) { Name = "Progress" };
    /// <summary>
    /// Stands in the layout right below the tab bar and is also given to it as the wrapper for its
    /// content, so both uses must stay the same object.
    /// </summary>
    readonly Holder pages = new() { Name = "Pages", Height = 64 };
    readonly GenericBreadcrumbController breadcrumb = new() { Name = "Breadcrumb" };
    readonly InformationBulletListController bullets = new();
    readonly GenericInfoItemController section = new() { Name = "Section" };

    /// <summary>
    /// Content is a function, so the row is not made here but whenever the drawer calls for it.
    /// </summary>
    readonly SlideOutController drawer = new() { Inset = 0, Content = () => new Row { Inset = 0, Icon = "crate", Text = "Here I was all the time" } };
    /// <summary>
    /// The same widget in two outcomes: one gets an entry with rank 2, the other no entry and
    /// NOT_FOUND.
    /// </summary>
    readonly FinalRankingItemController ranked = new(), unranked = new();

    readonly ConvoyItemTileController[] cargo = [new(), new(), new()];

    readonly PromotionalPopupItemController promotedPack = new() { Height = 440 };

    /// <summary>
    /// The battle is set here because Started calls Load without handing over anything.
    /// </summary>
    readonly EnemySquadContent enemy = new() { BattleData = SampleBattle.Against(mission: 17) };

    /// <summary>
    /// Fields are placed here still empty. The locked tab has no template, unlike the other three,
    /// each of which makes a Page of its own.
    /// </summary>
    public WidgetsPage()
    {
        Place = Place.Fill;
        var spinner = new Holder { Height = 100, Children = [new LoadingSpinner()] };
        AddChildren(new ScreenFrame
        {
            Icon = "grid",
            Title = "WIDGETS",
            Children =
            [
                new ScrollView
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new VerticalLayout
                        {
                            Padding = 16,
                            Spacing = 14,
                            Children =
                            [
                                new SectionTitle("TABS WITH PAGES"),
                                new TabBarController
                                {
                                    ContentWrapper = pages,
                                    Tabs =
                                    [
                                        new("HUD_MISSIONS") { TabContentTemplate = () => new Page(Phrase.Key("TIP_3")) },
                                        new("HUD_HEROES") { TabContentTemplate = () => new Page(Phrase.Key("TIP_5")) },
                                        new("HUD_ALLIANCE") { Locked = true },
                                        new("HUD_STORE") { TabContentTemplate = () => new Page(Phrase.Key("TIP_7")) },
                                    ],
                                },
                                pages,
                                new SectionTitle("AN ENEMY AND HIS SQUAD"),
                                new Holder { Height = 230, Children = [enemy] },
                                new SectionTitle("HOLD THEM TO LEARN MORE"),
                                Line(
                                    Explained("Left", Phrase.Key("ITEM_STEEL_DESCRIPTION"), Tooltip.TooltipJustify.Left),
                                    Explained("Middle", Phrase.Key("HUD_HELP"), Tooltip.TooltipJustify.Center),
                                    Explained("Right", Phrase.Key("TIP_1"), Tooltip.TooltipJustify.Right)),
                                new SectionTitle("BADGES AND WAYS BACK"),
                                new HorizontalLayout
                                {
                                    Spacing = 12,
                                    Padding = new Edges(0, 0, 0, 20),
                                    Children = [Counted("1", 1), Counted("98", 98), Counted("99", 99), Waiting(), breadcrumb],
                                },
                                new SectionTitle("MORE TO THE SIDE"),
                                new ScrollForMoreArrowController(new ScrollView
                                {
                                    Place = Place.Fill,
                                    IsHorizontal = true,
                                    IsVertical = false,
                                    Children = [new HorizontalLayout { Spacing = 12, Children = Crates() }],
                                }) { Name = "Sideways", Height = 96 },
                                new SectionTitle("PROGRESS"),
                                progress,
                                Line(
                                    new ActionButton(Tone.Grey)
                                    {
                                        Label = "EMPTY",
                                        Clicked = () => progress.ResetProgressAnimate(Eases.Out),
                                        Grow = new(1, 0),
                                    },
                                    new ActionButton
                                    {
                                        Label = "FILL",
                                        Clicked = () => progress.CompleteProgressAnimate(Eases.Out),
                                        Grow = new(1, 0),
                                    }),
                                new SectionTitle("SWITCHES WITH NAMES"),
                                new KelvToggle(Phrase.Key("GUILD_PERMISSION_EVENT")) { IsOn = true },
                                new KelvToggle(Phrase.Key("GUILD_PERMISSION_APPLICATIONS")) { IsInteractable = false },
                                new SectionTitle("HELP"),
                                section,
                                bullets,
                                new SectionTitle("FROM THE SIDE"),
                                new Holder { Height = 76, Children = [drawer] },
                                new ActionButton(Tone.Grey) { Name = "Drawer", Label = "IN AND OUT", Clicked = SlideDrawer },
                                new SectionTitle("WHAT A CONVOY BRINGS"),
                                Line(cargo),
                                new SectionTitle("HOW AN EVENT HAS ENDED"),
                                ranked,
                                unranked,
                                new SectionTitle("A PACK AMONG THE NEWS"),
                                promotedPack,
                                new SectionTitle("LOADING"),
                                spinner,
                            ],
                        },
                    ],
                },
            ],
        });
    }

    protected override void Started()
    {
        // A start at 35 percent leaves room to move both ways, so the EMPTY and FILL buttons each
        // have something to animate.
        progress.SetProgress(0.35f);
        enemy.Load();
        // Zip stops at the shorter side, so a fourth tile would stay unfilled until a fourth item
        // is named here.
        foreach (var (tile, item) in cargo.Zip(["oil", "steel", "silver"]))
            tile.PopulateContent(new InventoryItem(item, 1_500, -1));
        // Existing with its null checks lets the page open without definitions. Without them, or
        // without this event, both rows are skipped. Each row is told its tiers and its type of
        // leaderboard by Begin before it gets a result.
        if (DefinitionSystem.Existing?.GetEventDefinition("season") is { } contest)
        {
            ranked.Begin(contest.LeaderboardSoloTierType, LeaderboardType.Player);
            ranked.LeaderboardEntity(new LeaderboardEntity(Rank: 2), Error.NONE);
            unranked.Begin(contest.LeaderboardSoloTierType, LeaderboardType.Guild);
            unranked.LeaderboardEntity(null, Error.NOT_FOUND);
        }
        // Takes the first pack, in the order of the carousel, whose display period includes the
        // server's present time. What is shown can therefore change with the day, and when no pack
        // fits nothing is loaded.
        if (DefinitionSystem.Existing?.Tables.StoreMain.Find(StoreMainDefinition.BundleDepartment)?.Carousel.AllPacks
            .FirstOrDefault(pack => pack.Display.Includes(Manager.ServerNowUtc)) is { } offered)
            promotedPack.LoadPacks(offered, () => { });
        // Two steps that do nothing when taken, so that the breadcrumb has a path to go back on.
        breadcrumb.PushBreadcrumb(() => { });
        breadcrumb.PushBreadcrumb(() => { });
        var sections = DefinitionSystem.Existing?.GetInformationDefinition(SampleHelp.Key)?.Sections;
        // Null fails this pattern as well, so it covers missing definitions, a missing help entry
        // and too few sections. With just one section neither widget is loaded, not even the
        // first. Anything that does not depend on the help has to go above this return.
        if (sections is not { Count: > 1 })
            return;
        section.Load(sections[0]);
        // Only the first list of bullets in the second section is used. If that section has none,
        // Load is given null.
        bullets.Load(sections[1].Components.OfType<InformationBullets>().FirstOrDefault());
    }

    void SlideDrawer()
    {
        // Only a drawer that is exactly Closed is opened; in any other state the button closes it.
        if (drawer.State == SlideOutController.SlideOutState.Closed)
            drawer.Open();
        else
            drawer.Close();
    }

    /// <summary>
    /// Nine buttons of 96 with 12 between them come to 9 × 96 + 8 × 12 = 960, which gives the
    /// sideways list something to scroll. The numbers run from Crate1 to Crate9.
    /// </summary>
    static Component[] Crates() =>
        [.. Enumerable.Range(1, 9).Select(number => new SquareButton("crate", $"Crate{number}") { Width = 96 })];

    /// <summary>
    /// The cargo tiles are passed as their own array, not copied into a new one, so parts may
    /// really be an array of a narrower type. Storing another kind of component in it would throw.
    /// </summary>
    static HorizontalLayout Line(params Component[] parts) => new() { Spacing = 12, Children = parts };

    /// <summary>
    /// The name serves twice: "Left" stays the button's name and becomes "LEFT" as its label. Equal
    /// Grow values let the three buttons share the line evenly.
    /// </summary>
    static ActionButton Explained(string name, Phrase text, Tooltip.TooltipJustify justify)
    {
        var button = new ActionButton(Tone.Grey) { Name = name, Label = name.ToUpperInvariant(), Grow = new(1, 0) };
        // The tooltip is a component on the button's own object and not a child, so it takes no
        // room in the layout.
        button.Object.Add(new TooltipComponent { Label = text, TooltipJustification = justify });
        return button;
    }

    /// <summary>
    /// The name is the count as text, so each button can be told apart by the number it should
    /// show.
    /// </summary>
    static SquareButton Counted(string name, int count) => new("mail", name) { Count = count };

    static SquareButton Waiting()
    {
        var button = new SquareButton("daily", "Gift");
        // The mark is set on the badge itself, since Count only takes a number.
        button.Badge.SetExclamationPoint();
        return button;
    }

    /// <summary>
    /// Content for one tab, holding a single quiet phrase. The tab templates create it, so it
    /// carries no state that the page would have to keep.
    /// </summary>
    sealed class Page : TabContentController
    {
        public Page(Phrase text) => AddChildren(new Label(text) { Place = Place.Fill, Align = Anchor.Center, IsQuiet = true });
    }
}
