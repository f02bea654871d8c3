/*
 * Puts samples of the game's lettering below each other on one page, to be judged by eye. The
 * constructor builds it all from fixed text: first the kinds of label, then markup, long lines and
 * other scripts, and last the alignments and a shadow on a light ground.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Every size and way of writing.</summary>
sealed class TextsPage : Holder
{
    /// <summary>
    /// The sizes named in the samples are typed by hand and not read from TextKind, so they must be
    /// changed here when a kind changes its size.
    /// </summary>
    public TextsPage()
    {
        Place = Place.Fill;
        // The two long samples belong together: the first keeps to one line, the second sets Wraps
        // and lets its overflow show. The Arabic line holds digits and a Latin name in brackets,
        // to test text that runs in both directions. The alignment labels all fill the same box
        // and come from the Anchor enum itself, so a new value there appears without a change
        // here.
        AddChildren(
            new Image(Plates.Screen) { Place = Place.Fill },
            new ScreenHeader { Icon = "notes", Title = "TEXTS" },
            new VerticalLayout
            {
                Place = Place.FillTop,
                Position = new(0, -70),
                Padding = 16,
                Spacing = 10,
                Children =
                [
                    new Label("SCREEN TITLE 31", TextKind.Title),
                    new Label("BUTTON 24", TextKind.Button),
                    new Label("Row 21: what a line of a list says"),
                    new Label("Value 19: 1,234,567", TextKind.Value),
                    new Label("Caption 17: below a picture", TextKind.Caption) { IsQuiet = true },
                    new Label(
                        "<color=#F3B63F>Amber</color>, <color=#E0523C>red</color>, "
                        + "<size=31>large</size>, <b>bold</b> in one line"),
                    new Label(
                        "One that is much too long for the line in which it has to stand "
                        + "is written smaller until it fits into it"),
                    new Label(
                        "A text that may break goes on in the next line. "
                        + "It takes as much height as it needs, and what stands below it moves down.")
                    {
                        Wraps = true,
                        Overflow = Overflow.Show,
                        IsQuiet = true,
                    },
                    new Label("Привет, командир! Γειά σου. ¡Buena suerte! Größe, naïve, façade"),
                    new Label("أهلًا أيها القائد! لا شيء ينقص: 12 دبابة (Lancer) جاهزة."),
                    new Image
                    {
                        Height = 220,
                        Colour = Palette.Shade(25),
                        Children =
                        [
                            .. Enum.GetValues<Anchor>()
                                .Select(anchor => new Label(anchor.ToString(), TextKind.Caption) { Inset = 8, Align = anchor }),
                        ],
                    },
                    new Image
                    {
                        Height = 80,
                        Colour = Colour.Hex("C4AE82"),
                        Children =
                        [
                            new Label("Over the world: 02m 14s") { Place = Place.Fill, Align = Anchor.Center, HasShadow = true },
                        ],
                    },
                ],
            });
    }
}
