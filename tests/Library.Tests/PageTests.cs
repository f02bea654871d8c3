/*
 * Tests when a page becomes visible, what happens to it when another is chosen, and how pictures
 * that load late are put in. A page asks for its content in Load, through callbacks that either
 * hold it back or may answer later. The tests keep those callbacks and call them in an awkward
 * order, then compare the canvas, the image or the log with what should have come of it.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using XKCore;
using ContentBehavior = Kelvarn.UI.ContentDefinition.ContentBehavior;

public sealed class PageTests : InterfaceFixture
{
    readonly List<string> log = [];
    /// <summary>
    /// Each request adds its callback here, so one call answers them all, whereas the field below
    /// keeps only the latest.
    /// </summary>
    Action<string?>? arrives;
    Action<string?>? late;

    [Fact]
    public void A_page_is_seen_once_it_has_what_it_waits_for_and_comes_back_as_its_definition_says()
    {
        var director = Show(new ContentDirector
        {
            Definitions =
            [
                new ContentDefinition("slow", () => new Page { Asks = Ask }) { DeselectBehavior = ContentBehavior.Deactivate },
                new ContentDefinition("quick", () => new Page { Asks = _ => log.Add("quick") }),
            ],
        });
        director.LoadContent("slow");
        var slow = director.Object.FindBelow<Page>()!;
        // The page exists at once, but its canvas stays off while a preload callback is open.
        Assert.False(slow.Canvas.Enabled);
        Frames(2);
        // It is asked for again while it waits.
        director.LoadContent("slow");
        Frames(2);
        // An answer that comes before the page can be seen is held back and not lost, as the log
        // shows further down.
        late!("late");
        Assert.Equal((false, 0), (slow.Canvas.Enabled, log.Count));
        arrives!("waited for");
        Frames(1);
        Assert.True(slow.Canvas.Enabled);
        // The page was loaded twice, so the preload answers twice. "late" is last although it was
        // called first.
        Assert.Equal(["waited for", "waited for", "late"], log);

        log.Clear();
        foreach (var id in new[] { "quick", "slow", "quick" })
        {
            director.LoadContent(id);
            Frames(2);
            Assert.Equal(id == "slow", slow.Object.IsActive);
        }
        // The slow page was only deactivated, but the quick one is made and loaded anew each time,
        // hence two entries.
        Assert.Equal(["quick", "quick"], log);
    }

    [Fact]
    public void A_picture_that_comes_late_fades_in_and_only_the_last_one_asked_for_is_shown()
    {
        var image = Show(new Image { Colour = Colour.White.Fade(0.5f) });
        // Read before a load method touches the colour. The fade must end at this value and not at
        // full opacity.
        var usual = image.Colour.A;
        var (old, wanted) = (new Plate(), new Plate());
        var first = new FadeInImageLoadMethod(image).GetAsyncLoadMethod();
        var second = new FadeInImageWithSpinnerLoadMethod(image, image.Object, () => new Kelvarn.UI.LoadingSpinner()).GetAsyncLoadMethod();
        Assert.NotNull(image.Object.FindBelow<Kelvarn.UI.LoadingSpinner>());
        // The answers come in the wrong order on purpose: the older request must not replace the
        // picture of the newer one.
        second(wanted);
        first(old);
        Assert.Same(wanted, image.Sprite);
        // The picture is set at once but begins invisible and is faded in over the next frames.
        Assert.Equal(0, image.Colour.A);
        Frames(6);
        Assert.Equal(usual, image.Colour.A);
        Assert.Null(image.Object.FindBelow<Kelvarn.UI.LoadingSpinner>());
    }

    [Fact]
    public void A_picture_that_is_there_already_is_seen_at_once_where_another_was_awaited()
    {
        var image = Show(new Image { Colour = Colour.White.Fade(0.5f) });
        var (usual, wanted) = (image.Colour, new Plate());
        var late = new FadeInImageLoadMethod(image).GetAsyncLoadMethod();
        // A preloaded picture overtakes the request still open on the same image, so the late
        // plate is ignored and nothing fades.
        new FadeInImageLoadMethod(image).GetPreloadMethod()(wanted);
        late(new Plate());
        Assert.Equal((wanted, usual), (image.Sprite, image.Colour));
    }

    [Fact]
    public void A_page_doesnt_wait_for_what_must_be_fetched_first()
    {
        using var errors = Log.Capture();
        // The assets are given a random path, so the icon isn't there and can't be answered from
        // what is at hand.
        Game.Set(new Quorvel.App.Assets(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var system = Stage.Instantiate(() => new AssetSystem());
        system.SetDriver(new AssetSystemDriverDefault());
        system.InitSystem();
        var page = new Page
        {
            Asks = page => GenericPreloaderUtility.GetGenericPreloaderOrDefault(page.Object).LoadAsset(
                new("Sprites", "icon"), "tank", new GenericLoadMethod<Sprite>(sprite => log.Add($"{sprite is null}"))),
        };
        var director = Show(new ContentDirector { Definitions = [new ContentDefinition("page", () => page)] });
        director.LoadContent("page");
        Frames(2);
        Assert.True(page.Canvas.Enabled);
        // The answer is awaited only after the canvas was found enabled. It is null, which the
        // page logs as "True".
        Until(() => log.Count > 0);
        Assert.Equal(["True"], log);
    }

    void Ask(Page page)
    {
        arrives += page.GetPreloadCallback<string>(log.Add!);
        late = page.GetAsyncLoadCallback<string>(log.Add!);
    }

    sealed class Page : Content
    {
        public required Action<Page> Asks { get; init; }

        public override void Load() => Asks(this);
    }
}
