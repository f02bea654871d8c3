namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>An alliance's people under their sign: the ground of a page, fading into the steel below.</summary>
sealed class GuildParade : Holder
{
    const float PictureHeight = 600;

    public GuildParade()
    {
        Place = Place.Fill;
        AddChildren(
            new Image(Plates.Screen) { Inset = 0 },
            new GuildScene { Place = Place.FillTop, Height = PictureHeight },
            new Image(new Plate { Top = Palette.DarkSteel.Fade(0), Bottom = Palette.DarkSteel })
            {
                Place = Place.FillTop, Height = 150, Position = new(0, 150 - PictureHeight),
            });
    }
}

/// <summary>The same people, as much of them as there is room for.</summary>
sealed class GuildScene : Holder
{
    static readonly Rays sky = new() { Near = Colour.Hex("F6DCA0"), Far = Colour.Hex("4F86B8"), From = new(0.5f, 0.4f) };

    public GuildScene()
    {
        // Of a low place the sign's crown is seen, and fewer of those in front.
        var people = new Backdrop { Inset = 0, Covers = new(0.5f, 0.8f) };
        AddChildren(new Image(sky) { Inset = 0 }, people);
        Assets.Current.Load<Sprite>("Pictures/alliance_parade", sprite => people.Sprite = sprite);
    }
}
