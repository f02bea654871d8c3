namespace Kelvarn.AI.AIMath;

using System.Numerics;

/// <summary>The right, up and forward axes of something that looks in a direction.</summary>
readonly record struct Facing(Vector3 Right, Vector3 Up, Vector3 Forward)
{
    public static Facing Towards(Vector3 forward, Vector3 up)
    {
        var ahead = Vector3Utility.NormalizeOr(forward, Vector3.UnitZ);
        // A gun may point straight up at an aircraft above it; any right axis will do then, but there must be one.
        var across = Vector3Utility.Cross(Vector3Utility.NormalizeOr(up, Vector3.UnitY), ahead);
        var right = Vector3Utility.NormalizeOr(across, Vector3.UnitX);
        return new Facing(right, Vector3Utility.Cross(ahead, right), ahead);
    }

    public Vector3 ToWorld(Vector3 local) => Right * local.X + Up * local.Y + Forward * local.Z;
}
