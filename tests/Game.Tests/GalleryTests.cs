namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class GalleryTests : IDisposable
{
    readonly GameFixture game = new();

    public static MatrixTheoryData<string, string> Pages => new(GalleryScene.Pages, ["en-US", "es-ES", "ru-RU", "ar-SA"]);

    public GalleryTests()
    {
        game.Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        game.Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Pages))]
    public void A_page_opens_whole_and_no_text_leaves_its_place(string page, string language)
    {
        LocalizationSystem.Instance.Speak(language);
        using var log = Log.Capture();
        var gallery = game.Stage.Instantiate(() => new GalleryScene());
        game.Frames(1);
        gallery.Show(page);
        game.Frames(2);

        Assert.Empty(log.Lines);
        foreach (var text in gallery.Object.FindAll<Text>())
        {
            var widest = text.Lines.Max(line => line.Width);
            Assert.True(widest <= text.Width + 1, $"\"{text.Value}\" is {widest} wide in a box of {text.Width}");
        }
    }

    [Fact]
    public void Games_side_by_side_write_and_draw_on_their_own()
    {
        using var log = Log.Capture();
        Parallel.For(0, 4, _ =>
        {
            using var side = new GameFixture();
            var gallery = side.Stage.Instantiate(() => new GalleryScene());
            foreach (var page in GalleryScene.Pages.Except(["Languages"]))
            {
                gallery.Show(page);
                side.Frames(2);
            }
        });
        Assert.Empty(log.Lines);
    }
}
