namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>A number that matters, and what it becomes: the new one is large and green.</summary>
public sealed class Growth : ReadingLine
{
    static readonly Plate plate = new() { Top = Palette.Shade(52), Bottom = Palette.Shade(52), Cut = 8 };

    /// <param name="now">None when there was nothing before.</param>
    public Growth(string icon, Phrase name, string? now, string next)
    {
        (Height, Padding, Spacing) = (58, new Edges(12, 0, 14, 0), 10);
        Object.Add(new Image(plate) { TakesPointer = false });
        AddChildren(
            new Sign(icon, 32),
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    new Label(name, TextKind.Caption) { IsQuiet = true, Height = 22 },
                    new Label(now ?? "") { Height = 26, Active = now is not null },
                ],
            },
            new Sign("forward", 22) { Colour = Palette.Green, Active = now is not null },
            new Label(next, TextKind.Title) { Colour = Palette.Green, Align = Anchor.Right });
    }
}

/// <summary>Something that the player could not have before.</summary>
public sealed class NewThing : ReadingLine
{
    internal static readonly Plate Plate = new()
    {
        Top = Colour.Hex("4F6A38"),
        Bottom = Colour.Hex("26361F"),
        Cut = 8,
        Edge = Palette.DarkGreen,
        Rim = Palette.Green,
    };

    public NewThing(Phrase name)
    {
        (Height, Padding, Spacing) = (132, new Edges(4, 4, 12, 4), 8);
        Object.Add(new Image(Plate) { TakesPointer = false });
        AddChildren(
            new Holder
            {
                Width = 110,
                Children = [Picture = new Photo { Inset = new(-14, 0) }],
            },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    new Label(Phrase.Key("NEW_THING"), TextKind.Caption) { Height = 22, Colour = Palette.Green },
                    new Label(name, TextKind.Button) { Height = 92, Align = Anchor.TopLeft, Wraps = true, Colour = Colour.White },
                ],
            });
    }

    public Photo Picture { get; }
}

/// <summary>Several things that the player could not have before, each in a line of its own.</summary>
public sealed class NewThings : VerticalLayout
{
    public NewThings(IReadOnlyList<NewLine> lines)
    {
        (Height, Padding) = (HeightOf(lines.Count), new Edges(12, 6));
        Object.Add(new Image(NewThing.Plate) { TakesPointer = false });
        AddChildren([new Label(Phrase.Key("NEW_THING"), TextKind.Caption) { Height = 22, Colour = Palette.Green }, .. lines]);
    }

    /// <summary>As high as two or three parts that tell what grows.</summary>
    static float HeightOf(int lines) => lines <= 3 ? 132 : 198;
}

/// <summary>One of several new things.</summary>
public sealed class NewLine : ReadingLine
{
    /// <param name="isFurther">The player may have one already.</param>
    public NewLine(Phrase name, bool isFurther = false)
    {
        (Grow, Spacing) = (new(1, 1), 8);
        AddChildren(
            new Holder { Width = 38, Children = [Picture = new Photo { Inset = new(-8, -6) }] },
            new Label(name, TextKind.Value) { Grow = new(1, 0), Colour = Colour.White },
            new Label("+1", TextKind.Value) { Colour = Palette.Green, Active = isFurther });
    }

    public Photo Picture { get; }
}
