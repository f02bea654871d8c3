namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A large button that shows what the player can do: its picture on rays of light and its name over the foot.</summary>
public class Tile : Button
{
    readonly Image ground;
    readonly Sign sign;
    readonly Label label;

    public Tile()
    {
        (Height, Grow) = (236, new(1, 0));
        Object.Add(new ButtonSFXController());
        Badge = Object.Add(new BadgeController { Offset = new(-10, -22) });
        AddChildren(
            ground = new Image(Rays.Steel) { Inset = 0, Cut = new(11) },
            sign = new Sign("", 110) { Position = new(0, 18), Active = false },
            Picture = new Photo { Inset = new(-6, 0, -6, 28) },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 80, Cut = new(0, 11), TakesPointer = false },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            label = new Label
            {
                Place = Place.FillBottom,
                Position = new(0, 8),
                Size = new(-32, 36),
                FontSize = 26,
                Colour = Colour.White,
                HasShadow = true,
                InCapitals = true,
            });
        StateChanged = state =>
        {
            var colour = state switch
            {
                ControlState.Pressed => Palette.Pressed,
                ControlState.Off => Colour.Hex("6A6A6A"),
                _ => Colour.White,
            };
            ground.Colour = Picture.Colour = colour;
            label.Colour = state == ControlState.Off ? Palette.Quiet : Colour.White;
        };
    }

    public Photo Picture { get; }

    /// <summary>Shown until there is a picture, or in its place.</summary>
    public string Icon
    {
        set
        {
            sign.Icon = value;
            sign.Active = value.Length > 0;
        }
    }

    public Rays Light
    {
        set => ground.Sprite = value;
    }

    public Phrase Label
    {
        get => label.Phrase;
        set => label.Phrase = value;
    }

    /// <summary>Something waits behind it.</summary>
    public BadgeController Badge { get; }
}
