namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Something that stands in a picture.</summary>
/// <param name="Turned">Degrees to the left.</param>
sealed record Prop(Func<Sketch> Make, float X, float Z, float Size = 1, float Turned = 0)
{
    /// <summary>Metres above the ground.</summary>
    public float Y { get; init; }

    public Colour Side { get; init; } = Palette.Own;

    /// <summary>How much of its side's colour its steel and cloth take on.</summary>
    public float Wash { get; init; }

    /// <summary>Metres into which it has to fit, whatever its own size is.</summary>
    public float Room { get; init; }

    public Matrix4x4 PlaceOf(Bounds bounds)
    {
        var size = Room > 0 ? Room / MathF.Max(bounds.Size.X, bounds.Size.Y * 1.1f) : Size;
        // What one holds in a hand has its middle there: it stands on the ground all the same.
        var sunk = MathF.Max(0, -bounds.Min.Y);
        var lift = sunk > bounds.Size.Y * 0.3f ? sunk * size : 0;
        return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(float.DegreesToRadians(Turned)) * Matrix4x4.CreateTranslation(X, Y + lift, Z);
    }

    /// <summary>
    /// By its name among the recipes. It is looked up while pictures are listed, so that only those are made anew whose things have changed.
    /// </summary>
    public static Prop Of(string model, float x = 0, float z = 0, float size = 1, float turned = 0) =>
        new(Recipes.All[model], x, z, size, turned);

    /// <summary>Troops and vehicles of the player.</summary>
    public static Prop Ours(string model, float x = 0, float z = 0, float size = 1, float turned = 0) =>
        Of(model, x, z, size, turned) with { Wash = 0.5f };

    public static Prop Theirs(string model, float x = 0, float z = 0, float size = 1, float turned = 0) =>
        Of(model, x, z, size, turned) with { Wash = 0.55f, Side = Palette.Enemy };

    /// <summary>An enemy's, who doesn't drive.</summary>
    public static Prop Hostile(string model, float x = 0, float z = 0, float size = 1, float turned = 0) =>
        Of(model, x, z, size, turned) with { Side = Palette.Enemy };
}
