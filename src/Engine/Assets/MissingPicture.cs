/*
 * Fills the area with a faded ground and centres a picture icon on it, both tinted with the
 * caller's colour.
 */
namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>A quiet sign on a dark ground, where a picture should be.</summary>
sealed class MissingPicture : Sprite
{
    const float LargestSign = 64;

    static readonly Colour ground = Colour.Black.Fade(0.25f);
    static readonly Colour ink = Colour.Hex("7E8D93");

    readonly Icon sign = new("picture", "M3,4H21V20H3ZM5,6V18H19V6ZM6,17L10,11L13,14L15,12L18,17Z");

    protected internal override void Draw(Shape shape, Area area, Colour colour)
    {
        Atlas.Current.DrawPlain(shape, area, ground.Tinted(colour), ground.Tinted(colour));
        // Half the sign's side: an area of 200 x 50 gives 50 * 0.7 = 35, so 17.5 each way.
        var half = new Vector2(Math.Min(LargestSign, Math.Min(area.Width, area.Height) * 0.7f) / 2);
        Atlas.Current.DrawIcon(sign, shape, new(area.Center - half, area.Center + half), ink.Tinted(colour));
    }
}
