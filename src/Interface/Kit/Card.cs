namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>Someone or something to pick: a picture, a name, a level, a number and its stars.</summary>
public class Card : Button
{
    protected const float PictureHeight = 130;

    readonly Label name;
    readonly Label level;
    readonly Label power;
    readonly TierStars stars;
    readonly Image frame;

    public Card()
    {
        Size = new(197, 216);
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        Badge = Object.Add(new BadgeController { Offset = new(4, -4) });
        AddChildren(
            Face = new Photo
            {
                Name = "Face",
                Place = Place.FillTop,
                Position = new(0, -4),
                Size = new(-4, PictureHeight),
                Cut = new(9, 0),
                // Heads are in the upper part of a picture.
                Covers = new(0.5f, 0.7f),
            },
            new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
            name = new Label { Place = Place.FillTop, Position = new(-14, -138), Size = new(-48, 28) },
            level = new Label { Place = Place.TopRight, Position = new(-10, -138), Height = 28, Colour = Palette.Amber },
            new Sign("power", 18) { Place = Place.TopLeft, Position = new(10, -170), Colour = Palette.Amber },
            power = new Label("", TextKind.Value) { Place = Place.TopLeft, Position = new(32, -167), Height = 24 },
            stars = new TierStars(TierStars.OfHeroes, 13) { Place = Place.TopRight, Position = new(-10, -172) },
            frame = new Image(Plates.Chosen) { Place = Place.Fill, TakesPointer = false, Active = false });
    }

    public Sprite? Picture
    {
        set => Face.Sprite = value;
    }

    /// <summary>For pictures that are still to be loaded.</summary>
    public Photo Face { get; }

    public Phrase Title
    {
        get => name.Phrase;
        set => (Name, name.Phrase) = (Markup.Read(value.ToString()), value);
    }

    public string Level
    {
        set => level.Value = value;
    }

    public string Power
    {
        set => power.Value = value;
    }

    public int Stars
    {
        set => stars.Tier = value;
    }

    public bool IsChosen
    {
        get => frame.Active;
        set => frame.Active = value;
    }

    public BadgeController Badge { get; }

    /// <summary>How many things wait behind it.</summary>
    public int Count
    {
        set => Badge.SetCount(value);
    }
}
