namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>On or off, at once: a setting.</summary>
public sealed class Switch : Toggle
{
    static readonly Plate off = new() { Top = Palette.Shade(50), Bottom = Palette.Shade(40), Radius = 17, Edge = Palette.Edge };
    static readonly Plate on = new() { Top = Palette.DarkGreen, Bottom = Palette.Green, Radius = 17, Edge = Palette.Edge };
    static readonly Plate knob = new() { Top = Palette.Text, Bottom = Palette.Quiet, Radius = 12 };

    readonly Image track;
    readonly Image handle;

    public Switch()
    {
        Size = new(68, 34);
        track = Object.Add(new Image(off));
        AddChildren(handle = new Image(knob) { Place = Place.Left, Size = new(24), Position = new(5, 0), TakesPointer = false });
        StateChanged = state => track.Colour = handle.Colour = state == ControlState.Off ? Colour.White.Fade(0.4f) : Colour.White;
    }

    protected override void OnSwitched()
    {
        track.Sprite = IsOn ? on : off;
        handle.Place = IsOn ? Place.Right : Place.Left;
        handle.Position = new(IsOn ? -5 : 5, 0);
    }
}

/// <summary>A box with a tick: a choice that counts when the form is sent.</summary>
public sealed class CheckBox : Toggle
{
    public CheckBox()
    {
        Size = new(34);
        Object.Add(new Image(Plates.Field));
        var tick = new Sign("check", 24) { Colour = Palette.Green };
        AddChildren(tick);
        Mark = tick;
    }
}
