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
    public static Vector3 Keep(this Camera camera, Vector3 place, float width)
    {
        var eye = camera.Object;
        place = Vector3.Lerp(place, eye.Position, Ahead);
        var way = Vector3.Transform(place - eye.Position, Quaternion.Inverse(eye.Rotation));
        var room = way.Z * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2) * camera.Size.X / camera.Size.Y - width / 2;
        if (room <= 0 || MathF.Abs(way.X) <= room)
            return place;
        return place + Vector3.Transform(Vector3.UnitX, eye.Rotation) * (Math.Clamp(way.X, -room, room) - way.X);
    }
}
