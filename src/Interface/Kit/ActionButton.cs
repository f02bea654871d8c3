namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A button with a word, an icon or both. A screen has one amber button: the thing to do next.</summary>
public class ActionButton : Button
{
    readonly Image plate;
    readonly Sign sign;
    readonly Label label;
    readonly ButtonSFXController sound;
    Colour iconColour;

    public ActionButton(Tone tone = Tone.Amber)
    {
        Height = 58;
        plate = Object.Add(new Image());
        Object.Add(new HorizontalLayout { Align = Anchor.Center, Padding = new Edges(18, 0), Spacing = 10 });
        AddChildren(
            sign = new Sign("", 26) { Active = false },
            label = new Label("", TextKind.Button) { Active = false, Align = Anchor.Center });
        sound = Object.Add(new ButtonSFXController());
        StateChanged = Show;
        Tone = tone;
    }

    public Tone Tone
    {
        get;
        set
        {
            field = value;
            IconColour = value.Ink();
        }
    }

    public ButtonSFXController.SoundType Sound
    {
        set => sound.soundType = value;
    }

    /// <summary>As markup.</summary>
    public Phrase Label
    {
        get => label.Phrase;
        set
        {
            label.Phrase = value;
            label.Active = !value.IsEmpty;
        }
    }

    public string Icon
    {
        get => sign.Icon;
        set
        {
            sign.Icon = value;
            sign.Active = value.Length > 0;
        }
    }

    public Colour IconColour
    {
        set
        {
            iconColour = value;
            Show(State);
        }
    }

    /// <summary>It looks out of reach, but answers: it tells why.</summary>
    public bool IsDim
    {
        get;
        set
        {
            field = value;
            Show(State);
        }
    }

    public float FontSize
    {
        set => label.FontSize = value;
    }

    public float IconSize
    {
        init => sign.Size = new(value);
    }

    void Show(ControlState state)
    {
        var isOff = state == ControlState.Off;
        plate.Sprite = Plates.Button(isOff ? Tone.Grey : Tone);
        plate.Colour = state switch
        {
            ControlState.Pressed => Palette.Pressed,
            _ => isOff || IsDim ? Colour.Hex("909090") : Colour.White,
        };
        sign.Colour = isOff ? Palette.Quiet : iconColour;
        label.Colour = isOff ? Palette.Quiet : Tone.Ink();
    }
}
