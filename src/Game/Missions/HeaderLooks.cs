namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Dresses banners as their templates want it.</summary>
static class HeaderLooks
{
    /// <summary>Shows what lies behind all else, in its colour.</summary>
    public static void ShowGround(this Image ground, HeaderTemplateDefinition look)
    {
        ground.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeaderAsset.GetBackgroundSprite(look.BackgroundImage, id, show));
        ground.Colour = Markup.ReadColour(look.ContentColor) ?? Colour.White;
    }

    /// <summary>Puts whoever is showcased into his place.</summary>
    /// <param name="height">Of the banner. On a low one his head stays inside.</param>
    /// <param name="isSmall">There is less room than usual, for which the template may have a place of its own.</param>
    /// <param name="side">-1 where the banner is turned round.</param>
    public static void PlaceBy(this Photo host, HeaderTemplateDefinition look, float height, bool isSmall = false, float side = 1)
    {
        host.Size = new(Choose(look.HeroPosWidthSmall, look.HeroPosWidth), Math.Min(Choose(look.HeroPosHeightSmall, look.HeroPosHeight), height));
        host.Position = new(side * Choose(look.HeroPosXSmall, look.HeroPosX), Choose(look.HeroPosYSmall, look.HeroPosY));
        host.Scale = new((isSmall ? look.HeroFlippedSmall : look.HeroFlipped) ? -1 : 1, 1);

        float Choose(float small, float usual) => isSmall && small != 0 ? small : usual;
    }
}
