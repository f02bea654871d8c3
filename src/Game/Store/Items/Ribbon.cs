namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A word on amber at the edge of a thing, or on green where there is more of it.</summary>
sealed class Ribbon : Holder
{
    static readonly Plate amber = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 7 };
    static readonly Plate green = new() { Top = Palette.Green, Bottom = Palette.DarkGreen, Cut = 7 };

    readonly Image ground;
    readonly Label text;

    public Ribbon() => AddChildren(
        ground = new Image(amber) { Inset = 0, TakesPointer = false },
        text = new Label("", TextKind.Value) { Inset = new(6, 0), Align = Anchor.Center, Colour = Palette.Ink });

    public Phrase Text
    {
        set => text.Phrase = value;
    }

    /// <summary>There is more in it than usual.</summary>
    public bool BringsMore
    {
        set => ground.Sprite = value ? green : amber;
    }
}
