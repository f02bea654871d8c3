namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>What stands in the way of something, in red, and the way to it.</summary>
public sealed class Obstacle : ReadingLine
{
    static readonly Plate plate = new()
    {
        Top = Colour.Hex("5A2E26"),
        Bottom = Colour.Hex("38201C"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Palette.Red,
    };

    readonly Label need;
    readonly Label state;
    readonly ActionButton way;

    public Obstacle()
    {
        (Height, Padding, Spacing) = (76, new Edges(8, 8), 10);
        Object.Add(new Image(plate) { TakesPointer = false });
        AddChildren(
            new Holder
            {
                Width = 104,
                Children = [Picture = new Photo { Inset = new(-8, -12, -8, -8) }],
            },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    need = new Label("", TextKind.Button) { Height = 30 },
                    state = new Label("", TextKind.Value) { IsQuiet = true, Height = 24, Active = false },
                ],
            },
            way = new ActionButton
            {
                Name = "Way", Height = 60, Icon = "forward", Label = Phrase.Key("BUILDING_QUEUE_FULL_GO_LABEL"), IgnoresRepeats = true,
            });
    }

    public Photo Picture { get; }

    /// <summary>What is needed.</summary>
    public Phrase Need
    {
        get => need.Phrase;
        set => need.Phrase = value;
    }

    /// <summary>How things are now.</summary>
    public Phrase State
    {
        get => state.Phrase;
        set
        {
            state.Phrase = value;
            state.Active = !value.IsEmpty;
        }
    }

    /// <summary>What <see cref="Way"/> is called.</summary>
    public Phrase WayName
    {
        set => way.Label = value;
    }

    /// <summary>Leads there; without it there is no button.</summary>
    public Action? Way
    {
        get => way.Clicked;
        set
        {
            way.Clicked = value;
            way.Active = value is not null;
        }
    }
}
