namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class GalleryTests : IDisposable
{
    readonly GameFixture game = new();

    public static TheoryData<string> Pages => [.. GalleryScene.Pages];

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Pages))]
    public void A_page_opens_whole_and_no_text_leaves_its_place(string page)
    {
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
}
