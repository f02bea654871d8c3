/*
 * Builds a 56-unit square button from a plate and a centred sign, and recolours both when the
 * control's state changes.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A small square with a sign, for what is done in one step.</summary>
sealed class SquareStep : Button
{
    readonly Sign sign;

    public SquareStep(string icon)
    {
        Size = new(56);
        var plate = Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(sign = new Sign(icon, 28) { Place = Place.Center });
        // Pressing tints the plate alone, and Off greys the sign alone, so a disabled button keeps
        // its white plate.
        StateChanged = state =>
        {
            plate.Colour = state == ControlState.Pressed ? Palette.Pressed : Colour.White;
            sign.Colour = state == ControlState.Off ? Palette.DarkGrey : Palette.Text;
        };
    }

    public string Icon
    {
        set => sign.Icon = value;
    }
}
