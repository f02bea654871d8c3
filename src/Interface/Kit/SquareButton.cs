namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A square with an icon at the side of the window, its name below it and a badge for what waits behind it.</summary>
public sealed class SquareButton : Button
{
    public SquareButton(string icon, Phrase caption)
    {
        Name = caption.Text;
        Size = new(70);
        var plate = Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        Badge = Object.Add(new BadgeController { Offset = new(4, -4) });
        Sign = new Sign(icon, 36);
        Caption = new Label(caption, TextKind.Caption)
        {
            Place = new(new(0.5f, 0), new(0.5f, 0), new(0.5f, 1)),
            Position = new(0, -1),
            Size = new(88, 24),
            Align = Anchor.Center,
            HasEdge = true,
            TakesPointer = true,
        };
        AddChildren(Sign, Caption);
        StateChanged = state => plate.Colour = state == ControlState.Pressed ? Palette.Pressed : Colour.White;
    }

    public Sign Sign { get; }

    /// <summary>It hangs below the button.</summary>
    public Label Caption { get; }

    public BadgeController Badge { get; }

    /// <summary>How many things wait behind it.</summary>
    public int Count
    {
        set => Badge.SetCount(value);
    }
}
