/*
 * Picks a lamp colour and two wall colours by faction name, and paints the wall as a round
 * gradient from the near colour to the far one.
 */
namespace Kelvarn.Content.Portraits;

using Kelvarn.Engine;
using SkiaSharp;

/// <summary>The wall before which a faction's people sit, and the lamp behind them.</summary>
sealed record Backdrop(string Rim, uint Near, uint Far)
{
    /// <summary>
    /// Names must match exactly, case included; any other gets the last, greyish set.
    /// </summary>
    public static Backdrop Of(string faction) => faction switch
    {
        "NewMilitia" => new("C9EBA0", 0xFF66794F, 0xFF262F24),
        "DuneRaiders" => new("FFB878", 0xFF9A6B43, 0xFF35251B),
        "ArdentLegion" => new("8CC8FF", 0xFF4E6C8C, 0xFF1C2733),
        "IronOrder" => new("FF8A70", 0xFF7C4A42, 0xFF2B1A18),
        _ => new("D8E4EC", 0xFF5B6B74, 0xFF2B353B),
    };

    public Colour Light => Colour.Hex(Rim);

    public void PaintOn(SKCanvas canvas, int width, int height)
    {
        // Beyond 78 % of the height from the centre, Clamp keeps the far colour.
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                new(width * 0.42f, height * 0.42f), height * 0.78f, [new(Near), new(Far)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(paint);
    }
}
