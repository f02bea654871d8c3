/*
 * Lays out an example hero screen from fixed data: header, tabs, a scrolling grid of cards, two
 * buttons and the navigation of the home page. Everything is built once in the constructor from
 * the table of heroes, and no game system is asked for anything.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A full screen with tabs and a list of cards.</summary>
sealed class ScreenPage : Holder
{
    /// <summary>
    /// The cards come in the order of this table. Power is text that is shown as it stands, so its
    /// thousands separator has to be typed here, while Level is a number that is turned into text
    /// for the card. The nine rows match the first number of the note in the header.
    /// </summary>
    static readonly (string Name, int Level, string Power, int Stars)[] heroes =
    [
        ("Maren", 12, "2,410", 3), ("Orlov", 9, "1,880", 2), ("Holt", 11, "2,150", 3),
        ("Vasquez", 7, "1,320", 2), ("Ito", 6, "1,105", 1), ("Brandt", 10, "1,990", 2),
        ("Adeyemi", 4, "720", 1), ("Lindqvist", 3, "590", 1), ("Moreau", 1, "210", 1),
    ];

    /// <summary>
    /// The buttons at the bottom are raised by the full height of the navigation bar and 12 more,
    /// so a change to that bar moves them along.
    /// </summary>
    public ScreenPage()
    {
        Place = Place.Fill;
        AddChildren(
            new Image(Plates.Screen) { Place = Place.Fill },
            new ScreenHeader { Icon = "heroes", Title = "HEROES", Note = "9 / 24", Close = () => { } },
            new Tabs { Place = Place.FillTop, Position = new(0, -70), Names = ["ALL", "READY", "REPAIR", "LOCKED"], Value = 0 },
            new Label("Sorted by power", TextKind.Value) { Place = Place.TopLeft, Position = new(12, -134), IsQuiet = true },
            new Label("Change \u25BE", TextKind.Value)
            {
                Place = Place.TopRight,
                Position = new(-12, -134),
                Colour = Palette.Amber,
            },
            new ScrollView
            {
                Name = "Heroes",
                Inset = new(0, 158, 0, 186),
                Children =
                [
                    new GridLayout
                    {
                        // Nine heroes in three columns make three rows. The chosen card and the
                        // counts are picked by name, Maren for both and Brandt for a count only,
                        // so renaming either in the table also takes the mark off the card.
                        Columns = 3,
                        Cell = new(0, 216),
                        Spacing = 12,
                        Padding = 12,
                        Children =
                        [
                            .. heroes.Select(hero => new Card
                            {
                                Title = hero.Name,
                                Level = $"{hero.Level}",
                                Power = hero.Power,
                                Stars = hero.Stars,
                                Picture = new Portrait(hero.Name),
                                IsChosen = hero.Name == "Maren",
                                Count = hero.Name is "Maren" or "Brandt" ? 1 : 0,
                            }),
                        ],
                    },
                ],
            },
            new HorizontalLayout
            {
                Place = Place.FillBottom,
                Position = new(0, NavigationBar.Full + 12),
                Size = new(-24, 58),
                Spacing = 12,
                Children =
                [
                    new ActionButton(Tone.Grey) { Label = "STATS", Grow = new(1, 0) },
                    new ActionButton { Icon = "upgrade", Label = "PROMOTE", Grow = new(1.6f, 0) },
                ],
            },
            HomePage.Navigation());
    }
}
