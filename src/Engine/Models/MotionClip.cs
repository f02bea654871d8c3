namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>What of an object a track moves.</summary>
public enum TrackValue
{
    Position,

    /// <summary>A quaternion in the four numbers.</summary>
    Rotation,
    Scale,

    /// <summary>The first number; for interface groups.</summary>
    Opacity,
}

/// <summary>A method of the animated object's components, called when the clip passes a moment.</summary>
public readonly record struct ClipEvent(float Time, string Method, string Argument = "");

/// <summary>
/// A movement that can be played: what happens to which part at what second, and whom it tells. Data only; an animator plays it.
/// </summary>
public sealed record MotionClip(string Name, float Length)
{
    /// <summary>Begins anew when it is over.</summary>
    public bool Loops { get; init; }

    /// <summary>The clip that follows by itself when it is over.</summary>
    public string? Next { get; init; }

    public IReadOnlyList<MotionTrack> Tracks { get; init; } = [];

    /// <summary>By time.</summary>
    public IReadOnlyList<ClipEvent> Events { get; init; } = [];
}

/// <summary>One value of one object over time. Rotations take the short way between two keys.</summary>
/// <param name="Target">Path of names below the animated object, "body/turret"; empty for the object itself.</param>
/// <param name="Times">Seconds, growing.</param>
/// <param name="Keys">A value for each time.</param>
/// <param name="Stepped">Jumps at each key instead of gliding there.</param>
public sealed record MotionTrack(string Target, TrackValue Value, float[] Times, Vector4[] Keys, bool Stepped = false)
{
    /// <summary>The value at a moment; before the first key and after the last it rests.</summary>
    public Vector4 At(float time)
    {
        var next = Array.BinarySearch(Times, time);
        if (next >= 0)
            return Keys[next];
        next = ~next;
        if (next == 0)
            return Keys[0];
        if (next == Times.Length || Stepped)
            return Keys[next - 1];
        var share = (time - Times[next - 1]) / (Times[next] - Times[next - 1]);
        if (Value != TrackValue.Rotation)
            return Vector4.Lerp(Keys[next - 1], Keys[next], share);
        var turned = Quaternion.Slerp(ToQuaternion(Keys[next - 1]), ToQuaternion(Keys[next]), share);
        return new Vector4(turned.X, turned.Y, turned.Z, turned.W);
    }

    public static Quaternion ToQuaternion(Vector4 key) => new(key.X, key.Y, key.Z, key.W);
}
