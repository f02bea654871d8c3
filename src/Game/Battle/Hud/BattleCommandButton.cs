/*
 * Draws a command button with a sign above a caption; its look depends on both the pressed or
 * disabled state and IsOn, so Show works it out from the two whenever either changes.
 */
namespace Kelvarn.Battle;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>An order to the whole army: its sign with its name below.</summary>
sealed class BattleCommandButton : Button
{
    static readonly Plate usual =
        new() { Top = Palette.LightSteel, Bottom = Palette.Steel, Cut = 10, Edge = Palette.Edge, Rim = Palette.Rim };

    static readonly Plate lit =
        new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 10, Edge = Palette.Edge, Rim = Colour.Hex("FFE3A0") };

    readonly Image plate;
    readonly Sign sign;
    readonly Label label;

    public BattleCommandButton(string icon, Phrase text)
    {
        Grow = new(1, 1);
        plate = Object.Add(new Image());
        Object.Add(new ButtonSFXController());
        AddChildren(
            sign = new Sign(icon, 26) { Place = Place.Top, Position = new(0, -5) },
            label = new Label(text, TextKind.Caption)
            {
                Place = Place.FillBottom, Position = new(0, 2), Size = new(-8, 22), Align = Anchor.Center,
            });
        // StateChanged reports later changes only, so the first look is drawn by the direct call
        // below it.
        StateChanged = Show;
        Show(State);
    }

    public Phrase Label
    {
        set => label.Phrase = value;
    }

    /// <summary>The order holds.</summary>
    public bool IsOn
    {
        get;
        set
        {
            // The value must be stored before Show runs, because Show reads IsOn.
            field = value;
            Show(State);
        }
    }

    void Show(ControlState state)
    {
        plate.Sprite = IsOn ? lit : usual;
        plate.Colour = state == ControlState.Pressed ? Palette.Pressed : Colour.White;
        // Off comes before IsOn: a disabled button that is on keeps its lit plate but has a grey
        // sign and caption.
        sign.Colour = label.Colour = state == ControlState.Off ? Palette.Grey : IsOn ? Palette.Ink : Palette.Text;
    }
}
