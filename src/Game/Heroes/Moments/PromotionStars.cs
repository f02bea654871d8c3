namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A hero's stars, large; the new one falls into its place.</summary>
sealed class PromotionStars : ReadingLine
{
    const float StarSize = 54;

    readonly Holder[] places;

    public PromotionStars()
    {
        (Height, Spacing, Align) = (60, 8, Anchor.Center);
        places =
        [
            .. Enumerable.Range(0, TierStars.OfHeroes).Select(_ => new Holder
            {
                Size = new(StarSize), Children = [new Sign("star", StarSize) { Colour = Palette.Shade(45) }],
            }),
        ];
        AddChildren(places);
    }

    public void Load(int tier)
    {
        foreach (var place in places.Take(tier - 1))
            place.AddChildren(new Sign("star", StarSize) { Colour = Palette.Amber });
        places[Math.Clamp(tier, 1, places.Length) - 1].Object.Add(new InterfaceEffect("HeroPromotedStar"));
    }
}
