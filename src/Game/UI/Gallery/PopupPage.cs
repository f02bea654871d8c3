namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A popup over the home screen.</summary>
sealed class PopupPage : Holder
{
    public PopupPage()
    {
        Place = Place.Fill;
        AddChildren(
            new HomePage(),
            new Image { Inset = new(0, 0, 0, NavigationBar.Full), Colour = Palette.Shade(55) },
            new Panel
            {
                Place = Place.FillMiddle,
                Position = new(0, 10),
                Size = new(-60, 0),
                Title = "OIL REFINERY <color=#F3B63F>LV 7 <size=24>\u25B6</size> 8</color>",
                Close = () => { },
                Children =
                [
                    new Image
                    {
                        Height = 210,
                        Colour = Palette.Edge,
                        Children = [new ModelWindow("Models/oil_refinery_8") { Inset = 2, Distance = 0.8f }],
                    },
                    new VerticalLayout
                    {
                        Spacing = 3,
                        Children =
                        [
                            new NumberRow("Oil per hour", "3,200", "3,650"),
                            new NumberRow("Capacity", "48,000", "54,000"),
                            new NumberRow("Power", "1,120", "1,310"),
                        ],
                    },
                    new SectionTitle("REQUIREMENTS"),
                    new VerticalLayout
                    {
                        Spacing = 4,
                        Children =
                        [
                            new NeedRow("headquarters", "Headquarters level 8", true),
                            new NeedRow("steel", "31.7K / 26K steel", true) { IconColour = Goods.Steel },
                            new NeedRow("silver", "12.4K / 18K silver", false) { IconColour = Goods.Silver },
                        ],
                    },
                    new HorizontalLayout
                    {
                        Spacing = 12,
                        Children =
                        [
                            new ActionButton(Tone.Grey)
                            {
                                Name = "Now",
                                Icon = "finish_now",
                                IconColour = Palette.Amber,
                                Label = "NOW 180",
                                Grow = new(1, 0),
                            },
                            new ActionButton { Name = "Upgrade", Icon = "hourglass", Label = "UPGRADE 42M", Grow = new(1.3f, 0) },
                        ],
                    },
                ],
            });
    }
}
