/*
 * Builds a jointed figure from an outfit, along with the movements of a soldier. Body carries both
 * legs and the torso, the torso carries the arms, and the arms hold the weapon, so turning one
 * part takes along what hangs on it. Movements name parts by paths such as "body/torso/arms",
 * which must change together with the tree. Grinder and Recruit use the same body with movements
 * of their own, so new proportions or names affect them as well.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What sets the people of a base apart.</summary>
sealed record Outfit(Colour Uniform)
{
    /// <summary>Helmet, vest and pack; without it a cap.</summary>
    public bool IsArmoured { get; init; } = true;

    /// <summary>
    /// Colours the helmet, or the cap if he has no armour; a Hat in place of the cap leaves it
    /// unused.
    /// </summary>
    public Colour Headgear { get; init; } = Olive.Dark(0.15f);

    /// <summary>Lies along z with its grip in the middle.</summary>
    public Solid Weapon { get; init; } = Solid.Nothing;

    /// <summary>
    /// Hangs on his back with or without armour.
    /// </summary>
    public Solid Pack { get; init; } = Solid.Nothing;

    /// <summary>
    /// Inside this record plain Skin means the property, hence the full name of the colour.
    /// </summary>
    public Colour Skin { get; init; } = Palette.Skin;

    /// <summary>Hair or a hat of their own, in place of a cap.</summary>
    public Solid? Hat { get; init; }
}

/// <summary>People of 1.8 metres with legs that walk and arms that aim. Vest and shoulders show whose they are.</summary>
static class Soldier
{
    /// <summary>
    /// The barrel points along positive z and the stock along negative z, the direction in which
    /// the arms reach; other weapons have to do the same.
    /// </summary>
    public static readonly Solid Rifle =
        Box(0.05f, 0.09f, 0.5f, DarkSteel, 0) + Cylinder(0.018f, 0.36f, DarkSteel, 5).Turn(x: 90).At(0, 0.06f, 0.25f)
        + Box(0.05f, 0.13f, 0.22f, DarkSteel.Light(0.12f), 0).At(0, -0.02f, -0.34f)
        + Box(0.04f, 0.16f, 0.08f, DarkSteel, 0).At(0, -0.14f, 0.08f);

    public static readonly Solid MachineGun =
        Box(0.08f, 0.12f, 0.62f, DarkSteel, 0) + Cylinder(0.03f, 0.5f, Steel.Dark(0.45f), 6).Turn(x: 90).At(0, 0.06f, 0.3f)
        + Box(0.16f, 0.18f, 0.18f, Olive, 0).At(-0.1f, -0.14f, 0.05f)
        + Box(0.06f, 0.14f, 0.24f, DarkSteel, 0).At(0, -0.03f, -0.4f);

    /// <summary>
    /// Built on Rifle, which must stay above it because static fields are set in order. The second
    /// barrel reaches from 0.55 to 0.95, past the rifle's end at 0.61.
    /// </summary>
    public static readonly Solid Sniper =
        Rifle + Cylinder(0.02f, 0.4f, DarkSteel, 5).Turn(x: 90).At(0, 0.06f, 0.55f)
        + Cylinder(0.035f, 0.24f, DarkSteel.Light(0.1f), 6).Turn(x: 90).At(0, 0.13f, -0.05f);

    /// <summary>
    /// Raised by 0.2 above the grip, so that the tube passes over the shoulder, with more than half
    /// a metre of it behind the hands.
    /// </summary>
    public static readonly Solid Launcher =
        Cylinder(0.07f, 1.15f, Olive.Dark(0.25f), 8).Turn(x: 90).At(0.02f, 0.2f, -0.55f)
        + Cylinder(0.1f, 0.16f, Olive.Dark(0.35f), 8, top: 0.07f).Turn(x: 90).At(0.02f, 0.2f, -0.68f)
        + Cone(0.075f, 0.26f, Rust, 8).Turn(x: 90).At(0.02f, 0.2f, 0.58f) + Box(0.05f, 0.2f, 0.07f, DarkSteel, 0).At(0, 0, 0.05f);

    public static readonly Solid Satchel = Box(0.36f, 0.42f, 0.2f, Olive.Dark(0.2f), 0.04f);

    /// <summary>
    /// Both bars are centred at a height of 0.22 and stick out of the rear face, at z -0.11, so the
    /// cross shows from behind.
    /// </summary>
    public static readonly Solid MedicPack =
        Box(0.38f, 0.42f, 0.22f, Concrete.Light(0.6f), 0.04f) + Box(0.24f, 0.08f, 0.02f, Ally, 0).At(0, 0.18f, -0.115f)
        + Box(0.08f, 0.24f, 0.02f, Ally, 0).At(0, 0.1f, -0.115f);

    /// <summary>
    /// Needs Satchel to be set before it.
    /// </summary>
    public static readonly Solid Radio = Satchel + Beam(new(0.12f, 0.4f, 0), new(0.16f, 1.1f, -0.05f), 0.02f, DarkSteel);

    public static Sketch Build(Outfit outfit)
    {
        var cloth = outfit.Uniform;
        // The origin of the body is at the hips, around which it turns. The soles are 0.86 below,
        // so he stands exactly on the ground.
        var body = new Part("body", new Vector3(0, 0.86f, 0));
        // Hangs down from the hip, so that turning the part swings the whole leg. Left and right
        // use the same solid.
        var leg = Box(0.19f, 0.68f, 0.21f, cloth.Dark(0.12f), 0.03f).At(0, -0.72f, 0)
            + Box(0.2f, 0.16f, 0.32f, DarkSteel, 0.03f).At(0, -0.86f, 0.04f);
        body.Add(new Part("left", new Vector3(-0.12f, 0, 0))).Add(leg);
        body.Add(new Part("right", new Vector3(0.12f, 0, 0))).Add(leg);
        var torso = body.Add(new Part("torso", new Vector3(0, 0.02f, 0)));
        // Heights count from the waist: the head ends at 0.62 + 0.3, which with 0.86 and 0.02
        // below it makes 1.8 metres.
        torso.Add(
            Box(0.44f, 0.6f, 0.27f, cloth, 0.05f, 1.06f),
            Cylinder(0.07f, 0.08f, outfit.Skin, 6).At(0, 0.58f, 0),
            Ball(0.15f, outfit.Skin, 8, 5).At(0, 0.62f, 0.02f));
        if (outfit.IsArmoured)
        {
            torso.Add(
                Box(0.48f, 0.4f, 0.32f, Side, 0.04f).At(0, 0.14f, 0),
                Box(0.5f, 0.09f, 0.33f, DarkSteel.Light(0.1f), 0.02f).At(0, 0.02f, 0),
                Dome(0.185f, 0.19f, outfit.Headgear, 9, 3).At(0, 0.81f, -0.03f),
                Cylinder(0.2f, 0.035f, outfit.Headgear.Dark(0.15f), 9).At(0, 0.80f, -0.01f));
        }
        else
        {
            // The plus binds tighter than ??, so a Hat replaces the cap together with its peak. It
            // is placed as it comes, in the coordinates of the torso. The band in Side shows the
            // owner where the vest is missing.
            torso.Add(
                Box(0.46f, 0.1f, 0.29f, Side, 0.02f).At(0, 0.42f, 0),
                outfit.Hat ?? Cylinder(0.16f, 0.1f, outfit.Headgear, 8, chamfer: 0.03f).At(0, 0.83f, 0)
                    + Box(0.2f, 0.03f, 0.16f, outfit.Headgear.Dark(0.2f), 0).At(0, 0.83f, 0.17f));
        }
        torso.Add(outfit.Pack.At(0, 0.14f, -0.26f));
        var arms = torso.Add(new Part("arms", new Vector3(0, 0.5f, 0)));
        var isArmed = outfit.Weapon != Solid.Nothing;
        // With a weapon the arms differ, as one hand holds the grip and the other reaches further
        // forward; without one, a single arm is built and Both makes the pair.
        arms.Add(isArmed
            ? Pipe(0.065f, cloth.Dark(0.05f), 6, new(0.27f, 0, 0), new(0.3f, -0.24f, 0.14f), new(0.13f, -0.16f, 0.32f))
                + Pipe(0.065f, cloth.Dark(0.05f), 6, new(-0.27f, 0, 0), new(-0.26f, -0.22f, 0.2f), new(0.07f, -0.14f, 0.52f))
                + outfit.Weapon.At(0.1f, -0.14f, 0.36f)
            : (Pipe(0.065f, cloth.Dark(0.05f), 6, new(0.27f, 0, 0), new(0.32f, -0.28f, 0.02f), new(0.3f, -0.52f, 0.1f))
                + Ball(0.06f, outfit.Skin, 6, 4).At(0.3f, -0.6f, 0.11f)).Both());
        // The spot is the same whatever he carries. The rifle's barrel ends just behind it, at
        // 0.36 + 0.61 = 0.97.
        if (isArmed)
            arms.AddMuzzle(new(0.1f, -0.05f, 1.0f));
        // Stand and Kneel loop when no next clip is named and otherwise play once. Clips that loop
        // should end with the pose they start with: Walk swings the legs from 32 to -32 degrees
        // and back, and the hips rise to 0.87 twice, whenever the legs pass each other. In Fall
        // the sign of way picks the direction: -1 ends at -86 degrees with the hips 0.4 further
        // back, 1 does the reverse.
        return new Sketch(
            body,
            Stand("Idle", 3).Turn("body/torso", (0, 0, -4, 0), (1.5f, 2, 5, 0), (3, 0, -4, 0)),
            Kneel("Aim", 2).Turn("body/torso", (0, 5, 0, 0), (1, 6, 0, 0), (2, 5, 0, 0)),
            new Movement("Walk", 0.9f)
                .Turn("body", (0, 0, 0, 0))
                .Turn("body/left", (0, 32, 0, 0), (0.45f, -32, 0, 0), (0.9f, 32, 0, 0))
                .Turn("body/right", (0, -32, 0, 0), (0.45f, 32, 0, 0), (0.9f, -32, 0, 0))
                .Turn("body/torso", (0, 6, -5, 0), (0.45f, 6, 5, 0), (0.9f, 6, -5, 0))
                .Move(
                    "body", (0, 0, 0.82f, 0), (0.22f, 0, 0.87f, 0), (0.45f, 0, 0.82f, 0), (0.67f, 0, 0.87f, 0),
                    (0.9f, 0, 0.82f, 0)),
            Fire("Shoot"),
            Kneel("Hit", 0.35f, next: "Aim").Turn("body/torso", (0, 5, 0, 0), (0.08f, -14, 8, 0), (0.35f, 5, 0, 0)),
            Stand("SpecialIn", 0.4f).Turn("body/torso/arms", (0, 0, 0, 0), (0.2f, -60, 0, 0), (0.4f, -50, 0, 0)),
            Stand("SpecialOut", 0.3f, next: "Idle").Turn("body/torso/arms", (0, -50, 0, 0), (0.3f, 0, 0, 0)),
            // Both arms in the air, and he hops.
            Stand("Cheer", 0.7f).Turn("body/torso", (0, -6, 0, 0))
                .Turn("body/torso/arms", (0, -126, 0, 0), (0.35f, -144, 0, 0), (0.7f, -126, 0, 0))
                .Move("body/torso/arms", (0, 0, 0.68f, 0))
                .Move("body", (0, 0, 0.86f, 0), (0.2f, 0, 1.05f, 0), (0.4f, 0, 0.86f, 0), (0.7f, 0, 0.86f, 0)),
            Fall("Death_1", -1),
            Fall("Death_2", 1),
            // Heroes on foot are led like vehicles.
            Fire("Fire"),
            Fall("Death", -1));

        // Whatever he did before, he stands on both feet.
        static Movement Stand(string name, float length, string? next = null) => new Movement(name, length, next is null, next)
            .Move("body", (0, 0, 0.86f, 0)).Turn("body", (0, 0, 0, 0)).Turn("body/left", (0, 0, 0, 0))
            .Turn("body/right", (0, 0, 0, 0));

        // Down on one knee he is harder to hit.
        static Movement Kneel(string name, float length, string? next = null) => new Movement(name, length, next is null, next)
            .Move("body", (0, 0, 0.52f, 0)).Turn("body", (0, 0, 0, 0)).Turn("body/left", (0, -56, 0, 0))
            .Turn("body/right", (0, 58, 0, 0));

        // The arms jerk up by 7 degrees within 0.05 seconds and sink back. The torso stays at 5
        // degrees, where Aim begins, so the change to it doesn't show.
        static Movement Fire(string name) =>
            Kneel(name, 0.3f, next: "Aim").Turn("body/torso", (0, 5, 0, 0))
                .Turn("body/torso/arms", (0, 0, 0, 0), (0.05f, -7, 0, 0), (0.3f, 0, 0, 0));

        // Backwards or on his face.
        static Movement Fall(string name, int way) => new Movement(name, 0.8f, loops: false)
            .Turn("body/left", (0, -20, 0, 0), (0.6f, -6, 0, 0)).Turn("body/right", (0, 20, 0, 0), (0.6f, 5, 0, 0))
            .Turn("body/torso", (0, 0, 0, 0)).Turn("body/torso/arms", (0, 0, 0, 0))
            .Turn("body", (0, 0, 0, 0), (0.3f, way * 35, 10, 0), (0.65f, way * 88, 15, 0), (0.8f, way * 86, 15, 0))
            .Move(
                "body",
                (0, 0, 0.7f, 0), (0.3f, 0, 0.6f, way * 0.1f), (0.65f, 0, 0.16f, way * 0.4f), (0.8f, 0, 0.18f, way * 0.4f));
    }
}
