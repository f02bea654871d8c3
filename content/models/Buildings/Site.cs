/*
 * Builds the ground slab and the props that building models share. Methods that return a Solid
 * shape it around its own origin, standing props with their foot at y = 0, and the caller moves it
 * into place with At, often to the height Floor. Bigger pieces use smaller ones, as StandingTank
 * uses Ladder. AddFlag instead changes the body and the movement handed to it, so the caller must
 * give that same movement to its Sketch.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What stands on and around every building.</summary>
static class Site
{
    /// <summary>How high the slab under a building is; all that stands on it begins here.</summary>
    public const float Floor = 0.2f;

    /// <summary>A concrete slab of plates, so that its tone varies and shadows at walls find corners to lie on.</summary>
    public static Solid Pad(float width, float depth, float plate = 2)
    {
        return Box(width, Floor - 0.02f, depth, DarkConcrete.Dark(0.12f), 0.05f)
            + Plates(width - 0.1f, depth - 0.1f, plate, DarkConcrete.Light(0.06f)).At(0, Floor, 0);
    }

    /// <summary>Thin plates side by side, each in a tone of its own.</summary>
    public static Solid Plates(float width, float depth, float plate, Colour colour, float gap = 0.05f)
    {
        // The plate size is only a goal: the count is rounded, then plates stretch to fill the
        // area. Pad(12, 12) asks for 11.9 / 2 = 5.95 and gets 6 columns of 1.98. An area smaller
        // than a plate still gets one.
        var (columns, rows) = (Math.Max(1, (int)MathF.Round(width / plate)), Math.Max(1, (int)MathF.Round(depth / plate)));
        var (wide, deep) = (width / columns, depth / rows);
        var faces = new List<Face>();
        for (var x = 0; x < columns; x++)
        {
            for (var z = 0; z < rows; z++)
            {
                var (left, near) = (x * wide - width / 2, z * deep - depth / 2);
                // This order of corners gives a normal along +y by the right-hand rule; reversed,
                // the plate would face down. The gap is cut from two edges only.
                faces.Add(new Face(
                    [
                        new(left + wide - gap, 0, near),
                        new(left, 0, near),
                        new(left, 0, near + deep - gap),
                        new(left + wide - gap, 0, near + deep - gap)],
                    colour.Tone(0.045f * Noise.At(x, z))));
            }
        }
        return new Solid(faces);
    }

    /// <summary>The owner's star, painted on a level surface.</summary>
    public static Solid Emblem(float radius)
    {
        var star = Enumerable.Range(0, 5).Select(i => new Face(
            [default, Point(i + 0.5f, 0.39f), Point(i, 1), Point(i - 0.5f, 0.39f)], Concrete.Light(0.7f)));
        return Cylinder(radius, 0.01f, Concrete.Light(0.6f), 18) + Cylinder(radius * 0.9f, 0.02f, Side, 18)
            + new Solid([.. star]).At(0, 0.03f, 0);

        Vector3 Point(float number, float share)
        {
            // Whole numbers are tips, halves the corners between them, and 0 points along +z. With
            // a radius of 1 the tips lie at 0.82 and the inner corners at 0.39 * 0.82 = 0.32.
            var (sin, cos) = MathF.SinCos(MathF.Tau * number / 5 + MathF.PI / 2);
            return new Vector3(cos, 0, sin) * radius * 0.82f * share;
        }
    }

    public static Solid Ladder(float height)
    {
        var ladder = Beam(new(0.2f, 0, 0), new(0.2f, height, 0), 0.05f, Steel.Dark(0.4f)).Both();
        // A height of 2 gives four rungs, the last at 1.65; a height of 0.3 or less gives none.
        for (var y = 0.3f; y < height; y += 0.45f)
            ladder += Beam(new(-0.2f, y, 0), new(0.2f, y, 0), 0.04f, Steel.Dark(0.4f));
        return ladder;
    }

    /// <summary>A round one.</summary>
    public static Solid Railing(float radius, int posts = 8)
    {
        // Only one post and the rail to its neighbour are built, and Around repeats them, so the
        // angle and the number of copies must come from the same count.
        var (sin, cos) = MathF.SinCos(MathF.Tau / posts);
        return (Beam(new(radius, 0, 0), new(radius, 0.5f, 0), 0.04f, Signal)
            + Beam(new(radius, 0.5f, 0), new(radius * cos, 0.5f, radius * sin), 0.04f, Signal)).Around(posts);
    }

    /// <summary>A straight one, along x.</summary>
    public static Solid Fence(float length, float height = 0.55f)
    {
        // At least two posts, since the spacing divides by posts - 1. A length of 3 gives three
        // posts, 1.5 apart.
        var posts = Math.Max(2, (int)(length / 1.5f) + 1);
        return Beam(new(0, 0, 0), new(0, height, 0), 0.05f, Signal).Row(posts, x: length / (posts - 1))
            + Beam(new(-length / 2, height, 0), new(length / 2, height, 0), 0.05f, Signal)
            + Beam(new(-length / 2, height / 2, 0), new(length / 2, height / 2, 0), 0.035f, Signal);
    }

    /// <summary>Two layers, along x.</summary>
    public static Solid Sandbags(int count) =>
        Box(0.62f, 0.28f, 0.4f, Sand.Light(0.25f), 0.09f).Row(count, x: 0.64f)
        + Box(0.62f, 0.26f, 0.38f, Sand.Light(0.32f), 0.09f).Row(count - 1, x: 0.64f).At(0, 0.25f, 0);

    public static Solid LampPost() =>
        Cylinder(0.16f, 0.3f, DarkConcrete, 8)
        + Cylinder(0.07f, 4.2f, Steel.Dark(0.35f), 6, top: 0.05f)
        + Beam(new(0, 4.1f, 0), new(0, 4.35f, -0.9f), 0.07f, Steel.Dark(0.35f))
        + Box(0.34f, 0.12f, 0.55f, Steel.Dark(0.2f)).At(0, 4.3f, -1.0f)
        + Box(0.26f, 0.04f, 0.45f, Signal.Light(0.6f), 0).At(0, 4.27f, -1.0f).Shining();

    /// <summary>
    /// Its height is 0.8 of its size, so a crate of 0.9 carries the next one at 0.72. The bands
    /// stay 0.08 high; below a size of 0.4 the upper one would pass the lid.
    /// </summary>
    public static Solid Crate(float size) =>
        Box(size, size * 0.8f, size, Wood, 0.04f)
        + Box(size + 0.04f, 0.08f, size + 0.04f, Wood.Dark(0.25f), 0).At(0, size * 0.12f, 0)
        + Box(size + 0.04f, 0.08f, size + 0.04f, Wood.Dark(0.25f), 0).At(0, size * 0.6f, 0);

    public static Solid Barrel(Colour colour) =>
        Cylinder(0.3f, 0.88f, colour, 10, chamfer: 0.04f)
        + Cylinder(0.32f, 0.06f, colour.Dark(0.3f), 10).At(0, 0.26f, 0)
        + Cylinder(0.32f, 0.06f, colour.Dark(0.3f), 10).At(0, 0.56f, 0);

    /// <summary>A shipping container, along z.</summary>
    public static Solid Container(Colour colour) =>
        Box(1.9f, 1.9f, 4.4f, colour, 0.05f)
        + Box(0.05f, 1.55f, 0.16f, colour.Dark(0.16f), 0).Row(10, z: 0.42f).At(0.96f, 0.16f, 0).Both()
        + Box(0.06f, 1.6f, 0.05f, Steel, 0).Row(2, x: 0.5f).At(0, 0.14f, -2.22f);

    /// <summary>A lying tank on two feet, along z.</summary>
    public static Solid LyingTank(float radius, float length, Colour colour) =>
        Cylinder(radius, length, colour, 14, chamfer: radius * 0.25f).Turn(x: 90).At(0, radius + 0.3f, -length / 2)
        + Cylinder(radius + 0.03f, 0.14f, Rust, 14).Turn(x: 90).Row(2, z: length * 0.55f).At(0, radius + 0.3f, -0.07f)
        + Box(radius * 1.6f, 0.6f, 0.25f, DarkConcrete).Row(2, z: length * 0.55f);

    /// <summary>
    /// The height is that of the shell alone, which starts at 0.15. Dome and cap bring the whole to
    /// height + 0.35 + 0.34 * radius: 3.06 for a radius of 2.1 and a height of 2.
    /// </summary>
    public static Solid StandingTank(float radius, float height, Colour colour) =>
        Cylinder(radius + 0.12f, 0.2f, DarkConcrete, 18)
        + Cylinder(radius, height, colour, 18).At(0, 0.15f, 0)
        + Cylinder(radius + 0.04f, 0.24f, Rust, 18).At(0, height * 0.3f, 0)
        + Cylinder(radius + 0.05f, 0.1f, Steel.Dark(0.15f), 18).At(0, height + 0.1f, 0)
        + Dome(radius, radius * 0.34f, colour.Light(0.2f), 18, 3).At(0, height + 0.2f, 0)
        + Cylinder(0.2f, 0.2f, Steel.Dark(0.3f), 8).At(0, height + 0.15f + radius * 0.34f, 0)
        + Ladder(height + 0.2f).Turn(y: 180).At(0.3f, 0.1f, -radius - 0.06f);

    /// <summary>A lattice mast that grows narrower.</summary>
    public static Solid Mast(float height, float foot = 0.45f)
    {
        var top = foot * 0.3f;
        var mast = Beam(new(foot, 0, foot), new(top, height, top), 0.07f, Steel).Around(4);
        // A tier is added only if it ends below the tops of the legs: a height of 4.8 gives five,
        // up to 4.5, and 0.9 or less gives none.
        for (var y = 0f; y < height - 0.9f; y += 0.9f)
        {
            // Half widths at the bottom and top of the tier, on the straight line from foot to
            // top, so that the braces end on the legs.
            var (low, high) = (foot + (top - foot) * y / height, foot + (top - foot) * (y + 0.9f) / height);
            mast += Beam(new(low, y, low), new(-high, y + 0.9f, high), 0.04f, Steel.Dark(0.1f)).Around(4);
        }
        return mast;
    }

    /// <summary>Looking along z.</summary>
    public static Solid Dish(float radius) =>
        Loft(
            Concrete.Light(0.55f),
            Level(0, Circle(radius * 0.25f, 14)), Level(radius * 0.35f, Circle(radius, 14)),
            Level(radius * 0.38f, Circle(radius * 0.94f, 14)), Level(radius * 0.12f, Circle(radius * 0.2f, 14))).Turn(x: 90)
        + Beam(new(0, 0, radius * 0.1f), new(0, 0, radius * 0.75f), 0.05f, DarkSteel);

    /// <summary>A pole with a flag in the owner's colour that waves in the part "flag".</summary>
    public static void AddFlag(Part body, Vector3 place, Movement idle)
    {
        body.Add(
            Cylinder(0.06f, 3.4f, Steel.Light(0.2f), 6, top: 0.04f).At(place),
            Ball(0.09f, Signal, 6, 4).At(place + new Vector3(0, 3.4f, 0)));
        // The part's origin is at the pole and its cloth starts at x = 0, so it swings from that
        // edge, not about its middle.
        var flag = body.Add(new Part("flag", place + new Vector3(0.05f, 2.75f, 0)));
        flag.Add(Box(0.6f, 0.75f, 0.04f, Side, 0).At(0.3f, -0.38f, 0));
        flag.Add(new Part("tip", new Vector3(0.6f, 0, 0))).Add(Box(0.6f, 0.75f, 0.04f, Side, 0).At(0.3f, -0.38f, 0));
        // The paths repeat the names and nesting of the parts, so the body must be called "body"
        // and can carry one flag only. First and last keys agree, which lets the loop close
        // without a jump.
        idle.Turn("body/flag", (0, 0, -14, 0), (1, 0, 10, 0), (1.9f, 0, -8, 0), (3, 0, 12, 0), (4, 0, -14, 0))
            .Turn("body/flag/tip", (0, 0, 24, 0), (1, 0, -18, 0), (1.9f, 0, 20, 0), (3, 0, -22, 0), (4, 0, 24, 0));
    }

    /// <summary>Lets a part turn about its upright axis, once in the length of the movement.</summary>
    public static Movement Spin(this Movement movement, string part, float length = 4) => movement.Turn(
        part, (0, 0, 0, 0), (length / 4, 0, 90, 0), (length / 2, 0, 180, 0), (length * 3 / 4, 0, 270, 0), (length, 0, 360, 0));

    /// <summary>A little lighter above 0, a little darker below.</summary>
    public static Colour Tone(this Colour colour, float share) => share > 0 ? colour.Light(share) : colour.Dark(-share);
}
