namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class ContentDirectorTests : ScreenFixture
{
    [Theory]
    [InlineData(ContentDefinition.ContentBehavior.Deactivate, "1, 2", 1)]
    [InlineData(ContentDefinition.ContentBehavior.Destroy, "2", 2)]
    public void A_pane_that_was_left_is_kept_or_made_anew(ContentDefinition.ContentBehavior behavior, string heard, int made)
    {
        var count = 0;
        Pane Make()
        {
            count++;
            return new Pane();
        }

        var director = Show(new ContentDirector
        {
            Definitions = [new("a", Make) { DeselectBehavior = behavior }, new("b", () => new Pane())],
        });
        director.LoadContent("a", 1);
        Wait(0.1);
        director.LoadContent("b", 0);
        Wait(0.1);
        director.LoadContent("a", 2);
        Wait(0.1);

        var pane = Shown(director);
        Assert.Equal(heard, string.Join(", ", pane.Heard));
        Assert.Equal(made, count);
    }

    [Fact]
    public void A_pane_made_before_it_was_wanted_appears_with_its_pictures()
    {
        var director = Show(new ContentDirector
        {
            Definitions = [new("a", () => new Pane { Waits = true }) { InstantiateContentOnWake = true }],
        });
        Assert.Empty(director.Object.FindAll<Pane>());
        director.LoadContent("a", 1);
        Wait(0.1);
        var pane = Shown(director);
        Assert.False(pane.Canvas.Enabled);
        pane.Arrive!(null);
        Wait(0.1);
        Assert.True(pane.Canvas.Enabled);
    }

    [Fact]
    public void Only_the_pane_chosen_last_appears()
    {
        var director = Show(new ContentDirector
        {
            Definitions = [new("a", () => new Pane { Waits = true }), new("b", () => new Pane { Waits = true })],
        });
        director.LoadContent("a", 1);
        var first = Shown(director);
        Wait(0.1);
        director.LoadContent("b", 2);
        first.Arrive!(null);
        Wait(0.1);

        var second = Shown(director);
        Assert.False(first.IsAlive);
        Assert.False(second.Canvas.Enabled);
        Assert.True(IsLoading(director));

        second.Arrive!(null);
        Wait(0.1);
        Assert.True(second.Canvas.Enabled);
        Assert.False(IsLoading(director));
    }

    [Fact]
    public void An_area_emptied_while_its_pane_loads_shows_nothing()
    {
        var director = Show(new ContentDirector { Definitions = [new("a", () => new Pane { Waits = true })] });
        director.LoadContent("a", 1);
        Wait(0.1);
        director.UnLoadContent();
        Assert.False(IsLoading(director));
        Assert.Empty(director.Object.FindAll<Pane>());

        director.LoadContent("a", 1);
        director.UnLoadContent();
        Wait(0.2);
        Assert.False(IsLoading(director));
    }

    [Fact]
    public void A_popup_waits_for_the_pictures_of_the_pane_inside_it()
    {
        var popup = new Frame();
        Popups.ShowCustomPopup(popup);
        Wait(Arrival);
        var pane = Shown(popup.Director);
        Assert.False(popup.Canvas.Enabled);

        pane.Arrive!(null);
        Wait(Arrival);
        Assert.True(popup.Canvas.Enabled);
        Assert.True(pane.Canvas.Enabled);

        // From now on panes wait by themselves.
        popup.Director.LoadContent("b", 1);
        Wait(0.1);
        Assert.True(IsLoading(popup.Director));
    }

    static Pane Shown(ContentDirector director) => director.Object.FindAll<Pane>().Single();

    static bool IsLoading(ContentDirector director) => director.Object.FindBelow<ContentDimmer>() is not null;

    sealed class Pane : Content<int>
    {
        public bool Waits { get; init; }

        public List<int> Heard { get; } = [];

        public Action<Sprite?>? Arrive { get; private set; }

        public override void Load(int payload)
        {
            Heard.Add(payload);
            if (Waits)
                Arrive = GetPreloadCallback<Sprite>(1, _ => { });
        }
    }

    sealed class Frame : Popup
    {
        public Frame() => Children =
        [
            Director = new ContentDirector
            {
                Definitions = [new("a", () => new Pane { Waits = true }), new("b", () => new Pane { Waits = true })],
            },
        ];

        public ContentDirector Director { get; }

        public override void StartPopup() => Director.LoadContent("a", 1);
    }
}
