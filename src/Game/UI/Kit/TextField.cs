namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A dark line to write in. Its hint says what belongs there.</summary>
public sealed class TextField : KelvInputField
{
    public TextField(string hint = "")
    {
        Height = 56;
        Object.Add(new Image(Plates.Field));
        Padding = new Edges(14, 4);
        (Label.FontSize, Label.Colour) = (UI.Label.SizeOf(TextKind.Row), Palette.Text);
        (Hint.FontSize, Hint.Colour, Hint.Value) = (UI.Label.SizeOf(TextKind.Row), Palette.Quiet.Fade(0.6f), hint);
    }
}
