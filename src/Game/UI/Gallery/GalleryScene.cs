/*
 * Runs the gallery: it sets up the systems that screens need, waits for the sample player and then
 * shows one page at a time. SampleBase is given Begin, which marks the scene complete and shows
 * the page remembered so far. Keys and buttons go through Turn, callers with a name through Show,
 * and both end in the Show that takes an index. That method replaces the page in the holder and
 * the world behind it.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>
/// Shows every part of the style kit as it is used, a page for each kind of screen. The arrow keys and the two small
/// buttons at the left edge turn the pages.
/// </summary>
public sealed class GalleryScene : Component, IUpdated
{
    /// <summary>
    /// Pages and worlds are held as functions, so they are made when shown and not when the table
    /// is. A null MakeWorld means that nothing stands behind the page; an empty Holder, as for
    /// Desert, leaves the world alone in view.
    /// </summary>
    static readonly (string Name, Func<Component> Make, Func<Component>? MakeWorld)[] pages =
    [
        ("Home", () => new HomePage(), () => new WorldScene()),
        ("Desert", () => new Holder(), () => new WorldScene("Desert")),
        ("Arctic", () => new Holder(), () => new WorldScene("Arctic")),
        ("Popup", () => new PopupPage(), () => new WorldScene()),
        ("Screen", () => new ScreenPage(), null),
        ("Popups", () => new PopupsPage(), () => new WorldScene()),
        ("Game", () => new GamePage(), null),
        ("Widgets", () => new WidgetsPage(), null),
        ("Controls", () => new ControlsPage(), null),
        ("Effects", () => new EffectsPage(), null),
        ("Framework", () => new DemosPage(), null),
        ("Lists", () => new ListsPage(), null),
        ("Texts", () => new TextsPage(), null),
        ("Languages", () => new LanguagesPage(), null),
        ("Models", () => new ModelsPage(), () => new ModelYard()),
    ];

    readonly Holder shown;
    /// <summary>
    /// Null while the page shown has no world.
    /// </summary>
    Component? world;
    int page;

    public GalleryScene() => Children =
    [
        new UISystem(),
        new FullscreenSystem(),
        new PopupSystem(),
        new EventManager(),
        new BackKey(),
        new SampleBase(Begin),
        new BattleSystem(),
        new DialogSystem(),
        new Canvas
        {
            Name = "Gallery",
            Children =
            [
                new Column { Children = [shown = new Holder { Place = Place.Fill, Name = "Page" }] },
                new VerticalLayout
                {
                    Name = "Pages",
                    Place = Place.Left,
                    Spacing = 2,
                    Children =
                    [
                        new Turner("right") { Name = "Next", Clicked = () => Turn(1) },
                        new Turner("left") { Name = "Previous", Clicked = () => Turn(-1) },
                    ],
                },
            ],
        },
    ];

    /// <summary>All is known about the player whose game it shows.</summary>
    public bool IsComplete { get; private set; }

    public static IEnumerable<string> Pages => pages.Select(page => page.Name);

    /// <summary>
    /// The name has to be one of Pages, letter for letter, since the index found is used as it is.
    /// </summary>
    public void Show(string name) => Show(Array.FindIndex(pages, page => page.Name == name));

    public void Update()
    {
        // The keys are asked one after the other, so both in one frame turn forward and back to
        // the same page.
        if (Keys.WasPressed(Key.Right))
            Turn(1);
        if (Keys.WasPressed(Key.Left))
            Turn(-1);
    }

    // Hundreds of tables are read, one a frame.
    protected override void Started() => Stage.Current.Window.IsHurried = true;

    /// <summary>
    /// IsComplete has to be set before Show, which otherwise only notes the index and returns.
    /// </summary>
    void Begin()
    {
        Stage.Current.Window.IsHurried = false;
        SampleHelp.Add();
        IsComplete = true;
        Show(page);
    }

    /// <summary>
    /// Adding the length keeps the sum from going below zero: with 15 pages, back from 0 is (0 - 1
    /// + 15) % 15 = 14, and on from 14 is 0.
    /// </summary>
    void Turn(int by) => Show((page + by + pages.Length) % pages.Length);

    void Show(int index)
    {
        // Kept even before the player is ready, so that Begin opens the page asked for last.
        page = index;
        if (!IsComplete)
            return;
        foreach (var old in shown.Object.Children.ToArray())
            old.Destroy();
        world?.Object.Destroy();
        world = pages[index].MakeWorld?.Invoke();
        if (world is not null)
            AddChildren(world);
        shown.AddChildren(pages[index].Make());
    }

    sealed class Turner : Button
    {
        public Turner(string icon)
        {
            Size = new(26, 44);
            Object.Add(new Image(Plates.Chip));
            AddChildren(new Sign(icon, 22));
        }
    }
}
