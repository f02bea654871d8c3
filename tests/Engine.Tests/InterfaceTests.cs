/*
 * Checks how interface parts get their size and place, and how they are painted. The tests put
 * parts on a canvas through Show, then read their boxes or paint the stage into a picture and look
 * at single pixels. Unless a test changes the window it is 640 by 1136, so a centred part has its
 * middle at 320, 568. Pixels count from the top, while positions of parts and objects count from
 * the bottom. Some tests read a place right after a change, with no frame between, because places
 * must be true at once.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class InterfaceTests : InterfaceFixture
{
    [Fact]
    public void Parts_in_a_layout_take_the_room_their_text_needs()
    {
        const string sentence = "A line that is long enough to be broken into more than one where it has only this much room.";
        var words = new Text(sentence) { Wraps = true };
        var below = new Image { Height = 10 };
        var list = new VerticalLayout { Place = Place.FillTop, Size = new(-240, 0), Spacing = 8, Children = [words, below] };
        Show(list);
        // A size of -240 on a part that fills the width means 240 less than the canvas: 640 - 240
        // = 400.
        Assert.Equal(400, words.Width);
        Assert.True(words.Lines.Count > 1);
        Assert.Equal(-words.Height - 8, Top(below));

        // Asked for now, it is true now.
        words.Value = "Short";
        list.Box.Rebuild();
        Assert.Equal(-words.Height - 8, Top(below));
        // The text, the spacing of 8 and the picture's 10.
        Assert.Equal(words.Height + 18, list.Height);

        words.Active = false;
        Frames(1);
        // A part that isn't active takes no room, and its spacing goes with it.
        Assert.Equal(0, Top(below));
    }

    /// <summary>Width asked for, part of what is left over; the room; widths given.</summary>
    public static TheoryData<(float Width, float Grow)[], float, float[]> SharedRooms => new()
    {
        { [(100, 0), (50, 0)], 300, [100, 50] },
        { [(100, 0), (50, 1)], 300, [100, 200] },
        { [(100, 1), (20, 1)], 300, [150, 150] },
        { [(100, 0), (20, 1), (20, 3)], 300, [100, 50, 150] },
        { [(200, 1), (20, 1), (10, 1)], 300, [200, 50, 50] },
        { [(200, 1), (20, 1), (65, 1)], 300, [200, 35, 65] },
    };

    /// <summary>
    /// Parts that grow divide what the others leave, by weight: 300 - 100 = 200, shared 1 to 3, is
    /// 50 and 150. None gets less than it asked for. In the last row 200 stays as it is, half of
    /// the remaining 100 is too little for 65, so that stays too and 35 is left for the 20.
    /// </summary>
    [Theory]
    [MemberData(nameof(SharedRooms))]
    public void A_row_shares_its_room((float Width, float Grow)[] asked, float room, float[] given)
    {
        Image[] parts = [.. asked.Select(part => new Image { Width = part.Width, Grow = new(part.Grow, 0) })];
        Show(new HorizontalLayout { Size = new(room, 20), Children = parts });
        Assert.Equal(given, parts.Select(part => MathF.Round(part.Width, 2)));
        Assert.All(parts, part => Assert.Equal(20, part.Height));
    }

    [Fact]
    public void A_long_text_gives_way_to_the_number_beside_it()
    {
        var name = new Text("A commander with a name that no row can hold in full")
        {
            Grow = new(1, 0),
            Overflow = Overflow.Shrink,
        };
        var number = new Text("1,234,567");
        Show(new HorizontalLayout { Size = new(220, 40), Spacing = 10, Children = [name, number] });
        // The number doesn't grow and gets the width it prefers. The name has what remains of the
        // 220, less than it would like, and its letters shrink to fit.
        Assert.Equal(number.Box.Widths.Preferred, number.Width);
        Assert.True(name.Lines[0].Width <= name.Width + 0.1f);
        Assert.Equal(220, name.Width + 10 + number.Width);
    }

    /// <summary>
    /// The canvas is at least 640 wide and 1136 high, whichever is the tighter. At 1920 by 1080 the
    /// height decides: 1920 × 1136 / 1080 = 2019.6. The column is at most 0.75 of the canvas
    /// height, 852 there; in the other windows that is more than the canvas is wide, so it fills
    /// the width.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, 640, 640)]
    [InlineData(1280, 2272, 640, 640)]
    [InlineData(1920, 1080, 2019.6f, 852)]
    [InlineData(400, 1000, 640, 640)]
    public void Screens_stand_in_a_column_whatever_the_window(int width, int height, float canvasWidth, float columnWidth)
    {
        Window.Size = new(width, height);
        var column = new Holder { Place = Place.Fill };
        column.Box.WidestShare = 0.75f;
        var marker = new Image { Place = Place.TopRight, Size = new(10) };
        Show(column, marker);
        Assert.Equal(canvasWidth, column.Box.Owner.Parent!.Box!.ActualSize.X, 0.1f);
        Assert.Equal(columnWidth, column.Width, 0.1f);

        // Places on the screen are points of the window.
        var corners = new Vector3[4];
        marker.Box.GetCorners(corners);
        Assert.True(Vector3.Distance(new(width, height, 0), corners[2]) < 0.01f);
    }

    [Fact]
    public void Where_reading_begins_at_the_right_places_and_sliding_are_turned_over_and_letters_are_not()
    {
        Window.Size = new(640, 1136);
        var slider = new Slider { Place = Place.Left, Size = new(200, 40), Children = [new Image { Place = Place.Fill }] };
        var text = new Text("go") { Place = Place.TopLeft, Size = new(200, 40), Align = Anchor.Left };
        var kept = new Holder { Place = Place.Fill, Children = [new Image { Place = Place.BottomLeft, Size = new(50), Name = "Kept" }] };
        var screen = new Holder { Place = Place.Fill, Children = [slider, text, kept] };
        // The side holds for what lies inside as well, until a part within sets its own, as the
        // next line does.
        screen.Box.Side = ReadingSide.Right;
        kept.Box.Side = ReadingSide.Left;
        Show(screen);

        Assert.Equal((440, 640), SidesOf(slider.Box));
        Assert.Equal((0, 50), SidesOf(kept.Object.FindChild("Kept")!.Box!));
        Tap(480, 568);
        // The slider now fills from its right end at 640: (640 - 480) / 200 = 0.8.
        Assert.Equal(0.8f, slider.Value, 0.01f);

        // It stands where reading begins, and its letters follow each other as ever.
        var (first, second) = (text.PlaceOf(0), text.PlaceOf(1));
        // Left is measured in the turned box, from where reading begins. The "o" touches that edge
        // and the "g" lies farther in, so on the screen "g" still comes before "o".
        Assert.True(first.Left > second.Left);
        Assert.Equal(text.Box.Area.Left, second.Left, 0.1f);

        static (float, float) SidesOf(Box box)
        {
            var corners = new Vector3[4];
            box.GetCorners(corners);
            // Corner 0 is the bottom left and corner 2 the top right, in points of the window.
            return (corners[0].X, corners[2].X);
        }
    }

    [Theory]
    [InlineData(Fill.Clockwise, true)]
    [InlineData(Fill.FromLeft, false)]
    public void A_clock_runs_clockwise_where_reading_begins_at_the_right_and_a_bar_fills_from_there(Fill fill, bool isRight)
    {
        var quarter = new Image { Place = Place.Center, Size = new(100), Fill = fill, Amount = 0.25f, Colour = Colour.White };
        var screen = new Holder { Place = Place.Fill, Children = [quarter] };
        screen.Box.Side = ReadingSide.Right;
        Show(screen);
        using var picture = PaintedWindow.Paint(Stage);
        // A little right of the middle, above it: there the first quarter of an hour lies, and no bar that has just begun.
        var (x, y) = ((int)Window.Size.X / 2 + 20, (int)Window.Size.Y / 2 - 20);
        Assert.Equal(isRight, picture.GetPixel(x, y).Red > 128);
        // This point is at 360, 588. A quarter bar from the right covers 345 to 370 and reaches
        // it, while the first quarter of a clock stays above the middle.
        Assert.Equal(!isRight, picture.GetPixel(x + 20, y + 40).Red > 128);
    }

    [Fact]
    public void A_part_may_open_a_canvas_as_soon_as_it_has_its_size()
    {
        using var log = Log.Capture();
        Show(new Opening { Size = new(100) });
        Assert.Empty(log.Lines);
    }

    [Fact]
    public void Where_a_part_stands_is_true_whenever_it_is_asked()
    {
        var inner = new Image { Place = Place.TopRight, Size = new(10) };
        var outer = new Holder { Size = new(100), Children = [new Holder { Place = Place.Fill, Children = [inner] }] };
        Show(outer);
        // The position is that of the part's own top right corner: 320 + 50 and 568 + 50.
        Assert.Equal(new Vector3(370, 618, 0), inner.Object.Position);

        outer.Width = 200;
        outer.Position = new(5, 0);
        // 320 + 5 + 100, with no frame run since the change.
        Assert.Equal(new Vector3(425, 618, 0), inner.Object.Position);
        // Reading the local place between two changes of width must not make the next change go
        // unnoticed: 325 + 200 = 525 is due at the end.
        _ = inner.Object.LocalPosition;
        outer.Width = 300;
        _ = inner.Object.LocalPosition;
        outer.Width = 400;
        Assert.Equal(new Vector3(525, 618, 0), inner.Object.Position);

        // Moving the object by hand shows in the position of its part, and what lies inside moves
        // along.
        outer.Object.LocalPosition += new Vector3(0, 7, 0);
        Assert.Equal((new Vector2(5, 7), new Vector3(525, 625, 0)), (outer.Position, inner.Object.Position));
    }

    [Fact]
    public void A_still_interface_costs_no_memory_and_keeps_its_drawing()
    {
        Show([.. Enumerable.Range(0, 50).Select(i => new Text($"{i}") { Position = new(0, i * 10) })]);
        // Whatever is built on first use has to be there before the measuring starts.
        Frames(20);
        var version = Stage.Picture.Canvases[0].Version;
        Assert.Equal(0, Allocations.Of(() =>
        {
            for (var i = 0; i < 100; i++)
                Stage.Frame();
        }));
        Assert.Equal(version, Stage.Picture.Canvases[0].Version);
    }

    [Fact]
    public void A_handle_at_the_end_of_its_slider_is_drawn_inside_it()
    {
        var handle = new Image { Size = new(20) };
        var slider = Show(new Slider { Size = new(100, 20), Children = [handle], Handle = handle });
        slider.Value = 1;
        Frames(1);
        using var picture = PaintedWindow.Paint(Stage);
        // The slider ends at 370. The handle of 20 is drawn from 350 to 370, not with its middle
        // on the end, so 351 is covered and 371 is empty.
        Assert.Equal(255, picture.GetPixel(320 + 31, 568).Alpha);
        Assert.Equal(0, picture.GetPixel(320 + 51, 568).Alpha);
    }

    [Fact]
    public void What_lies_in_a_list_is_drawn_inside_it_only()
    {
        Show(new ScrollView { Size = new(100), Children = [.. Enumerable.Range(0, 10).Select(_ => new Image { Height = 40 })] });
        using var picture = PaintedWindow.Paint(Stage);
        // The view reaches down to 618 and its content of 400 runs far beyond, so the cut must
        // fall between these two pixels.
        Assert.Equal(255, picture.GetPixel(320, 568 + 49).Alpha);
        Assert.Equal(0, picture.GetPixel(320, 568 + 51).Alpha);
    }

    /// <summary>
    /// A zero means that this pixel isn't looked at. Three quarters of a clock leave the upper left
    /// open, while a quarter run backwards covers just that.
    /// </summary>
    [Theory]
    [InlineData(Fill.FromLeft, 0.25f, 290, 310)]
    [InlineData(Fill.FromTop, 0.25f, 0, 0)]
    [InlineData(Fill.Clockwise, 0.25f, 0, 0)]
    [InlineData(Fill.Clockwise, 0.75f, 0, 310)]
    [InlineData(Fill.CounterClockwise, 0.25f, 290, 0)]
    public void A_filled_picture_shows_its_part(Fill fill, float amount, int seenLeft, int hiddenLeft)
    {
        Show(new Image { Size = new(100), Fill = fill, Amount = amount });
        using var picture = PaintedWindow.Paint(Stage);
        var share = 0;
        for (var y = 518; y < 618; y++)
        {
            for (var x = 270; x < 370; x++)
                share += picture.GetPixel(x, y).Alpha > 127 ? 1 : 0;
        }
        // The picture covers 100 by 100 pixels, so the share may be off by 100 of them.
        Assert.Equal(amount, share / 10_000f, 0.01f);
        // Left of the middle, above it.
        if (seenLeft > 0)
            Assert.Equal(255, picture.GetPixel(seenLeft, 540).Alpha);
        if (hiddenLeft > 0)
            Assert.Equal(0, picture.GetPixel(hiddenLeft, 540).Alpha);
    }

    [Fact]
    public void More_large_pictures_than_memory_holds_are_still_all_shown()
    {
        Window.Size *= 4;
        // Each of these needs a page of its own.
        Image[] pictures =
        [
            .. Enumerable.Range(0, 7).Select(i =>
                new Image(new Icon($"{i}", "M0,0H24V24H0Z")) { Size = new(300 + i), Active = false }),
        ];
        Show(pictures);
        // One picture is active at a time, so a later one has to find room after those before it
        // have used theirs.
        foreach (var picture in pictures)
        {
            picture.Active = true;
            Frames(2);
            using var window = PaintedWindow.Paint(Stage);
            Assert.Equal(255, window.GetPixel(1280, 2272).Alpha);
            picture.Active = false;
        }
    }

    [Fact]
    public void A_mirrored_picture_is_still_there()
    {
        // The part is fixed at the middle of its left edge. Mirrored about that point it covers
        // 270 to 320 instead of 320 to 370.
        Show(new Image { Place = new(new(0.5f), new(0.5f), new(0, 0.5f)), Size = new(50), Scale = new(-1, 1) });
        using var picture = PaintedWindow.Paint(Stage);
        Assert.Equal(255, picture.GetPixel(300, 568).Alpha);
        Assert.Equal(0, picture.GetPixel(340, 568).Alpha);
    }

    /// <summary>
    /// The position is the part's middle, so half the height leads up to its top edge.
    /// </summary>
    static float Top(Element part) => part.Position.Y + part.Height / 2;

    sealed class Opening : Holder
    {
        /// <summary>
        /// Adds a canvas while sizes are still being handed out, the moment at which a change to
        /// the tree could disturb the layout.
        /// </summary>
        protected override void SizeChanged() => AddChildren(new Canvas { SortOrder = 1 });
    }
}
