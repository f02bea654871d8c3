namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>
/// Troops in their owner's colour: large and cut out, for the place where they are recruited, and small on a card of sand. Who
/// fights on foot comes with comrades, and alone where there is more height than width.
/// </summary>
static class TroopPicture
{
    const int Width = 640, Height = 420;
    const int AloneWidth = 300;
    const int CardWidth = 320, CardHeight = 240;

    /// <summary>They stay themselves a little.</summary>
    const float Wash = 0.5f;

    static readonly (float X, float Z)[] file = [(0, 0), (-0.62f, 0.6f), (0.66f, 0.5f)];

    public static byte[] Draw(Model model, Colour side) => Place(model, side).Draw(Width, Height, 32, 17, ground: false);

    public static byte[] DrawAlone(Model model, Colour side) =>
        new ModelPicture([Put(model, side, default)]).Draw(AloneWidth, Height, 20, 17, ground: false);

    public static byte[] DrawCard(Model model, Colour side)
    {
        using var troop = SKBitmap.Decode(Place(model, side).Draw(CardWidth, CardHeight, 34, 30, ground: false));
        using var card = new SKBitmap(CardWidth, CardHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(card))
        using (var sand = new SKPaint())
        {
            sand.Shader = SKShader.CreateLinearGradient(
                new(0, 0), new(0, CardHeight), [new(0xFFA48E6A), new(0xFF6B583C)], SKShaderTileMode.Clamp);
            canvas.DrawPaint(sand);
            canvas.DrawBitmap(troop, 0, 0, SKSamplingOptions.Default);
        }
        using var file = card.Encode(SKEncodedImageFormat.Webp, 88);
        return file.ToArray();
    }

    static bool IsOnFoot(Model model) => model.Groups.Any(group => group.Name == "torso");

    static ModelPicture Place(Model model, Colour side) =>
        new(file.Take(IsOnFoot(model) ? file.Length : 1).Select(place => Put(model, side, place)));

    static Placed Put(Model model, Colour side, (float X, float Z) place)
    {
        var turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(200));
        return new Placed(model, turn * Matrix4x4.CreateTranslation(place.X, 0, place.Z), side) { Wash = Wash };
    }
}
