namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Rules;
using Kelvarn.UI;
using SkiaSharp;

/// <summary>
/// The faces of heroes, drawn as the game draws everybody whom it knows by name, in the colours of their factions.
/// </summary>
static class HeroPortraits
{
    const int Width = 360, Height = 368;

    public static IEnumerable<Asset> Assets => Heroes.All.Select(
        hero => new Asset($"Pictures/{hero.Key}", () => Draw(hero), $"{hero.Name} {hero.Faction}"));

    static byte[] Draw(Hero hero)
    {
        using var picture = new SKBitmap(Width, Height);
        using (var canvas = new SKCanvas(picture))
            new Portrait(hero.Name, Uniform(hero.Faction)).PaintOn(canvas, Width, Height);
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    static Side Uniform(string faction) => faction switch
    {
        "NewMilitia" => Side.Ally,
        "ArdentLegion" => Side.Own,
        "IronOrder" => Side.Enemy,
        _ => Side.Neutral,
    };
}
