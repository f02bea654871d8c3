namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A part of a model that can move on its own, with what is fixed to it. Its place is where it turns.</summary>
sealed class Part(string name, Vector3 place = default)
{
    readonly List<Part> children = [];

    public string Name { get; } = name;

    public Vector3 Place { get; } = place;

    /// <summary>Degrees about the upright axis at rest.</summary>
    public float Turned { get; init; }

    /// <summary>It comes apart from its neighbours, so that sides show which they hide at rest.</summary>
    public bool OpensUp { get; init; }

    /// <summary>Degrees about the axis to the right at rest; below 0 it looks up.</summary>
    public float Tilted { get; init; }

    /// <summary>Times its own size at rest; what hangs on it grows and shrinks along.</summary>
    public float Size { get; init; } = 1;

    public Quaternion Turn =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(Turned), float.DegreesToRadians(Tilted), 0);

    public Matrix4x4 Rest => Matrix4x4.CreateScale(Size) * Matrix4x4.CreateFromQuaternion(Turn) * Matrix4x4.CreateTranslation(Place);

    public Shading Shading { get; init; } = Shading.Lit;

    public Solid Solid { get; private set; } = Solid.Nothing;

    public IReadOnlyList<Part> Children => children;

    public Part Add(params ReadOnlySpan<Solid> parts)
    {
        var faces = new List<Face>(Solid.Faces);
        foreach (var part in parts)
            faces.AddRange(part.Faces);
        Solid = new Solid(faces);
        return this;
    }

    /// <summary>Where shots leave: at the end of a barrel, looking along it. One that has several numbers them.</summary>
    public Part AddMuzzle(Vector3 end, float tilted = 0)
    {
        var others = children.Count(child => child.Name.StartsWith("muzzle", StringComparison.Ordinal));
        children.Add(new Part($"muzzle{others + 1}", end) { Tilted = tilted });
        return this;
    }

    public void Replace(Solid solid) => Solid = solid;

    public Part Add(Part child)
    {
        children.Add(child);
        return child;
    }
}

/// <summary>A movement of a model's groups, written key by key.</summary>
sealed class Movement(string name, float length, bool loops = true, string? next = null)
{
    readonly List<MotionTrack> tracks = [];
    readonly List<ClipEvent> events = [];

    public MotionClip Clip => new(name, length) { Loops = loops, Next = next, Tracks = tracks, Events = events };

    /// <summary>Degrees about the group's own axes at given seconds.</summary>
    public Movement Turn(string group, params (float Time, float X, float Y, float Z)[] keys) => Track(
        group, TrackValue.Rotation, keys, static (x, y, z) =>
        {
            var turn = Quaternion.CreateFromYawPitchRoll(
                float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });

    /// <summary>The group's place in its parent at given seconds.</summary>
    public Movement Move(string group, params (float Time, float X, float Y, float Z)[] keys) =>
        Track(group, TrackValue.Position, keys, static (x, y, z) => new Vector4(x, y, z, 0));

    public Movement Grow(string group, params (float Time, float X, float Y, float Z)[] keys) =>
        Track(group, TrackValue.Scale, keys, static (x, y, z) => new Vector4(x, y, z, 0));

    public Movement Call(float time, string method, string argument = "")
    {
        events.Add(new ClipEvent(time, method, argument));
        return this;
    }

    Movement Track(
        string group,
        TrackValue value,
        (float Time, float X, float Y, float Z)[] keys,
        Func<float, float, float, Vector4> convert)
    {
        tracks.Add(new MotionTrack(
            group, value, [.. keys.Select(key => key.Time)], [.. keys.Select(key => convert(key.X, key.Y, key.Z))]));
        return this;
    }
}

/// <summary>
/// A finished recipe. One unit is a metre. Vehicles and people look along z; buildings turn their door to -z, where the player
/// looks from.
/// </summary>
sealed record Sketch(Part Body, params Movement[] Movements);
