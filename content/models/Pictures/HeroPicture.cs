namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A hero's machine, or he himself, on the turntable. All stand at the same place of the picture.</summary>
static class HeroPicture
{
    const int Width = 640, Height = 420;

    const float StageRadius = 5;

    /// <summary>In degrees: ahead and to the left.</summary>
    const float Turned = 207;

    /// <summary>In metres, on the turntable.</summary>
    const float Longest = 8, Highest = 4.9f;

    static readonly Vector3[] frame =
    [
        new(-StageRadius, -0.3f, 0), new(StageRadius, -0.3f, 0),
        new(0, -0.62f, -StageRadius * 0.8f), new(0, Highest * 0.8f, 0),
    ];

    public static byte[] Draw(Model model, Model stage) =>
        new ModelPicture([new(stage, Matrix4x4.Identity, Palette.Own), new(model, PlaceOf(model), Palette.Own)])
        {
            Frame = frame, FloatsInAir = true,
        }.Draw(Width, Height, 0, 17, ground: false);

    /// <summary>Without the stage, to stand before somebody. Three are turned otherwise, as they would hide his mouth.</summary>
    public static byte[] DrawFree(string name, Model model)
    {
        var turned = name switch { "ride_hammer" => 36, "ride_meteor" or "ride_wrench" => 170, _ => Turned };
        return new ModelPicture([new(model, PlaceOf(model, turned), Palette.Own)]).Draw(Width, Height, 0, 10, ground: false);
    }

    static Matrix4x4 PlaceOf(Model model, float turned = Turned)
    {
        var (size, center) = (model.Bounds.Size, model.Bounds.Center);
        var (isPerson, hasWings) = (size.X < 1.5f, MathF.Min(size.X, size.Z) > 5);
        var scale = MathF.Min(
            MathF.Min(Longest * (hasWings ? 1.25f : 1) / MathF.Max(size.X, size.Z), Highest / size.Y), isPerson ? 2.4f : 1.7f);
        return Matrix4x4.CreateTranslation(-center.X, -MathF.Min(0, model.Bounds.Min.Y), -center.Z)
            * Matrix4x4.CreateScale(scale)
            * Matrix4x4.CreateRotationY(float.DegreesToRadians(turned));
    }
}
