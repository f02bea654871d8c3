namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>How much of something the player has, on the dark chip with the coloured foot that stands at the top of the window.</summary>
public sealed class Counter : Button
{
    readonly Label amount;

    public Counter(string icon, Colour colour, string text = "")
    {
        Height = 34;
        Object.Add(new Image(new Plate { Top = Palette.Shade(78), Bottom = Palette.Shade(78), Radius = 3, Base = colour }));
        Object.Add(new HorizontalLayout { Padding = new Edges(7, 0, 10, 2), Spacing = 7, Align = Anchor.Left });
        AddChildren(new Sign(icon, 20) { Colour = colour }, amount = new Label(text, TextKind.Value) { Align = Anchor.Right, Grow = new(1, 0) });
    }

    public string Text
    {
        get => amount.Value;
        set => amount.Value = value;
    }
}
