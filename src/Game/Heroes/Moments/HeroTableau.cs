namespace Kelvarn.Heroes;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A hero with his machine, in the light of his people, and a word over him that lands when he is seen.</summary>
public sealed class HeroTableau : Holder, IUpdated
{
    const float LandingTime = 0.28f;
    const float DegreesPerSecond = 4;

    /// <summary>Reaches into the corners however it is turned.</summary>
    const float LightSize = 720;

    static readonly Plate frame = new() { Top = Colour.Clear, Bottom = Colour.Clear, Edge = Palette.Edge };

    readonly Image light;
    readonly Photo heroImage;
    readonly Photo vehicleImage;
    readonly Label word;
    readonly Label name;

    public HeroTableau(Phrase title)
    {
        Height = 430;
        AddChildren(
            new Mask
            {
                Name = "Light",
                Inset = 0,
                Children = [light = new Image { Size = new(LightSize), TakesPointer = false }],
            },
            Effects = new Holder { Name = "Effects", Inset = 0 },
            heroImage = new Photo { Name = "Face", Inset = new(0, 66, 70, 0) },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 190, TakesPointer = false },
            vehicleImage = new Photo { Name = "Vehicle", Place = Place.BottomRight, Position = new(2, 4), Size = new(264, 186) },
            new Image(frame) { Inset = 0, TakesPointer = false },
            word = new Label(title, TextKind.Title)
            {
                Place = Place.FillTop,
                Position = new(0, -6),
                Size = new(-24, 72),
                Align = Anchor.Center,
                FontSize = 56,
                Colour = Palette.Amber,
                HasEdge = true,
                InCapitals = true,
            },
            name = new Label("", TextKind.Title)
            {
                Place = Place.FillBottom,
                Position = new(-110, 8),
                Size = new(-244, 52),
                FontSize = 42,
                Colour = Colour.White,
                HasEdge = true,
                InCapitals = true,
                IgnoreLocalizationAligment = true,
            });
    }

    /// <summary>Behind the hero.</summary>
    public Holder Effects { get; }

    /// <summary>The screen around it waits for the pictures.</summary>
    public void Load(HeroDefinition hero)
    {
        light.Sprite = FactionLight.Of(hero.Faction);
        name.Phrase = Phrase.Key(hero.LocalizationKey);
        heroImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        vehicleImage.Load(
            AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroVehicleSprite(hero.Vehicle, id, show, destroyed: false));
    }

    /// <summary>The light turns slowly as long as somebody looks.</summary>
    public void Update() => light.Object.LocalRotation = Quaternion.CreateFromAxisAngle(
        Vector3.UnitZ, float.DegreesToRadians((float)(Stage.Current.Time.RealNow * DegreesPerSecond % 360)));

    /// <summary>The word comes from nearer than the player.</summary>
    public void Land()
    {
        var landing = Tweens.Value(word, 2.2f, 1, LandingTime, scale => word.Scale = new(scale));
        landing.Ease = Eases.In;
    }
}

/// <summary>The light in which the people of a faction stand.</summary>
static class FactionLight
{
    static readonly Rays militia = new() { Near = Colour.Hex("A9C07C"), Far = Colour.Hex("2B3826") };
    static readonly Rays raiders = new() { Near = Colour.Hex("D89A5E"), Far = Colour.Hex("3F2A1C") };
    static readonly Rays order = new() { Near = Colour.Hex("C46E5C"), Far = Colour.Hex("3A1D1A") };

    public static Rays Of(string faction) => faction switch
    {
        HeroFactions.NewMilitia => militia,
        HeroFactions.DuneRaiders => raiders,
        HeroFactions.IronOrder => order,
        _ => Rays.Blue,
    };
}
