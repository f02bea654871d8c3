namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>Stands where a list has nothing to show, and says why.</summary>
public sealed class EmptyNote : VerticalLayout
{
    public EmptyNote(string icon, Phrase text)
    {
        Align = Anchor.Center;
        Spacing = 10;
        Padding = new Edges(40, 24);
        AddChildren(
            new Sign(icon, 46) { Colour = Palette.DarkGrey },
            new Label(text) { IsQuiet = true, Align = Anchor.Center, Wraps = true, Overflow = Overflow.Show });
    }
}
