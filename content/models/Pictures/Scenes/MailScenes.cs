/*
 * Composes the four mail pictures as scenes in two formats. Small and Large supply an empty Scene
 * of the right size, and each entry copies one with its own things, camera and light, then hands
 * out the copy's Draw as the delegate. Horns and Parcel are helpers for props that Recipes doesn't
 * supply here.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Prop;

/// <summary>What comes with the mail, a scene for each section of the inbox.</summary>
static class MailScenes
{
    /// <summary>
    /// The sun's place and the light from the ground stay those of Dusk.
    /// </summary>
    static readonly Air evening = Air.Dusk with
    {
        High = Colour.Hex("D27F3E"), Low = Colour.Hex("FFE0A8"), SunColour = new(1.7f, 1.22f, 0.78f), SkyColour = new(0.38f, 0.32f, 0.34f),
    };

    /// <summary>
    /// Keeps Dusk's SkyColour as well, so the shaded sides stay more violet than in evening.
    /// </summary>
    static readonly Air smoky = Air.Dusk with { High = Colour.Hex("8A3128"), Low = Colour.Hex("F6BC7C"), SunColour = new(1.75f, 1.25f, 0.85f) };

    /// <summary>
    /// In the battle, the flash has the heavy tank's turn of 62 and a place picked to suit it, and
    /// the two glows lie close to the blast and the flash. These are separate numbers that have to
    /// move together.
    /// </summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        ("Pictures/mail_system", (Small with
        {
            Things =
            [
                Of("radar_5", 0.6f, 3, 1, 24) with { Room = 21 }, Of("flag", -7.4f, 1, 2.3f), Of("tree_1", 10.4f, 14, 1.9f), Of("bush_1", 6.4f, -4, 1.2f),
            ],
            Target = new(0.3f, 5.6f, 0), Zoom = 5,
        }).Draw),
        ("Pictures/mail_announcements", (Small with
        {
            Things = [new(Horns, 0.2f, 0, 3.3f) { Y = -4.8f }], Air = evening, Ground = Sand.Dark(0.15f), Target = new(0.4f, 8.6f, 0), Zoom = 5.4f,
        }).Draw),
        ("Pictures/mail_rewards", (Large with
        {
            Things =
            [
                Parcel(6.5f, 0, 2.3f, 1.4f), Parcel(-3.4f, 2, 1.15f, 6.4f), Parcel(-10.4f, 4, 0.64f, 13.2f),
                Of("cloud", -8.6f, 8, 1.9f) with { Y = 7.6f }, Of("cloud", 0.4f, 12, 1.5f) with { Y = 16.6f }, Of("cloud", 13.5f, 16, 1.7f) with { Y = 5.4f },
            ],
            Target = new(0, 9.5f, 0),
        }).Draw),
        ("Pictures/mail_battles", (Large with
        {
            Things =
            [
                Ours("tank_heavy", -5.6f, -4, 2, 62), new(Blaze.Flash, 1.8f, -0.1f, 2, 62) { Y = 2.3f },
                Ours("soldier_rocket", 2.7f, -8, 2.1f, 20), Ours("soldier", 4.9f, -7, 2.1f, 34),
                Theirs("tank", 10, 4, 1.8f, 246) with { Side = Colour.Hex("7A3A30") },
                new(Blaze.Blast, 9.6f, 2, 2.1f) { Y = 1.6f }, new(Blaze.Smoke, 9.6f, 6, 2.2f) { Y = 2 },
                Hostile("hedgehog", -11.6f, 14, 1.9f), Hostile("hedgehog", -7, 16, 1.9f), Of("crater", 0.5f, 8, 1.2f),
            ],
            Air = smoky, Ground = Sand.Dark(0.3f), Eye = new(0, 8.5f, -32), Target = new(0, 5.2f, 0),
            Glows = [new(new(9.6f, 3.5f, 1), 7, Colour.Hex("FF9A4060")), new(new(2.6f, 3.6f, 0.2f), 4, Colour.Hex("FFC06070"))],
        }).Draw),
    ];

    /// <summary>
    /// Has no things yet: drawn as it is, it would show bare land under the sky.
    /// </summary>
    static Scene Small => new([]) { Width = 604, Height = 448 };

    static Scene Large => new([]) { Width = 1080, Height = 696 };

    /// <summary>
    /// The height comes last here, after the size, unlike the order of X, Z and size in Prop.
    /// </summary>
    static Prop Parcel(float x, float z, float size, float y) => new(Parachutes.Parcel, x, z, size, 24) { Y = y };

    /// <summary>Three loudspeakers at the top of a mast.</summary>
    static Sketch Horns()
    {
        // The announcements sink this mast to Y -4.8 at size 3.3. Its foot stays out of sight
        // below the picture's edge: some 30 metres away, a Zoom of 5.4 shows about 5.6 metres
        // above and below the target's height of 8.6.
        return new(new Part("horns").Add(
            Shapes.Cylinder(0.11f, 5.6f, Steel.Dark(0.25f), 8),
            Horn(Signal).Turn(y: 205).At(0.1f, 4.8f, -0.1f),
            Horn(Signal.Light(0.1f)).Turn(y: 140).At(0.1f, 3.9f, 0),
            Horn(Signal.Dark(0.06f)).Turn(y: 250).At(-0.1f, 3.3f, 0.05f)));

        // Built along +z from the narrow end: a funnel of 0.95, a rim from 0.93 to 1.02, and a
        // dark disc that ends at 1.04, just proud of the rim so that it shows as the mouth.
        static Solid Horn(Colour colour) =>
            Shapes.Cylinder(0.13f, 0.95f, colour, 12, top: 0.62f).Turn(x: 90)
            + Shapes.Cylinder(0.62f, 0.09f, colour.Light(0.3f), 12).Turn(x: 90).At(0, 0, 0.93f)
            + Shapes.Cylinder(0.5f, 0.03f, DarkSteel, 12).Turn(x: 90).At(0, 0, 1.01f)
            + Shapes.Cylinder(0.17f, 0.4f, DarkSteel.Light(0.15f), 10).Turn(x: 90).At(0, 0, -0.32f);
    }
}
