namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// How much of something the player has, on the dark chip with the coloured foot that stands at the top of the window.
/// </summary>
public class Counter : Button
{
    static readonly Plate chip = new() { Top = Palette.Shade(78), Bottom = Palette.Shade(78), Radius = 3 };

    readonly Label amount;
    readonly Image foot;

    public Counter(string icon, Colour colour, string text = "")
    {
        Height = 34;
        Object.Add(new Image(chip));
        Object.Add(new HorizontalLayout { Padding = new Edges(7, 0, 10, 2), Spacing = 7, Align = Anchor.Left });
        AddChildren(
            new Image { Place = Place.FillBottom, Height = 3, IsFree = true, Colour = colour.Fade(0.25f), TakesPointer = false },
            foot = new Image
            {
                Place = Place.FillBottom,
                Height = 3,
                IsFree = true,
                Colour = colour,
                Fill = Fill.FromLeft,
                TakesPointer = false,
            },
            Sign = new Sign(icon, 20) { Colour = colour },
            amount = new Label(text, TextKind.Value)
            {
                Align = Anchor.Right,
                Grow = new(1, 0),
                IgnoreLocalizationAligment = true,
            });
    }

    public string Text
    {
        get => amount.Value;
        set => amount.Value = value;
    }

    public Colour TextColour
    {
        set => amount.Colour = value;
    }

    /// <summary>How far its foot is coloured: the share of the room for it that is in use, 0 to 1.</summary>
    public float Share
    {
        get => foot.Amount;
        set => foot.Amount = value;
    }

    protected Sign Sign { get; }
}
