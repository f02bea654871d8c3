/*
 * Builds plants, rocks and mountains from simple solids, each as a sketch of a single part called
 * "body" without movements. Plant marks its solids as swaying before it hands them to Lie, which
 * makes the sketch; what is stiff goes to Lie directly. Irregular shapes come from Shake, and
 * tones from Paint, both fed by Noise; the seed picks the variant. Order matters in most builders:
 * a solid is shaken while it still stands at height 0, then lifted into place, and a crown is
 * shaded when its pieces are together.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What grows or lies around by itself.</summary>
static class Trees
{
    static readonly Colour bark = Wood.Dark(0.45f);
    static readonly Colour snowy = Concrete.Light(0.8f);

    public static Sketch Leafy(int seed)
    {
        // Three heights take turns: seeds 0, 1 and 2 give 1.5, 1.85 and 2.2 metres, and seed 3
        // starts again. The trunk goes on for 0.6 more, so its end is hidden in the crown.
        var height = 1.5f + seed % 3 * 0.35f;
        var leaf = Leaves(seed);
        // The four balls are added up before Sunlit sees them, so light and shade run over the
        // whole crown instead of starting afresh on each ball. Their seeds differ to keep them
        // from having the same dents.
        return Plant(
            Cylinder(0.2f, height + 0.6f, bark, 6, top: 0.12f),
            Pipe(0.07f, bark, 4, new(0, height * 0.6f, 0), new(0.5f, height + 0.4f, 0.2f)),
            Sunlit(
                Blob(1.25f, leaf, seed).Scale(1, 0.85f, 1).At(0, height, 0)
                + Blob(0.85f, leaf, seed + 1).At(0.75f, height + 0.1f, 0.35f)
                + Blob(0.8f, leaf, seed + 2).At(-0.6f, height + 0.3f, -0.45f)
                + Blob(0.72f, leaf, seed + 3).At(0.05f, height + 1.3f, 0.1f)));
    }

    /// <summary>No two kinds of leafy trees are of the same green, and one turns yellow early.</summary>
    public static Colour Leaves(int seed) => (seed % 7) switch
    {
        0 or 3 => Colour.Mix(Grass, Ally, 0.45f).Dark(0.12f),
        1 or 5 => Colour.Mix(Grass, Ally, 0.6f),
        2 => Colour.Mix(Grass, Signal, 0.45f),
        4 => Colour.Mix(Grass, Signal, 0.2f),
        _ => Colour.Mix(Leaf, Ally, 0.4f),
    };

    /// <summary>The top of a crown stands in the light, its lower side in its own shade.</summary>
    public static Solid Sunlit(Solid crown)
    {
        // The crown needs at least one face, as Min and Max throw on an empty list, and some
        // height, as the share below is divided by it.
        var (low, high) = (
            crown.Faces.Min(face => face.Corners.Min(corner => corner.Y)),
            crown.Faces.Max(face => face.Corners.Max(corner => corner.Y)));
        return crown.Paint((place, own) =>
        {
            // Runs from 0 at the lowest corner to 1 at the highest. At the bottom a colour is
            // darkened by 0.3 and gets no yellow; halfway it is 0.15 and 0.04; at the top there is
            // no shade and 0.16 of yellow. The square keeps the glow near the top.
            var share = (place.Y - low) / (high - low);
            return Colour.Mix(own.Dark(0.3f * (1 - share)), Signal.Light(0.3f), 0.16f * share * share);
        });
    }

    /// <summary>
    /// Branches start inside the trunk, whose radius is 0.17, so no open end shows; if the trunk is
    /// bent differently, their first points have to follow.
    /// </summary>
    public static Sketch Bare() => Plant(
        Pipe(0.17f, bark.Light(0.15f), 6, new(0, 0, 0), new(0.1f, 1.3f, 0), new(0, 2.4f, 0.1f), new(0.15f, 3.6f, 0)),
        Pipe(0.08f, bark.Light(0.1f), 5, new(0.05f, 1.5f, 0), new(0.75f, 2.2f, 0.2f), new(1.0f, 3.0f, 0.3f)),
        Pipe(0.07f, bark.Light(0.1f), 5, new(0, 2.0f, 0), new(-0.6f, 2.6f, -0.3f), new(-0.8f, 3.3f, -0.3f)),
        Pipe(0.05f, bark.Light(0.1f), 4, new(0.05f, 2.7f, 0), new(0.1f, 3.1f, 0.6f), new(0.3f, 3.6f, 0.8f)));

    /// <summary>With snow on its upper sides when asked for.</summary>
    public static Sketch Pine(int seed, bool snow = false)
    {
        var leaf = Colour.Mix(Leaf, Ally, 0.3f).Dark(0.08f + Noise.At(seed, 2) * 0.06f);
        var crown = Solid.Nothing;
        // Four cones from the bottom up, with radii 1.35, 1.05, 0.75 and 0.45. They stand 0.82
        // apart but are over 1.1 high, so each reaches into the next. Turning by 23 degrees a step
        // keeps their edges from lining up.
        for (var i = 0; i < 4; i++)
        {
            var radius = 1.35f - i * 0.3f;
            crown += Shake(
                Cone(radius, 1.5f - i * 0.12f, leaf.Light(i * 0.035f), 9),
                0.08f,
                seed + i).Turn(y: i * 23).At(0, 0.75f + i * 0.82f, 0);
        }
        // Snow takes the place of the sunlight. Where it lies depends on noise at the x and y of a
        // place, in steps of a thirtieth of a metre, and not on which way a face points.
        if (!snow)
            crown = Sunlit(crown);
        else
            crown = crown.Paint((place, own) => Noise.At((int)(place.X * 30), (int)(place.Y * 30)) > -0.3f ? snowy : own);
        return Plant(Cylinder(0.18f, 1.2f, bark, 6), crown);
    }

    public static Sketch Palm()
    {
        var crown = Solid.Nothing;
        for (var i = 0; i < 8; i++)
        {
            // Tones repeat every three leaves: -0.04, 0.02, 0.08.
            var leaf = Grass.Tone(i % 3 * 0.06f - 0.04f);
            // A leaf rises in its first piece and droops in its second; both have the point (0.9,
            // 0.32), where they must stay joined. Eight leaves at 45 degrees fill the circle, and
            // noise makes the gaps uneven.
            crown += (Profile(0.42f, leaf, 0, new(0, 0), new(0.9f, 0.32f), new(1.05f, 0.22f))
                + Profile(0.34f, leaf, 0, new(0.9f, 0.32f), new(1.95f, -0.28f), new(1.0f, 0.2f)))
                .Turn(y: 45 * i + Noise.At(i, 4) * 12);
        }
        // The trunk ends at x 0.72 and z 0.1, where crown and fruit are put; move that end and
        // both must move along.
        return Plant(
            Pipe(0.16f, Sand.Dark(0.25f), 6, new(0, 0, 0), new(0.12f, 1.2f, 0), new(0.35f, 2.4f, 0.05f), new(0.72f, 3.6f, 0.1f)),
            crown.At(0.72f, 3.5f, 0.1f),
            Ball(0.16f, Rust.Dark(0.3f), 6, 4).Around(1).Row(3, x: 0.2f).At(0.72f, 3.25f, 0.2f));
    }

    /// <summary>
    /// Lie instead of Plant, so it doesn't bend in the wind. The dome has the radius of the trunk's
    /// top, and the arms begin inside the trunk.
    /// </summary>
    public static Sketch Cactus() => Lie(
        Cylinder(0.24f, 2.2f, Grass.Dark(0.1f), 8, top: 0.2f),
        Dome(0.2f, 0.18f, Grass.Light(0.05f), 8, 2).At(0, 2.2f, 0),
        Pipe(0.14f, Grass.Dark(0.05f), 6, new(0, 0.95f, 0), new(0.55f, 1.0f, 0), new(0.6f, 1.75f, 0)),
        Pipe(0.13f, Grass, 6, new(0, 1.3f, 0), new(-0.5f, 1.35f, 0.1f), new(-0.52f, 1.95f, 0.1f)));

    /// <summary>
    /// Heights below zero sink the balls into the ground, so that no gap shows under their round
    /// sides.
    /// </summary>
    public static Sketch Bush(int seed) => Plant(
        Blob(0.55f, Grass.Tone(Noise.At(seed, 3) * 0.1f), seed).Scale(1, 0.8f, 1).At(0, -0.12f, 0),
        Blob(0.4f, Grass.Light(0.06f), seed + 1).Scale(1, 0.8f, 1).At(0.5f, -0.08f, 0.2f),
        Blob(0.36f, Leaf.Light(0.05f), seed + 2).Scale(1, 0.8f, 1).At(-0.35f, -0.08f, 0.35f));

    /// <summary>
    /// The seed also turns both stones, by 50 and 80 degrees a step, so rocks of neighbouring seeds
    /// show different sides.
    /// </summary>
    public static Sketch Rock(int seed, Colour colour) => Lie(
        Shake(Box(1.5f, 0.95f, 1.2f, colour, 0.3f, 0.7f), 0.14f, seed).Turn(y: seed * 50),
        Shake(Box(0.8f, 0.5f, 0.7f, colour.Light(0.08f), 0.18f, 0.7f), 0.09f, seed + 1).Turn(y: seed * 80).At(0.85f, 0, 0.4f));

    /// <summary>Thirty metres across, for the horizon; white at the top where it snows.</summary>
    public static Sketch Mountain(int seed, Colour colour, bool snow)
    {
        float[] radii = [15, 11.5f, 8, 4.6f, 2];
        // Five rings of eleven corners, 4.2 metres apart: the lowest has a radius of 15 and the
        // top one, at 16.8, of 2.
        var rock = Loft(colour, [.. radii.Select((radius, i) => Level(i * 4.2f, Circle(radius, 11)))]);
        // Shaking bends the faces between two rings, so they are halved afterwards and painted
        // last.
        return Lie(new Solid([.. Shake(rock, 1.2f, seed).Faces.SelectMany(Halves)]).Paint((place, own) =>
        {
            // One noise value for each square metre shifts both tone and snow line: 0 puts the
            // line at 8.5 metres, 0.4 at 9.5.
            var tone = Noise.At((int)place.X, (int)place.Z);
            return snow && place.Y > 8.5f + tone * 2.5f ? snowy : own.Tone(tone * 0.07f);
        }));
    }

    public static Sketch Stump() => Lie(
        Cylinder(0.24f, 0.4f, bark, 8, top: 0.2f),
        Cylinder(0.16f, 0.02f, Wood.Light(0.2f), 8).At(0, 0.4f, 0),
        Box(0.2f, 0.12f, 0.5f, bark, 0.03f).At(0.2f, 0, 0.2f));

    /// <summary>It bends in the wind.</summary>
    static Sketch Plant(params ReadOnlySpan<Solid> parts) => Lie([.. parts.ToArray().Select(part => part.Swaying())]);

    /// <summary>
    /// The part must have a name, because ModelWriter takes a nameless body for a world and writes
    /// just its children.
    /// </summary>
    static Sketch Lie(params ReadOnlySpan<Solid> parts) => new(new Part("body").Add(parts));

    /// <summary>A rough ball, as leaves together look from afar.</summary>
    static Solid Blob(float radius, Colour colour, int seed) =>
        Shake(Ball(radius, colour, 8, 5), radius * 0.13f, seed)
            .Paint((place, own) => own.Tone(Noise.At((int)(place.X * 40), (int)(place.Z * 40)) * 0.04f));

    /// <summary>Bent faces become two flat ones, each with a tone of its own.</summary>
    static IEnumerable<Face> Halves(Face face) => face.Corners.Length != 4
        ? [face]
        : [
            face with { Corners = face.Corners[..3] },
            face with { Corners = [face.Corners[0], face.Corners[2], face.Corners[3]] },
        ];

    /// <summary>Moves every corner a little, the same for all faces that meet there.</summary>
    static Solid Shake(Solid solid, float by, int seed) => new([.. solid.Faces.Select(face => face with
    {
        Corners = [.. face.Corners.Select(corner =>
        {
            // Rounding to steps of two centimetres gives corners that differ by a rounding error
            // the same noise, so neighbouring faces move together and no cracks open.
            var (x, y, z) = ((int)MathF.Round(corner.X * 50), (int)MathF.Round(corner.Y * 50), (int)MathF.Round(corner.Z * 50));
            // Corners less than a centimetre above zero, or below it, stay where they are, which
            // keeps the base flat on the ground. A solid lifted before shaking would lose that.
            return corner.Y < 0.01f ? corner : corner + new Vector3(
                Noise.At(x + seed * 91, y + z * 131),
                Noise.At(y + seed * 57, z + x * 71),
                Noise.At(z + seed * 33, x + y * 37)) * by;
        })],
    })]);
}
