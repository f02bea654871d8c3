/*
 * Makes a grey button for each entry of GameScreens.All, two to a row in a scroll view, and a
 * press runs the entry's Open. A screen added to that table appears here without a change to this
 * class.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Opens each screen of the game.</summary>
sealed class GamePage : Holder
{
    /// <summary>
    /// The table is read once, as the page is built. Name keeps the spelling of the table and only
    /// the label is in capitals: Hero parts reads HERO PARTS.
    /// </summary>
    public GamePage()
    {
        Place = Place.Fill;
        AddChildren(new ScreenFrame
        {
            Icon = "grid",
            Title = "SCREENS OF THE GAME",
            Children =
            [
                new ScrollView
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new GridLayout
                        {
                            Columns = 2,
                            Cell = new(0, 58),
                            Spacing = 8,
                            Padding = 40,
                            Children =
                            [
                                .. GameScreens.All.Select(screen => new ActionButton(Tone.Grey)
                                {
                                    Name = screen.Name, Label = screen.Name.ToUpperInvariant(), Clicked = screen.Open,
                                }),
                            ],
                        },
                    ],
                },
            ],
        });
    }
}
