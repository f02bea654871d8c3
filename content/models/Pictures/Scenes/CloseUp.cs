namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using SkiaSharp;

/// <summary>A few things from near, on a ground of one colour.</summary>
/// <param name="Turned">Degrees by which the viewer walks around to the left.</param>
/// <param name="Raised">Degrees by which he looks down.</param>
sealed record CloseUp(Colour Ground, float Turned, float Raised, params IReadOnlyList<Prop> Things)
{
    /// <summary>More than 1 brings them nearer.</summary>
    public float Near { get; init; } = 1.2f;

    public byte[] Draw() => Draw(620, 420);

    /// <summary>For cards more than twice as wide as high.</summary>
    public byte[] DrawWide() => Draw(608, 276);

    byte[] Draw(int width, int height)
    {
        using var things = SKImage.FromEncodedData(
            new ModelPicture(Scene.Place(Things)).Draw((int)(width * Near), (int)(height * Near), Turned, Raised, ground: false));
        return Scene.Paint(width, height, canvas =>
        {
            using var light = SKShader.CreateRadialGradient(
                new(width * 0.5f, height * 0.42f), width * 0.62f, [Scene.Of(Ground.Light(0.22f)), Scene.Of(Ground.Dark(0.5f))], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            canvas.DrawPaint(paint);
            canvas.DrawImage(things, (width - things.Width) / 2f, (height - things.Height) / 2f - height * 0.04f, new SKSamplingOptions(SKFilterMode.Linear));
        });
    }
}
