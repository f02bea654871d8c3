namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Where words and numbers of the field stand: a little towards the eye, so that nothing hides them, and whole.</summary>
static class Sight
{
    /// <summary>The share of the way to the eye.</summary>
    const float Ahead = 0.25f;

    /// <param name="place">Over what it belongs to.</param>
    /// <param name="width">In metres.</param>
    /// <param name="top">How high it may be in the picture, from -1 below to 1 above.</param>
    public static Vector3 Keep(this Camera camera, Vector3 place, float width, float top = float.PositiveInfinity) =>
        camera.Inside(Vector3.Lerp(place, camera.Object.Position, Ahead), width, top);

    /// <summary>As near to the place as something of this width can be without the window's edge cutting it off.</summary>
    /// <inheritdoc cref="Keep"/>
    public static Vector3 Inside(this Camera camera, Vector3 place, float width, float top = float.PositiveInfinity)
    {
        var eye = camera.Object;
        var way = Vector3.Transform(place - eye.Position, Quaternion.Inverse(eye.Rotation));
        var high = way.Z * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        var room = MathF.Max(0, high * camera.Size.X / camera.Size.Y - width / 2);
        var inside = new Vector3(Math.Clamp(way.X, -room, room), MathF.Min(way.Y, high * top), way.Z);
        return inside == way ? place : place + Vector3.Transform(inside - way, eye.Rotation);
    }
}
