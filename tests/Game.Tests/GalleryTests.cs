namespace Kelvarn.Tests;

using System.Collections.Concurrent;
using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.News;
using Kelvarn.UI;
using Lingrel;

public sealed class GalleryTests : IDisposable
{
    readonly GameFixture game = new();

    public GalleryTests()
    {
        game.Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        game.Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("en-US")]
    [InlineData("es-ES")]
    [InlineData("ru-RU")]
    [InlineData("ar-SA")]
    public void Every_page_and_every_screen_of_the_game_opens_whole_and_no_text_leaves_its_place(string language)
    {
        LocalizationSystem.Instance.Speak(language);
        var gallery = Open(game);
        List<string> faults = [];
        foreach (var page in GalleryScene.Pages)
        {
            Look(page, () =>
            {
                gallery.Show(page);
                game.Frames(2);
            });
        }
        foreach (var (name, open) in GameScreens.All)
        {
            Look(name, () =>
            {
                open();
                // A line of news is no screen: it only runs by.
                if (game.Stage.Roots.SelectMany(root => root.FindAll<AnnouncementMarqueeController>()).FirstOrDefault() is { } line)
                {
                    game.Frames(10);
                    line.Object.Destroy();
                    return;
                }
                var screen = game.Stage.Roots.SelectMany(root => root.FindAll<Overlay>()).Single();
                game.Until(() =>
                {
                    // Pictures load in real time, and a screen waits for them only so long by the game's clock.
                    if (screen.State > UILoadState.Preloading)
                        game.Clock.Advance(0.05);
                    return screen.State == UILoadState.Entered;
                });
            });
            PopupSystem.Instance.CloseAll(PopupType.Generic);
            FullscreenSystem.Instance!.CloseCurrentFullscreen();
            game.Frames(5);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Look(string name, Action show)
        {
            using var log = Log.Capture();
            show();
            faults.AddRange(Faults(log).Select(fault => $"{name}: {fault}"));
            foreach (var text in game.Stage.Roots.SelectMany(root => root.FindAll<Text>()))
            {
                var widest = text.Lines.Max(line => line.Width);
                if (widest > text.Width + 1)
                    faults.Add($"{name}: \"{text.Value}\" is {widest} wide in a box of {text.Width}");
                var drawn = text is LocalizedText localized ? localized.Drawn : text.Value;
                if (text.Lines.Any(line => line.End < drawn.Length && char.IsLetter(drawn[line.End]) && char.IsLetter(drawn[line.End - 1])))
                    faults.Add($"{name}: \"{text.Value}\" has a torn word");
            }
        }
    }

    [Fact]
    public void Games_side_by_side_write_and_draw_on_their_own()
    {
        ConcurrentBag<string> faults = [];
        Parallel.For(0, 4, _ =>
        {
            using var side = new GameFixture();
            var gallery = Open(side);
            using var log = Log.Capture();
            foreach (var page in GalleryScene.Pages.Except(["Languages"]))
            {
                gallery.Show(page);
                side.Frames(2);
            }
            foreach (var fault in Faults(log))
                faults.Add(fault);
        });
        Assert.Empty(faults);
    }

    /// <summary>How much the player has of anything is known to the service alone, and there is none.</summary>
    static IEnumerable<string> Faults(Log.Captured log) =>
        log.Lines.Select(line => line.Message).Where(message => !message.StartsWith("Attempting to Get Inventory", StringComparison.Ordinal));

    static GalleryScene Open(GameFixture game)
    {
        var gallery = game.Stage.Instantiate(() => new GalleryScene());
        game.Until(() => gallery.IsComplete);
        return gallery;
    }
}
