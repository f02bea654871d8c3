/*
 * Builds a fixed sample of a building popup over the home page. The constructor stacks the home
 * page, a shade and a bottom-aligned column, which takes its two entries from MakeHall and
 * MakeCenter. Amounts, levels and times are written into the code, so the page shows the same
 * state whatever the player owns.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>The parts that tell what something brings, costs and takes, as the popup of a building uses them.</summary>
sealed class PopupPage : Holder
{
    public PopupPage()
    {
        Place = Place.Fill;
        // The shade and the column both keep NavigationBar.Full free in their last inset; the
        // column adds 12 to it as a margin.
        AddChildren(
            new HomePage(),
            new Image { Inset = new(0, 0, 0, NavigationBar.Full), Colour = Palette.Shade(55) },
            new VerticalLayout
            {
                Inset = new(12, 0, 12, NavigationBar.Full + 12),
                Align = Anchor.Bottom,
                Spacing = 12,
                Children = [MakeHall(), MakeCenter()],
            });
    }

    /// <summary>
    /// The empty callbacks give the panel its close, information and way actions without any
    /// effect. Red is set by hand on the silver cell, because 3,500 is more than the 1,280 in its
    /// note; whoever changes these numbers has to change the colour too. The time of 1,300,000
    /// milliseconds is 21 minutes and 40 seconds.
    /// </summary>
    static Panel MakeCenter() => new()
    {
        Title = "COMMAND CENTER <color=#F3B63F>LV 5</color>",
        Close = () => { },
        Info = () => { },
        Padding = 12,
        Spacing = 12,
        Children =
        [
            new Showcase
            {
                Caption = "LEVEL 6",
                Picture = { Sprite = Sign.Find("headquarters") },
                Beside =
                [
                    new NewThing(Phrase.Key("BUILDING_STRATEGICCOMMAND")) { Picture = { Sprite = Sign.Find("radar") } },
                    new Growth("squad", "Squads", "2", "3"),
                    new Growth("warehouse", "Storage", "9,600", "11.5K"),
                ],
            },
            new HorizontalLayout
            {
                Spacing = 6,
                Children =
                [
                    new Cell("oil") { IconColour = Goods.Oil, Amount = "3,500", Note = "of 8,420" },
                    new Cell("steel") { IconColour = Goods.Steel, Amount = "4,650", Note = "of 7,150" },
                    new Cell("silver")
                    {
                        IconColour = Goods.Silver, Amount = "3,500", AmountColour = Palette.Red, Note = "of 1,280",
                    },
                    new TimeCell { Milliseconds = 1_300_000 },
                ],
            },
            new Obstacle
            {
                Picture = { Sprite = Sign.Find("warehouse") },
                Need = "Needs Steel Yard 5",
                State = "It has level 4",
                Way = () => { },
            },
        ],
    };

    /// <summary>
    /// One tile is left interactable and the other is not, so both looks stand side by side.
    /// </summary>
    static HorizontalLayout MakeHall() => new()
    {
        Spacing = 12,
        Children =
        [
            new Tile { Icon = "tank", Label = "Train troops" },
            new Tile { Icon = "research", Label = "Troop research", Light = Rays.Sand, IsInteractable = false },
        ],
    };
}
