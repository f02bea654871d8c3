namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>The looks of a tab: amber when it is the chosen one, pale when it is locked.</summary>
public sealed class TabLook
{
    readonly Image plate;
    readonly Label label;

    public TabLook(Element tab, Phrase text = default)
    {
        tab.Grow = new(1, 0);
        tab.Box.Preferred = new(0, -1);
        plate = tab.Object.Add(new Image(Plates.Tab));
        tab.AddChildren(label = new Label(text) { Inset = new(6, 0), Align = Anchor.Center, IsQuiet = true });
    }

    public Phrase Text
    {
        set => label.Phrase = value;
    }

    public bool IsLocked
    {
        set => label.Colour = value ? Palette.DarkGrey : Palette.Quiet;
    }

    public void Show(bool isChosen)
    {
        plate.Sprite = isChosen ? Plates.ChosenTab : Plates.Tab;
        label.Colour = isChosen ? Palette.Ink : Palette.Quiet;
    }
}
