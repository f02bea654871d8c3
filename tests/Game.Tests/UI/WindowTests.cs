/*
 * Checks what depends on the window around the game: room for a notch, the drag threshold and
 * which addresses may be opened. The tests set the window's size, model or density first, then
 * show the part that reads them, and compare the result. The last one calls the browser directly
 * and looks at the window and the log.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.UI;

public sealed class WindowTests : InterfaceFixture
{
    [Theory]
    [InlineData(GuiSafeAreaResolver.AdjustmentDirection.Down, 0, -77)]
    [InlineData(GuiSafeAreaResolver.AdjustmentDirection.Left, -341, 0)]
    [InlineData(GuiSafeAreaResolver.AdjustmentDirection.Right, 341, 0)]
    public void A_bar_makes_room_for_the_notch(GuiSafeAreaResolver.AdjustmentDirection direction, float x, float y)
    {
        // Size and model are set before Show, so that they are in place when the bar appears. The
        // size is twice 640 by 1136, which is why the bar moves by half the vector: 77 pixels
        // become 38.5 units.
        Window.Size = new(1280, 2272);
        Window.Model = "iPhone11,8";
        var resolver = new GuiSafeAreaResolver { Direction = direction, Indent = 10 };
        var bar = new Image { Place = Place.Top, Size = new(100, 40) };
        bar.Object.Add(resolver);
        Show(bar);
        Assert.Equal(new Vector2(x, y), resolver.ResolveVector);
        Assert.Equal(new Vector2(x, y) / 2, bar.Position);
    }

    [Fact]
    public void Nothing_moves_in_a_window_that_can_be_seen_whole()
    {
        var resolver = new GuiSafeAreaResolver { SafeAreaOnly = true, UpdatesSizeDelta = true };
        var bar = new Image { Place = Place.Top, Size = new(100, 40) };
        bar.Object.Add(resolver);
        Show(bar);
        Assert.Equal((Vector2.Zero, new Vector2(100, 40)), (resolver.ResolveVector, bar.Size));
    }

    /// <summary>
    /// The rows fit a sixteenth of the density, cut to a whole number and at least 10: 480 gives
    /// 30, 190 gives 11 from 11.875, and 120 would give 7.
    /// </summary>
    [Theory]
    [InlineData(480, 30)]
    [InlineData(190, 11)]
    [InlineData(120, 10)]
    public void A_finger_may_tremble_further_on_a_dense_display(float dotsPerInch, float threshold)
    {
        Window.DotsPerInch = dotsPerInch;
        Show(new PixelDragDefaultController());
        Assert.Equal(threshold, Pointers.Current.DragThreshold);
    }

    [Theory]
    [InlineData("https://kelvarn.example/review?id=1", true)]
    [InlineData("mailto:help@kelvarn.example", true)]
    [InlineData("documents/privacy.en.html", true)]
    [InlineData("documents/../secret.html", false)]
    [InlineData("http://kelvarn.example", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calculator.exe", false)]
    [InlineData("https:calculator.exe", false)]
    [InlineData("", false)]
    public void Only_pages_and_letters_leave_the_game(string address, bool opens)
    {
        using var log = Log.Capture();
        Browser.Open(address);
        Assert.Equal(opens, Window.Opened is not null);
        // A refused address must leave exactly one line in the log, an opened one none.
        Assert.Equal(opens ? 0 : 1, log.Lines.Count);
    }
}
