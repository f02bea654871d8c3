namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A hero's stars, large; the new one falls into its place.</summary>
sealed class PromotionStars : ReadingLine
{
    const float StarSize = 54;
    const float LandingTime = 0.35f;

    readonly Holder[] places;
    Sign? newStar;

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
        for (var i = 0; i < Math.Min(tier, places.Length); i++)
        {
            var star = new Sign("star", StarSize) { Colour = Palette.Amber, Active = i < tier - 1 };
            places[i].AddChildren(star);
            if (i == tier - 1)
                newStar = star;
        }
        newStar?.Object.Parent!.Add(new InterfaceEffect("HeroPromotedStar"));
    }

    public void Land()
    {
        if (newStar is not { } star)
            return;
        star.Active = true;
        Tweens.Value(star, 3.5f, 1, LandingTime, scale => star.Scale = new(scale)).Ease = Eases.In;
    }
}
