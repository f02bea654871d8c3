namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>A dark line to write in. Its hint says what belongs there.</summary>
public sealed class TextField : KelvInputField
{
    public TextField(Phrase hint = default) : this(new Label(hint) { Colour = Palette.Quiet.Fade(0.6f) }) { }

    public TextField(Label hint) : base(hint)
    {
        Height = 56;
        Object.Add(new Image(Plates.Field));
        Padding = new Edges(14, 4);
        (Label.FontSize, Label.Colour) = (UI.Label.SizeOf(TextKind.Row), Palette.Text);
    }
}
