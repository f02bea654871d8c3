namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// Shows every part of the style kit as it is used, a page for each kind of screen. The arrow keys and the two small buttons at the
/// left edge turn the pages.
/// </summary>
public sealed class GalleryScene : Component, IUpdated
{
    static readonly (string Name, Func<Component> Make)[] pages =
    [
        ("Home", () => new HomePage()),
        ("Popup", () => new PopupPage()),
        ("Screen", () => new ScreenPage()),
        ("Controls", () => new ControlsPage()),
        ("Texts", () => new TextsPage()),
    ];

    readonly Holder shown;
    int page;

    public GalleryScene() => Children =
    [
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
                    Children = [new Turner("right") { Name = "Next", Clicked = () => Turn(1) }, new Turner("left") { Name = "Previous", Clicked = () => Turn(-1) }],
                },
            ],
        },
    ];

    public static IEnumerable<string> Pages => pages.Select(page => page.Name);

    public void Show(string name) => Show(Array.FindIndex(pages, page => page.Name == name));

    public void Update()
    {
        if (Keys.WasPressed(Key.Right))
            Turn(1);
        if (Keys.WasPressed(Key.Left))
            Turn(-1);
    }

    protected override void Started() => Show(page);

    void Turn(int by) => Show((page + by + pages.Length) % pages.Length);

    void Show(int index)
    {
        page = index;
        foreach (var old in shown.Object.Children.ToArray())
            old.Destroy();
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
