namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A button in the corner of a picture.</summary>
public sealed class PictureButton : Button
{
    static readonly Plate plate = new()
    {
        Top = Palette.Steel.Fade(0.92f),
        Bottom = Palette.DarkSteel.Fade(0.92f),
        Cut = 10,
        Edge = Palette.Edge,
        Rim = Palette.Rim,
    };

    readonly Sign sign;
    readonly Label label;

    public PictureButton(string icon = "")
    {
        Height = 58;
        Object.Add(new Image(plate));
        Object.Add(new ButtonSFXController());
        Object.Add(new HorizontalLayout { Padding = new Edges(15, 0), Spacing = 8, Align = Anchor.Center });
        AddChildren(sign = new Sign(icon, 28), label = new Label { Active = false });
    }

    public void Load(string icon, Phrase text, Action clicked)
    {
        (sign.Icon, label.Phrase, label.Active, Clicked) = (icon, text, true, clicked);
    }
}
