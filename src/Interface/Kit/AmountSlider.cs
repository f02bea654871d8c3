namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>How many of what there is.</summary>
public sealed class AmountSlider : Slider
{
    static readonly Plate knob = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 8, Edge = Palette.Edge };

    public AmountSlider()
    {
        Height = 44;
        Object.Add(new Image { Colour = Colour.Clear });
        var track = new Image(Plates.Field) { Place = Place.FillMiddle, Height = 14, TakesPointer = false };
        var bar = new Image(new Plate { Top = Palette.Amber, Bottom = Palette.DarkAmber }) { TakesPointer = false };
        var handle = new Image(knob) { Size = new(30, 40), TakesPointer = false };
        track.AddChildren(new Holder { Inset = 2, Children = [bar] });
        AddChildren(track, handle);
        (Bar, Handle) = (bar, handle);
    }
}
