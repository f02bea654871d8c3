/*
 * Lays out what surrounds the view of the base: the commander, goods and timers at the top,
 * buttons down both sides, and the chat above the navigation bar. All of it is built in the
 * constructor from fixed sample values, so nothing here follows the state of a player. Only the
 * navigation takes its words from the localized phrases. Offers, Navigation and Commander build
 * the parts that need more than an initializer in the list.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>What stands over the player's base.</summary>
sealed class HomePage : Holder
{
    /// <summary>
    /// Positions are offsets from the corner or edge that Place names, so things at the top go down
    /// by negative numbers. The chat is lifted by NavigationBar.Full + 10, which leaves a gap of 10
    /// above the bar and follows when the bar's height changes.
    /// </summary>
    public HomePage()
    {
        Place = Place.Fill;
        AddChildren(
            new Image(new Plate { Top = Palette.Shade(85), Bottom = Colour.Clear })
            {
                // The shade lies across the whole top only to make the text on it readable. It
                // takes no pointer, so that a press on it is left to what lies behind.
                Place = Place.FillTop,
                Height = 130,
                TakesPointer = false,
            },
            new Commander { Place = Place.TopLeft, Position = new(10, -10) },
            new HorizontalLayout
            {
                Place = Place.TopLeft,
                Position = new(112, -12),
                Spacing = 6,
                Children =
                [
                    new Counter("oil", Goods.Oil, "48.2K"),
                    new Counter("steel", Goods.Steel, "31.7K"),
                    new Counter("silver", Goods.Silver, "12.4K"),
                    new Counter("gold", Palette.Amber, "1,250"),
                ],
            },
            new Label("Cmdr. Ashdown <color=#F3B63F>[IRN]</color>")
            {
                Place = Place.TopLeft,
                Position = new(112, -55),
                HasShadow = true,
            },
            new Bar { Place = Place.TopLeft, Position = new(112, -84), Size = new(260, 10), Amount = 0.64f },
            new Counter("shield_half", Palette.Blue, "07h 42m") { Place = Place.TopRight, Position = new(-10, -58) },
            new VerticalLayout
            {
                Place = Place.TopLeft,
                Position = new(10, -150),
                Spacing = 26,
                Children =
                [
                    new SquareButton("build", "Build"),
                    new SquareButton("research", "Research"),
                    new SquareButton("queues", "Queues") { Count = 2 },
                ],
            },
            new VerticalLayout
            {
                Place = Place.TopRight,
                Position = new(-10, -150),
                Spacing = 26,
                Children =
                [
                    new SquareButton("events", "Events") { Count = 3 },
                    new SquareButton("daily", "Daily") { Count = 1 },
                    Offers(),
                ],
            },
            new HorizontalLayout
            {
                Name = "Chat",
                Place = Place.FillBottom,
                Position = new(0, NavigationBar.Full + 10),
                Size = new(-20, 46),
                Padding = new Edges(12, 0),
                Spacing = 10,
                Align = Anchor.Left,
                Children =
                [
                    new Image { IsFree = true, Place = Place.Fill, Colour = Palette.Shade(68) },
                    new Sign("chat", 24) { Colour = Palette.Amber },
                    new Label("<color=#F3B63F>[IRN] Ashdown:</color>  convoy is home, who needs steel?", TextKind.Value)
                    {
                        Grow = new(1, 0),
                    },
                ],
            },
            Navigation());
    }

    /// <summary>
    /// The sign is made by the button itself, so its colour is set once the button exists.
    /// </summary>
    static SquareButton Offers()
    {
        var offers = new SquareButton("offers", "Offers");
        offers.Sign.Colour = Palette.Amber;
        return offers;
    }

    /// <summary>
    /// Needs no HomePage, being static, and makes a new bar and a new group at each call, so two
    /// bars never share a choice.
    /// </summary>
    public static NavigationBar Navigation()
    {
        // One group for all the buttons ties them into a single choice. In each initializer Group
        // is set before IsOn, so the map button already belongs to the group when it is switched
        // on.
        var group = new ToggleGroup();
        var bar = new NavigationBar
        {
            Children =
            [
                new NavigationButton("map", Phrase.Key("HUD_MAP")) { Group = group, IsOn = true },
                new NavigationButton("missions", Phrase.Key("HUD_MISSIONS")) { Group = group },
                new NavigationButton("alliance", Phrase.Key("HUD_ALLIANCE")) { Group = group },
                new NavigationButton("heroes", Phrase.Key("HUD_HEROES")) { Group = group },
                new NavigationButton("mail", Phrase.Key("HUD_MAIL")) { Group = group, Count = 4 },
                new NavigationButton("store", Phrase.Key("HUD_STORE")) { Group = group },
            ],
        };
        return bar;
    }

    /// <summary>
    /// The portrait of the player with his level in a band below it, the whole of it one button.
    /// </summary>
    sealed class Commander : Button
    {
        public Commander()
        {
            // The numbers below hang together: the band starts 2 above the bottom and is 22 high,
            // so it ends at 24, which is the space that the portrait's inset leaves free. A change
            // to one needs a change to the other.
            Size = new(96);
            // The card is added to the button's own object, while the rest become children. The
            // images among them take no pointer, so a press on the portrait or the band still
            // counts for the button.
            Object.Add(new Image(Plates.Card));
            AddChildren(
                new Image(new Portrait("Cmdr. Ashdown")) { Inset = new(2, 4, 2, 24), Cut = new(9, 0), TakesPointer = false },
                new Image
                {
                    Place = Place.FillBottom,
                    Position = new(0, 2),
                    Size = new(-4, 22),
                    Cut = new(0, 11),
                    Colour = Palette.DarkAmber,
                    TakesPointer = false,
                },
                new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
                new Label("LV 14", TextKind.Value)
                {
                    Place = Place.FillBottom,
                    Position = new(0, 1),
                    Height = 24,
                    Align = Anchor.Center,
                    Colour = Palette.Ink,
                });
        }
    }
}
