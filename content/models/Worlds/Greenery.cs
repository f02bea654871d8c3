/*
 * Makes plants and small garden pieces for one land, whose leaf and rock colours they take. The
 * methods for single plants and pebbles get a seed, which varies size, place and tone through
 * Noise, so a caller gets variety by passing different seeds. Flowers builds on Tuft; hedges and
 * lawns are cut to the size asked for and need no seed.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Small plants of few faces, of which a world can have hundreds.</summary>
sealed class Greenery(Land land)
{
    /// <summary>
    /// Flowers and Flowerbed pick from these by a remainder of 4, so the count must stay four and
    /// seeds must not be negative.
    /// </summary>
    static readonly Colour[] blossoms = [Enemy.Light(0.1f), Signal.Light(0.2f), Concrete.Light(0.6f), Own.Light(0.35f)];

    Colour Leaves => land.Leaves;

    /// <summary>Blades of high grass. They are seen from the south only.</summary>
    public Solid Tuft(int seed) => new([.. Enumerable.Range(0, 5).Select(i =>
    {
        var foot = new Vector3(Noise.At(seed, i + 2) * 0.3f, -0.02f, Noise.At(seed, i + 3) * 0.3f);
        var (sin, cos) = MathF.SinCos(Noise.At(i, seed + 4));
        var side = new Vector3(cos, 0, sin) * 0.09f;
        var tip = foot + new Vector3(
            Noise.At(seed, i + 9) * 0.25f,
            0.5f + MathF.Abs(Noise.At(seed, i)) * 0.35f,
            Noise.At(seed, i + 5) * 0.25f);
        var colour = Leaves.Tone(Noise.At(i, seed) * 0.16f);
        // This order of corners turns the blade's face to the south. Sway has one value per
        // corner: the foot stays fixed and only the tip moves.
        return new Face([foot - side, tip, foot + side], colour) { Sway = [0, 0.3f, 0] };
    })]);

    /// <summary>A few wild flowers in the grass.</summary>
    public Solid Flowers(int seed)
    {
        var colour = blossoms[seed % 4];
        return Enumerable.Range(0, 4).Aggregate(Tuft(seed).Scale(0.8f), (all, i) => all
            + new Solid([new Face(Level(0, Circle(0.15f, 4)), colour)]).Turn(x: -25)
                .At(Noise.At(seed, i + 20) * 0.55f, 0.34f + 0.1f * Noise.At(i, seed), Noise.At(seed, i + 30) * 0.55f));
    }

    public Solid Shrub(int seed)
    {
        var colour = Leaves.Tone(Noise.At(seed, 8) * 0.1f);
        return Dome(0.7f, 0.8f, colour, 6, 2).Turn(y: seed * 31) + Dome(0.5f, 0.6f, colour.Light(0.07f), 5, 2).At(0.6f, 0, 0.2f);
    }

    /// <summary>A tree of few faces, for woods that are seen from afar.</summary>
    public Solid Tree(int seed)
    {
        // Whole division gives three seeds in a row the same argument for the leaves, as 3, 4 and
        // 5 all give 1; the tone then tells such neighbours apart.
        var (height, colour) = (1.7f + Noise.At(seed, 1) * 0.4f, Trees.Leaves(seed / 3).Tone(Noise.At(seed, 2) * 0.08f));
        // The trunk reaches 0.3 into the crown, so no gap shows between them. Sunlit gets both
        // crowns already in place, and without the trunk; Swaying takes in the whole tree.
        return (Cylinder(0.2f, height + 0.3f, Wood.Dark(0.45f), 4, top: 0.14f)
            + Trees.Sunlit(Crown(1.45f, 2.1f, colour).Turn(y: seed * 37).At(0, height, 0)
                + Crown(1.0f, 1.5f, colour).Turn(y: seed * 11).At(0.7f, height + 0.35f, 0.3f))).Swaying();

        // Six-sided rings: widest at 0.38 of the height, and nearly a point at the top.
        static Solid Crown(float radius, float height, Colour colour) => Loft(
            colour, Level(0, Circle(radius * 0.62f, 6)), Level(height * 0.38f, Circle(radius, 6)),
            Level(height * 0.8f, Circle(radius * 0.62f, 6)),
            Level(height, Circle(radius * 0.12f, 6)));
    }

    public Solid Pebbles(int seed) => Enumerable.Range(0, 3).Aggregate(Solid.Nothing, (all, i) => all
        + Cylinder(0.2f + 0.1f * Noise.At(seed, i), 0.16f, land.Rock.Light(0.12f + 0.1f * Noise.At(i, seed)), 5, top: 0.1f)
            .At(Noise.At(seed, i + 2) * 0.7f, 0, Noise.At(seed, i + 3) * 0.7f));

    /// <summary>Cut to measure, along x.</summary>
    public Solid Hedge(float length) => Box(length, 0.75f, 0.7f, Leaves.Dark(0.05f), 0.14f);

    /// <summary>Mown grass with a kerb around it.</summary>
    public Solid Lawn(float width, float depth) =>
        Box(width + 0.3f, 0.12f, depth + 0.3f, Concrete.Dark(0.05f), 0)
        + Site.Plates(width, depth, 1.5f, Leaves.Light(0.06f), 0).At(0, 0.14f, 0);

    public Solid Flowerbed(float width, float depth, int seed)
    {
        var bed = Box(width, 0.22f, depth, Rust.Dark(0.25f), 0.04f)
            + Box(width - 0.25f, 0.05f, depth - 0.25f, Wood.Dark(0.55f), 0).At(0, 0.2f, 0);
        // Plants keep 0.35 from one edge and more than 0.2 from the other. A width of 2 gives
        // four, at 0.35, 0.8, 1.25 and 1.7; a bed of 0.55 or less stays bare.
        for (var x = 0.35f; x < width - 0.2f; x += 0.45f)
        {
            // A step in z adds 2.25 before rounding down, so the index moves by 2 or 3 and
            // neighbours along z never share a colour.
            for (var z = 0.35f; z < depth - 0.2f; z += 0.45f)
                bed += Cylinder(0.13f, 0.3f, blossoms[(seed + (int)(x * 7 + z * 5)) % 4], 4, top: 0.19f)
                    .At(x - width / 2, 0.2f, z - depth / 2);
        }
        return bed;
    }
}
