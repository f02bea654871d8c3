namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>The sizes in which the interface writes.</summary>
public enum TextKind
{
    Row,
    Title,
    Button,
    Value,
    Caption,
}

/// <summary>A text in one of the interface's sizes. One that is too long for its place is written smaller.</summary>
public class Label : LocalizedText
{
    public Label(Phrase text = default, TextKind kind = TextKind.Row) : base(text)
    {
        Colour = Palette.Text;
        Overflow = Overflow.Shrink;
        FontSize = SizeOf(kind);
    }

    /// <summary>For names and notes beside what matters.</summary>
    public bool IsQuiet
    {
        init => Colour = value ? Palette.Quiet : Palette.Text;
    }

    public static float SizeOf(TextKind kind) => kind switch
    {
        TextKind.Title => 31,
        TextKind.Button => 24,
        TextKind.Value => 19,
        TextKind.Caption => 17,
        _ => 21,
    };
}
