namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;

/// <summary>A button that stands over a place of the map where something waits for the player.</summary>
public sealed class MapSign : WorldMarker
{
    readonly Button button;

    public MapSign(string icon, Tone tone)
    {
        Size = new(56);
        AddChildren(button = new Button { Place = Place.Fill });
        button.Object.Add(new Image(Plates.Button(tone)));
        button.AddChildren(new Sign(icon, 38) { Colour = tone.Ink() });
    }

    public Action? Clicked
    {
        set => button.Clicked = value;
    }
}

/// <summary>How long something on the map still takes, in the colour of whose it is.</summary>
public sealed class MapTimer : WorldMarker, IUpdated
{
    readonly Label text;
    long shown = -1;

    public MapTimer(string icon, Colour side)
    {
        (Width, Height) = (160, 28);
        Layout = new HorizontalLayout { Align = Anchor.Center };
        var chip = new ReadingLine { Padding = new Edges(8, 0, 9, 0), Spacing = 6, Align = Anchor.Left, Height = 26 };
        chip.Object.Add(new Image(new Plate { Top = side.Fade(0.92f), Bottom = side.Fade(0.92f), Radius = 3 }) { TakesPointer = false });
        chip.AddChildren(new Sign(icon, 18) { Colour = Colour.White }, text = new Label("", TextKind.Value) { Colour = Colour.White });
        AddChildren(chip);
    }

    public ITimer? Timer { get; set; }

    public void Update()
    {
        // A text anew costs a layout: once a second is enough.
        var seconds = ((Timer?.GetRemainingTime() ?? 0) + 999) / 1000;
        if (seconds == shown)
            return;
        shown = seconds;
        text.Value = TimeUtility.TimeToDisplayStringConverter(seconds * 1000, false);
    }
}
