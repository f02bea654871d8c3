namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A word on amber at the edge of a thing.</summary>
sealed class Ribbon : Holder
{
    static readonly Plate amber = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 7 };

    readonly Label text;

    public Ribbon() => AddChildren(
        new Image(amber) { Inset = 0, TakesPointer = false },
        text = new Label("", TextKind.Value) { Inset = new(6, 0), Align = Anchor.Center, Colour = Palette.Ink });

    public Phrase Text
    {
        set => text.Phrase = value;
    }
}
