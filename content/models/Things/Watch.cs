/*
 * Builds stop watches and names them by queue and time. All combines every queue with every time
 * and yields a name with a function that calls Build when it is invoked. Build makes the watch
 * round the origin, face towards -z, because its marks, hand and buttons are turned round that
 * point. Wedge fills the part of the dial up to the hand.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// A stop watch, for whatever makes waiting shorter: its wedge grows with the time that it saves, and its colour says for what.
/// </summary>
static class Watch
{
    const float Dial = 0.8f;
    /// <summary>
    /// Sides of the case and dial, and faces in a full wedge. The shares below are whole steps of
    /// it: 1/4 gives 6 faces and 1/3 gives 8. One minute takes a whole step, more than its true
    /// 1/60, so that it can be seen.
    /// </summary>
    const int Steps = 24;

    /// <summary>
    /// The text goes into the name as it stands, so a queue brings its own underscore.
    /// </summary>
    static readonly (string Queue, Colour Ring)[] queues =
    [
        ("", Colour.Hex("4C8FD6")),
        ("building_", Colour.Hex("E0982A")),
        ("research_", Colour.Hex("8A6FC4")),
        ("training_", Colour.Hex("6E9A3C")),
        ("repair_", Colour.Hex("C4573F")),
    ];

    // Minutes fill a pale dial within an hour, hours a dark one within a day.
    static readonly (string Time, float Share, bool IsHours)[] times =
    [
        ("1m", 1 / 24f, false), ("5m", 1 / 12f, false), ("15m", 1 / 4f, false), ("60m", 1, false),
        ("3h", 1 / 8f, true), ("8h", 1 / 3f, true), ("24h", 1, true),
    ];

    /// <summary>"watch_5m" for everything, "watch_building_15m" for one queue.</summary>
    public static IEnumerable<KeyValuePair<string, Func<Sketch>>> All =>
        from queue in queues
        from time in times
        select KeyValuePair.Create($"watch_{queue.Queue}{time.Time}", () => Build(queue.Ring, time.Share, time.IsHours));

    public static Sketch Build(Colour ring, float share, bool isHours)
    {
        // Face and ink swap light for dark together, which keeps marks and hand readable on both
        // dials.
        var (face, ink) = isHours
            ? (Colour.Mix(ring, DarkSteel, 0.72f), Concrete.Light(0.5f))
            : (Concrete.Light(0.75f), DarkSteel);
        var marks = Solid.Nothing;
        for (var i = 0; i < 12; i++)
        {
            var (width, length) = i % 3 == 0 ? (0.08f, 0.14f) : (0.045f, 0.09f);
            // Moved out first and turned afterwards, which carries the mark round the dial. The
            // other order would tilt it on the spot.
            marks += Box(width, length, 0.03f, ink, 0).At(0, 0.66f, -0.26f).Turn(z: i * 30);
        }
        var dark = ring.Dark(0.3f);
        var button = Cylinder(0.09f, 0.14f, dark, 8).At(0, 0.97f, 0)
            + Cylinder(0.13f, 0.1f, ring.Light(0.1f), 8, chamfer: 0.03f).At(0, 1.1f, 0);
        // Layers come forward in small steps along -z so that none hides the next: dial at -0.24,
        // wedge at -0.245, marks to -0.275, hand to -0.3. The hand turns by a negative angle to
        // follow the wedge; a share of 1/4 takes both a quarter round.
        var watch = Cylinder(1, 0.4f, ring, Steps, chamfer: 0.09f).At(0, -0.2f, 0).Turn(x: -90)
            + Cylinder(Dial, 0.04f, face, Steps).At(0, 0.2f, 0).Turn(x: -90)
            + Wedge(ring.Light(0.12f), share)
            + marks
            + Box(0.075f, 0.68f, 0.04f, ink, 0).At(0, -0.06f, -0.28f).Turn(z: -share * 360)
            + Cylinder(0.1f, 0.1f, ink, 10).Turn(x: -90).At(0, 0, -0.2f)
            + Cylinder(0.13f, 0.2f, dark, 10).At(0, 0.98f, 0)
            + Cylinder(0.22f, 0.17f, ring.Light(0.15f), 12, chamfer: 0.04f).At(0, 1.16f, 0)
            + button.Turn(z: -38)
            + button.Turn(z: 38);
        // Raised by the radius of the case, so that the watch stands on the ground.
        return new Sketch(new Part("body").Add(watch.At(0, 1, 0)));
    }

    /// <summary>The part of the dial that the hand has passed.</summary>
    static Solid Wedge(Colour colour, float share)
    {
        // At least one face, however small the share.
        var count = Math.Max(1, (int)MathF.Round(share * Steps));
        // Angles are cut from the share itself, not from whole steps, so the wedge ends at the
        // hand even after rounding. A share of 0.3 gives 7 faces that still end at 0.3.
        return new Solid([.. Enumerable.Range(0, count).Select(i =>
            new Face([Vector3.UnitZ * -0.245f, At(share * i / count), At(share * (i + 1) / count)], colour))]);

        static Vector3 At(float part)
        {
            // Sine goes to x and cosine to y, so 0 is at the top of the dial.
            var (sin, cos) = MathF.SinCos(part * MathF.Tau);
            return new Vector3(sin * 0.7f, cos * 0.7f, -0.245f);
        }
    }
}
