namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A flat convex face; its corners run clockwise as seen from outside.</summary>
sealed record Face(Vector3[] Corners, Colour Colour)
{
    /// <summary>How much of its colour is left at each corner; none for all of it.</summary>
    public float[]? Light { get; init; }

    /// <summary>How far each corner gives way to the wind: 1 like the top of a high tree; none for what stands firm.</summary>
    public float[]? Sway { get; init; }

    /// <summary>How much light of lamps reaches each corner at night, 0 to 1; none for hardly any.</summary>
    public float[]? Lamplight { get; init; }

    public Colour ColourAt(int corner) => Light is null ? Colour : Colour.Dark(1 - Light[corner]);

    /// <param name="lamplight">How much light of lamps falls on a place.</param>
    public Face Lit(Func<Vector3, float> lamplight) =>
        this with { Lamplight = [.. Corners.Select(corner => Math.Clamp(lamplight(corner), 0, 1))] };
}

/// <summary>A body of flat faces. Moving or turning one gives a new one, so a part can be used in many places.</summary>
sealed class Solid(IReadOnlyList<Face> faces)
{
    /// <summary>Metres.</summary>
    const float HighestTree = 8;

    public static readonly Solid Nothing = new([]);

    public IReadOnlyList<Face> Faces { get; } = faces;

    public static Solid operator +(Solid one, Solid other) => new([.. one.Faces, .. other.Faces]);

    public Solid At(float x, float y, float z) => Through(Matrix4x4.CreateTranslation(x, y, z));

    public Solid At(Vector3 place) => At(place.X, place.Y, place.Z);

    /// <summary>Turns it about its own origin, in degrees: first about z, then x, then y.</summary>
    public Solid Turn(float x = 0, float y = 0, float z = 0) => Through(
        Matrix4x4.CreateRotationZ(float.DegreesToRadians(z))
        * Matrix4x4.CreateRotationX(float.DegreesToRadians(x))
        * Matrix4x4.CreateRotationY(float.DegreesToRadians(y)));

    public Solid Scale(float x, float y, float z) => Through(Matrix4x4.CreateScale(x, y, z));

    public Solid Scale(float all) => Scale(all, all, all);

    /// <summary>Itself and its mirror image on the other side of the middle.</summary>
    public Solid Both() => this + new Solid([.. Faces.Select(face =>
        face with { Corners = [.. face.Corners.Reverse().Select(corner => corner with { X = -corner.X })] })]);

    /// <summary>Copies in a row, centred where one would stand.</summary>
    public Solid Row(int count, float x = 0, float y = 0, float z = 0)
    {
        var step = new Vector3(x, y, z);
        return Enumerable.Range(0, count).Aggregate(Nothing, (row, i) => row + At(step * (i - (count - 1) / 2f)));
    }

    /// <summary>Copies around the upright axis.</summary>
    public Solid Around(int count) =>
        Enumerable.Range(0, count).Aggregate(Nothing, (ring, i) => ring + Turn(y: 360f * i / count));

    public Solid Paint(Func<Vector3, Colour, Colour> colour) => new([.. Faces.Select(face =>
        face with { Colour = colour(face.Corners.Aggregate(Vector3.Add) / face.Corners.Length, face.Colour) })]);

    /// <summary>The further a corner lies from where all is held, the further it gives way to the wind.</summary>
    /// <param name="heldAt">Metres above the ground, where it is right now: a tree is held by its roots, a banner from above.</param>
    /// <param name="looseness">Times as far as wood of that length.</param>
    public Solid Swaying(float heldAt = 0, float looseness = 1) => new([.. Faces.Select(face => face with
    {
        Sway = [.. face.Corners.Select(corner => Math.Clamp(MathF.Abs(corner.Y - heldAt) * looseness / HighestTree, 0, 1))],
    })]);

    /// <summary>A lamp.</summary>
    public Solid Shining() => new([.. Faces.Select(face => face.Lit(_ => 1))]);

    public Solid Through(Matrix4x4 change) => new([.. Faces.Select(face =>
        face with { Corners = [.. face.Corners.Select(corner => Vector3.Transform(corner, change))] })]);
}
