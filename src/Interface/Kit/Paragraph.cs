namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>A text of several lines, as high as it needs to be.</summary>
public class Paragraph : Label
{
    public Paragraph(Phrase text = default, TextKind kind = TextKind.Row) : base(text, kind)
    {
        Wraps = true;
        Overflow = Overflow.Show;
        Align = Anchor.TopLeft;
    }
}
