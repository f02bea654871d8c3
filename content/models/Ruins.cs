/*
 * Turns a finished Sketch into its wreck. Flatten bakes the whole part tree into one Solid in the
 * body's space, and its faces are recoloured and put into a new "body" part. Building also bends
 * the corners through Sink and strews boxes around; Vehicle only tilts and has its turret or rotor
 * displaced. The old parts are gone afterwards, so nothing can look them up by name.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What is left of things, made from the recipes of the whole ones.</summary>
static class Ruins
{
    /// <summary>
    /// A building that fell in: low, crooked and sooty, with rubble around. The part "smoke1" marks where it still burns.
    /// </summary>
    public static Sketch Building(Sketch whole)
    {
        // The colour test reads the corners as they were before Sink, so only faces lying wholly
        // at or below the floor escape the soot.
        var fallen = new Solid([.. Flatten(whole.Body, Matrix4x4.Identity).Faces.Select(face => face with
        {
            Corners = [.. face.Corners.Select(Sink)],
            Colour = face.Corners.Max(corner => corner.Y) <= Site.Floor ? face.Colour.Dark(0.25f) : Soot(face),
        })]);
        var body = new Part("body").Add(fallen);
        var reach = Bounds.Around([.. fallen.Faces.SelectMany(face => face.Corners)]).Size * 0.4f;
        for (var i = 0; i < 14; i++)
        {
            var size = 0.3f + MathF.Abs(Noise.At(i, 21)) * 0.1f * MathF.Max(reach.X, reach.Z);
            body.Add(Box(size, size * 0.6f, size * 0.8f, DarkConcrete.Dark(0.15f + i % 3 * 0.12f), 0.08f, 0.85f)
                .Turn(Noise.At(i, 22) * 20, i * 71, Noise.At(i, 23) * 20)
                .At(Noise.At(i, 24) * reach.X, Site.Floor, Noise.At(i, 25) * reach.Z));
        }
        body.Add(new Part("smoke1", new Vector3(0.5f, 1.2f, 0.5f)));
        return new Sketch(body);
    }

    /// <summary>A burnt-out vehicle, its turret thrown askew.</summary>
    public static Sketch Vehicle(Sketch whole)
    {
        var wreck = Flatten(whole.Body, Matrix4x4.CreateRotationZ(0.05f), askew: true);
        var body = new Part("body").Add(new Solid([.. wreck.Faces.Select(face => face with { Colour = Soot(face) })]));
        body.Add(new Part("smoke1", new Vector3(0, 1.2f, -0.6f)));
        return new Sketch(body);
    }

    static Solid Flatten(Part part, Matrix4x4 parent, bool askew = false)
    {
        var place = part.Rest * parent;
        // Children go along with a thrown part, because place is handed down to them; a part at
        // the default Place stays put.
        if (askew && part.Name is "Turret" or "rotor" && part.Place != default)
        {
            var thrown = Matrix4x4.CreateFromYawPitchRoll(0.7f, 0.22f, 0);
            // The turn acts first, about the part's own origin, then the shift, then the normal
            // placement.
            place = thrown * Matrix4x4.CreateTranslation(0.25f, 0.12f, -0.2f) * place;
        }
        return part.Children.Aggregate(part.Solid.Through(place), (all, child) => all + Flatten(child, place, askew));
    }

    /// <summary>The higher something stood, the deeper it fell; and not everywhere alike.</summary>
    static Vector3 Sink(Vector3 corner)
    {
        if (corner.Y <= Site.Floor)
            return corner;
        var height = corner.Y - Site.Floor;
        // Runs from 0.14 to 0.54. At 0.54 a corner 10 up would land at 5.4, but the cap below
        // holds it at 2.3.
        var left = 0.34f + 0.2f * MathF.Sin(corner.X * 0.9f + 1) * MathF.Cos(corner.Z * 0.8f);
        var lean = height * 0.16f;
        // Position alone decides the shift, so faces that share a corner stay joined.
        return new Vector3(
            corner.X + lean * MathF.Sin(corner.Z * 1.3f),
            Site.Floor + MathF.Min(height * left, 1.1f + height * 0.12f),
            corner.Z + lean * MathF.Cos(corner.X * 1.1f));
    }

    static Colour Soot(Face face)
    {
        var colour = face.Colour.A == 0 ? Roof : face.Colour;
        var place = face.Corners[0];
        return Colour.Mix(colour, DarkSteel, 0.66f + 0.18f * Noise.At((int)(place.X * 7), (int)(place.Z * 7)));
    }
}
