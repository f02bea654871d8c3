/*
 * Checks how text is read, laid out and painted: which markup acts, where characters and lines
 * stand, how text fits its box and how sharp its letters are. Most tests put a Text on the stage
 * with Show and ask PlaceOf or Lines for the layout; the last two paint the window and look at its
 * points. Places are measured from the middle of the window with y growing upwards, while rows of
 * the painted picture count from the top.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;

public sealed class TextTests : InterfaceFixture
{
    /// <summary>
    /// Tags work in either case. An unknown name, a size that is no number and a lone bracket stay
    /// in the text as they were typed.
    /// </summary>
    [Theory]
    [InlineData("<color=#F3B63F>LV 7</color> <b>8</b>", "LV 7 8")]
    [InlineData("<size=12>small</size> <COLOR=red>red</color>", "small red")]
    [InlineData("1 < 2 and 3 > 2", "1 < 2 and 3 > 2")]
    [InlineData("<colour=red>unknown</colour> <size=x> <", "<colour=red>unknown</colour> <size=x> <")]
    public void Only_known_tags_act(string markup, string read) => Assert.Equal(read, Markup.Read(markup));

    [Fact]
    public void A_typed_name_never_acts()
    {
        const string name = "<size=400>X</size>";
        Assert.Equal($"{name} joined", Markup.Read($"<b>{Markup.Plain(name)}</b> joined"));

        // Every character of it has its place.
        var text = Show(new Text(Markup.Plain(name)));
        // Characters of a tag that acts have no width, so a width above 0 for each one shows that
        // the name was taken as plain text.
        for (var i = 0; i < name.Length; i++)
            Assert.True(text.PlaceOf(i).Width > 0);
        Assert.Equal(text.PlaceOf(0).Height, text.PlaceOf(name.Length - 1).Height);
    }

    [Fact]
    public void Characters_stand_in_the_order_given_with_markup_between_them()
    {
        // Indexes count the markup too: a is 0, b is 4, c is 9, the line break 10 and d 11. Index
        // 2 lies inside the tag and has a place without width.
        var text = Show(new Text("a<b>b</b>c\nd"));
        Assert.Equal(text.PlaceOf(0).Right, text.PlaceOf(4).Left, 0.01f);
        Assert.Equal(0, text.PlaceOf(2).Width);
        Assert.Equal(text.PlaceOf(4).Right, text.PlaceOf(9).Left, 0.01f);
        Assert.Equal(text.PlaceOf(0).Left, text.PlaceOf(11).Left, 0.01f);
        Assert.Equal(text.PlaceOf(0).Bottom, text.PlaceOf(11).Top, 0.01f);
        Assert.Equal([0, 11], text.Lines.Select(line => line.First));
    }

    [Fact]
    public void Lines_are_counted_as_the_box_would_break_them()
    {
        var text = new Text { Wraps = true, FontSize = 20 };
        const string words = "one two three four five six seven eight nine ten";
        Assert.Equal(1, text.CountLines(words, new(2000, 100)));
        var narrow = text.CountLines(words, new(120, 100));
        Assert.InRange(narrow, 3, 6);
        // The break adds exactly one line, because "more" fits the box by itself.
        Assert.Equal(narrow + 1, text.CountLines(words + "\nmore", new(120, 100)));
        Assert.Equal(0, text.CountLines("", new(120, 100)));

        // A word longer than the box is broken, not lost.
        Assert.True(text.CountLines(new string('m', 40), new(120, 100)) > 3);
    }

    [Theory]
    [InlineData(Anchor.TopLeft, 0, 0)]
    [InlineData(Anchor.Center, 0.5f, 0.5f)]
    [InlineData(Anchor.BottomRight, 1, 1)]
    [InlineData(Anchor.Right, 1, 0.5f)]
    public void A_text_stands_where_it_is_anchored(Anchor align, float right, float down)
    {
        var text = Show(new Text("Anchor") { Align = align, Size = new(300, 200) });
        var (first, last) = (text.PlaceOf(0), text.PlaceOf(5));
        // The box reaches from -150 to 150 and from -100 to 100. The gap to the left is the given
        // share of the spare width, the gap above that of the spare height: Anchor.Right has all
        // spare width on its left and half the spare height above.
        Assert.Equal(right * (300 - (last.Right - first.Left)), first.Left + 150, 0.1f);
        Assert.Equal(down * (200 - first.Height), 100 - first.Top, 0.1f);
    }

    [Theory]
    [InlineData(Overflow.Shrink)]
    [InlineData(Overflow.Cut)]
    public void A_text_too_long_for_its_box_is_made_to_fit(Overflow overflow)
    {
        var text = Show(new Text("More words than there is room for") { Overflow = overflow, Size = new(120, 30) });
        Assert.InRange(text.Lines[0].Width, 80, 120.2f);

        text.Size = new(600, 30);
        Frames(1);
        // Widening the box must undo the fitting: the line is back at the width it would like to
        // have.
        Assert.Equal(text.MeasureWidth().Preferred, text.Lines[0].Width, 1f);

        // A frame narrower than its margins leaves less than nothing.
        (text.Value, text.Size) = ("", new(-16, 30));
        Assert.Equal(0, text.Lines[0].Width);
    }

    /// <summary>
    /// The box is given as a share of the width of the long word. At 0.8 the whole text shrinks to
    /// 0.8, and "All" and the word take a line each. At 0.6 that would be too small, so the size
    /// stays at 1 and the word is broken, which makes three lines.
    /// </summary>
    [Theory]
    [InlineData(0.8f, 2, 0.8f)]
    [InlineData(0.6f, 3, 1)]
    public void A_name_stays_whole_but_what_is_much_too_long_makes_nothing_else_small(float room, int lines, float size)
    {
        const string word = "Brickwarehouses";
        var whole = Show(new Text(word)).MeasureWidth().Preferred;
        var text = Show(new Text($"All {word}") { Wraps = true, Overflow = Overflow.Shrink, Size = new(room * whole, 200) });
        Assert.Equal(lines, text.Lines.Count);
        Assert.Equal(size * text.MeasureHeight(1000).Preferred, text.Lines[0].Height, 1f);
    }

    [Fact]
    public void Letters_that_the_typeface_lacks_come_from_the_system()
    {
        // A machine without any such font shows frames; there is nothing to check then.
        var fonts = Directory.Exists("/usr/share/fonts/truetype/dejavu");
        Assert.SkipUnless(fonts, "No font with Arabic letters is installed.");
        var text = Show(new Text("\uFEE3\uFEAE\uFEA3") { FontSize = 60, Align = Anchor.Center });
        using var picture = PaintedWindow.Paint(Stage);
        Assert.All(Enumerable.Range(0, 3), i => Assert.True(Ink(picture, text, i) > 0.04f));
        // The frame for a missing letter would look the same each time, so different amounts of
        // ink show that real letters were painted.
        Assert.NotEqual(Ink(picture, text, 0), Ink(picture, text, 1), 0.001f);
    }

    [Fact]
    public void Letters_are_as_sharp_as_the_window_allows()
    {
        Window.Size *= 3;
        var text = Show(new Text("I") { FontSize = 40 });
        using var picture = PaintedWindow.Paint(Stage);
        // A stem that was enlarged would have soft edges several points wide.
        var place = text.PlaceOf(0);
        var row = (int)(Window.Size.Y / 2);
        // The window is three times as large, so places are multiplied by 3. The strip crosses the
        // stem at half height with 3 points to spare on either side, and each edge may have one
        // point that is neither clear nor full.
        var soft = Enumerable.Range((int)(Window.Size.X / 2 + place.Left * 3) - 3, (int)(place.Width * 3) + 6)
            .Count(x => picture.GetPixel(x, row).Alpha is > 10 and < 245);
        Assert.InRange(soft, 0, 2);
    }

    /// <summary>
    /// The mean opacity over the box of a character, from 0 to 1. It takes one unit of the layout
    /// for one point of the picture, so it fits only a window that is not enlarged, and the
    /// character must have a width and a height to divide by.
    /// </summary>
    float Ink(SkiaSharp.SKBitmap picture, Text text, int character)
    {
        var place = text.PlaceOf(character).Moved(Window.Size / 2);
        float ink = 0;
        for (var y = (int)place.Bottom; y < place.Top; y++)
        {
            for (var x = (int)place.Left; x < place.Right; x++)
                ink += picture.GetPixel(x, (int)Window.Size.Y - y).Alpha / 255f;
        }
        return ink / place.Width / place.Height;
    }
}
