namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A small ring that closes as something goes on.</summary>
public sealed class Dial : Element
{
    readonly Image done, rest;

    public Dial(float size = 38)
    {
        Size = new(size);
        AddChildren(Disc(size, Palette.Edge), rest = Disc(size - 4, Palette.Edge), done = Disc(size - 4, Palette.Blue), Disc(size * 0.58f, Palette.Night));
        (done.Fill, done.Amount) = (Fill.Clockwise, 0);
    }

    /// <summary>0 to 1.</summary>
    public float Amount
    {
        get => done.Amount;
        set => done.Amount = value;
    }

    public Colour Colour
    {
        init => done.Colour = value;
    }

    /// <summary>What is missing.</summary>
    public Colour Rest
    {
        set => rest.Colour = value;
    }

    static Image Disc(float size, Colour colour) =>
        new(new Plate { Top = Colour.White, Bottom = Colour.White, Radius = size / 2 }) { Size = new(size), Colour = colour, TakesPointer = false };
}
