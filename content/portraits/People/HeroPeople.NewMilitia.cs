/*
 * Describes the heroes, helpers and common soldier of one faction, from the shape of the skull to
 * the tools they carry. The table is joined into the static field all, where Find looks for an
 * exact, case-sensitive name and ignores the faction it was given; a name that is missing here and
 * in the other tables goes to Strangers instead. An entry holds plain values, read while the table
 * is built, and two functions, run later. Wears adds up what sits on the head and gets the head
 * and the person; Dress adds up what hangs on the shoulders and gets only the person.
 */
namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Neighbours who learned to shoot: working clothes, scarves, green.</summary>
static partial class HeroPeople
{
    /// <summary>
    /// The builds slender and sturdy are read while this getter runs, which happens inside the
    /// initialiser of all, so both must stay declared above all in their file; the shared colours
    /// are read only when Wears or Dress runs. A with expression changes a copy: Rally sets Jaw
    /// 0.95 and Cheeks 1.06 but keeps slender's Width 0.95, Chin 0.87 and Neck 0.82. Turn and Body
    /// have opposite signs in each entry, as in Anvil's 20 and -10, so head and shoulders twist
    /// against each other. Lookout turns ShowsEars off because a hood covers them.
    /// </summary>
    static Dictionary<string, Person> NewMilitia => new()
    {
        ["Anvil"] = new()
        {
            Build = new()
            {
                Width = 1.10f, Jaw = 1.24f, Chin = 1.28f, Cheeks = 1.02f, NoseWidth = 1.35f, NoseLength = 1.1f, Neck = 1.5f,
                Brow = 1.12f,
            },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("A8743A"), Eyes = Colour.Hex("4C7388"), Open = 0.74f,
            BrowWidth = 1.65f, BrowTilt = -0.10f, BrowHeight = -0.012f, Age = 0.8f,
            Smile = 0.8f, Lips = 0.4f, MouthWidth = 1.1f, Turn = 20, Body = -10, Nod = 2,
            Wears = (h, p) =>
                Wear.CrewCap(h, leather, Colour.Hex("7E5E3C")) + Hair.Moustache(h, p.Hair, 1.35f, -0.012f, 0.190f)
                    + Hair.Crop(h, p.Hair, 0.02f),
            Dress = p =>
                Clothes.Torso(olive, 1.12f) + Clothes.Lapels(Colour.Hex("C9B48C"), Colour.Hex("4A3A2A"))
                    + Clothes.Shoulders(militia, 1.1f, 1.1f),
        },
        ["Mercy"] = new()
        {
            Build = new()
            {
                Width = 0.95f, Jaw = 0.90f, Chin = 0.88f, Cheeks = 1.05f, NoseWidth = 1.05f, NoseLength = 0.78f, Neck = 0.85f,
            },
            Skin = Colour.Hex("7A4A30"), Hair = Colour.Hex("1C1513"), Eyes = Colour.Hex("3B2417"), EyeSize = 1.16f, Open = 1.05f,
            Slant = 0.12f, BrowWidth = 0.75f, BrowTilt = 0.35f, BrowHeight = 0.012f,
            Lips = 1.25f, Smile = 0.75f, Lipstick = Colour.Hex("8C3F38"), Turn = -20, Body = 12, Tilt = 4,
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.045f, 0.04f, 0.82f, 0.15f)
                + Hair.Braid(
                    p.Hair, 4, (0, 1.20f, 0.16f, 0.20f), (0.11f, 1.17f, 0.20f, 0.14f), (-0.11f, 1.17f, 0.20f, 0.14f),
                    (0, 1.29f, 0.20f, 0.13f))
                + Wear.Band(h, Colour.Hex("E9E4D6"), 0.80f, 0.88f, 0.066f)
                + h.Patch(militia, 0.082f, (-0.075f, 0.85f), (0.075f, 0.85f), (0.075f, 0.828f), (-0.075f, 0.828f))
                + h.Patch(militia, 0.083f, (-0.016f, 0.877f), (0.016f, 0.877f), (0.016f, 0.803f), (-0.016f, 0.803f))
                + Shapes.Ball(0.026f, gold, 6, 4).At(0.325f, 0.235f, 0).Both(),
            Dress = p =>
                Clothes.Torso(Colour.Hex("DAD4C4"), 0.88f) + Clothes.Lapels(militia, Colour.Hex("6F8C4C"))
                    + Clothes.Strap(leather, 1),
        },
        ["Sparrow"] = new()
        {
            Build = new() { Width = 0.94f, Jaw = 0.88f, Chin = 0.85f, NoseLength = 0.80f, NoseWidth = 0.85f, Neck = 0.78f },
            Skin = Colour.Hex("E0A688"), Hair = Colour.Hex("C2562A"), Eyes = Colour.Hex("4E8A4A"), EyeSize = 1.20f, Open = 1.0f,
            BrowWidth = 0.95f, BrowTilt = 0.05f, BrowHeight = 0.008f, Raise = 0.024f,
            Smile = 1.15f, Smirk = 0.75f, Lips = 0.75f, MouthWidth = 1.14f, Lipstick = Colour.Hex("B5604E"), Turn = 24,
            Body = -16, Tilt = -7,
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.05f, 0.05f, 0.76f, 0.45f, 3) + Wear.Goggles(h, Colour.Hex("8A6436"), leather, 0.835f)
                + Hair.Tail(
                    p.Hair, 2, (-0.10f, 0.82f, 0.42f, 0.09f), (-0.20f, 0.90f, 0.50f, 0.10f), (-0.31f, 0.92f, 0.56f, 0.155f),
                    (-0.43f, 0.80f, 0.58f, 0.17f), (-0.50f, 0.60f, 0.56f, 0.16f), (-0.52f, 0.38f, 0.54f, 0.11f),
                    (-0.47f, 0.20f, 0.52f, 0.015f))
                + Shapes.Cylinder(0.115f, 0.09f, leather, 8).Turn(z: 40).At(-0.17f, 0.86f, 0.48f)
                + Wear.Freckles(h, p.Skin, 20),
            Dress = p =>
                Clothes.Torso(Colour.Hex("6E7B45"), 0.84f) + Clothes.Scarf(Colour.Hex("D9D0BC"), 0.085f, 2)
                    + Clothes.Strap(leather, -1),
        },
        ["Drummer"] = new()
        {
            Build = new() { Width = 1.02f, Jaw = 1.04f, Chin = 1.0f, NoseWidth = 1.45f, NoseLength = 0.88f, Neck = 1.1f },
            Skin = Colour.Hex("5C3826"), Hair = Colour.Hex("1E1614"), Eyes = Colour.Hex("2C1B12"), EyeSize = 1.05f, Open = 0.82f,
            BrowWidth = 1.15f, BrowTilt = 0.3f, BrowHeight = 0.025f,
            Laughs = true, Smile = 1.1f, Lips = 1.0f, Turn = -14, Body = 8, Tilt = 6, Nod = -4,
            Wears = (h, p) =>
                Hair.Afro(h, p.Hair, 0.20f)
                    + Wear.Headphones(Colour.Hex("E07B2A"), Colour.Hex("E8E2D2"), 0.50f, 1.26f, over: 0.08f)
                    + Hair.Goatee(h, p.Hair, 0.022f, 0.02f),
            Dress = p => Clothes.Torso(Colour.Hex("3D5A2A")) + Clothes.Lapels(militia, Colour.Hex("E8E2D2")),
        },
        ["Rally"] = new()
        {
            Build = slender with { Jaw = 0.95f, Cheeks = 1.06f },
            Skin = Colour.Hex("D9A07E"), Hair = Colour.Hex("C9C8C2"), Eyes = Colour.Hex("4E7A5A"), EyeSize = 1.1f,
            BrowTilt = 0.1f,
            Laughs = true, Smile = 0.9f, Lips = 0.7f, Lipstick = Colour.Hex("A8483E"), Age = 0.8f, Turn = 20, Body = -12,
            Tilt = -4,
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.05f, 0.03f, 0.74f, 0.2f, 5)
                + Hair.Curtain(p.Hair, 0.72f, 0.16f, 0.385f, 66, 0.035f, 0.05f, 5, 0.03f) + Wear.Beret(h, militia, gold),
            // Whoever hears her whistle comes.
            Dress = p => Clothes.Torso(olive, 0.9f) + Clothes.Lapels(Colour.Hex("C9B48C"), Colour.Hex("E8E2D2"))
                + Shapes.Pipe(
                    0.012f, leather, 5, new(0.16f, -0.24f, -0.24f), new(0.05f, -0.62f, -0.42f), new(-0.14f, -0.24f, -0.25f))
                + Shapes.Cylinder(0.055f, 0.10f, Colour.Hex("C9CDD0"), 8).Turn(z: 90).At(0.09f, -0.66f, -0.44f),
        },
        ["Warden"] = new()
        {
            Build = sturdy with { Length = 1.03f },
            Skin = Colour.Hex("B5764E"), Hair = Colour.Hex("8C8A86"), Eyes = Colour.Hex("4A3526"), Open = 0.7f, BrowWidth = 1.5f,
            BrowTilt = 0.05f, Age = 0.9f, Smile = 0.3f, Lips = 0.4f, Turn = -20, Body = 10,
            Wears = (h, p) => Hats.Brimmed(Colour.Hex("5E6B42"), leather, 0.30f, 0.30f) + Hair.Crop(h, p.Hair, 0.03f, 0, 0.82f)
                + Hair.Moustache(h, p.Hair, 1.6f, -0.10f, 0.17f),
            Dress = p =>
                Clothes.Torso(Colour.Hex("6B5A3A"), 1.12f) + Clothes.Lapels(olive, militia)
                    + Clothes.Plate(gold, -0.34f, -0.72f, 0.14f, 0.14f, 45),
        },
        ["Fogbank"] = new()
        {
            Build = new() { Width = 1.04f, Jaw = 1.05f, NoseWidth = 1.4f, NoseLength = 1.15f, Neck = 1.2f },
            Skin = Colour.Hex("D08A6E"), Hair = Colour.Hex("E4E2DC"), Eyes = Colour.Hex("6E9AAE"), Open = 0.62f, BrowWidth = 1.6f,
            BrowTilt = 0.25f, Age = 1, Smile = 0.5f, Turn = 18, Body = -8, Nod = 2,
            Wears = (h, p) => Hats.Knitted(h, Colour.Hex("3F5A52")) + Hair.Beard(h, p.Hair, 0.085f, 0.50f, 0.14f, 0.35f, 4)
                + Hair.Moustache(h, p.Hair, 1.2f, -0.03f, 0.15f)
                + Shapes.Pipe(
                    0.018f, leather, 6, new(-0.07f, 0.185f, -0.42f), new(-0.20f, 0.13f, -0.52f), new(-0.27f, 0.12f, -0.56f))
                + Shapes.Cylinder(0.045f, 0.13f, leather.Dark(0.2f), 8).At(-0.29f, 0.11f, -0.57f),
            Dress = p => Clothes.Torso(Colour.Hex("44564E"), 1.05f) + Clothes.Scarf(Colour.Hex("D9D0BC"), 0.10f, 2, 6),
        },
        ["Needle"] = new()
        {
            Build = slender with { NoseLength = 1.08f, Hump = 0.4f, Length = 1.04f },
            Skin = Colour.Hex("E3B195"), Hair = Colour.Hex("5E3B24"), Eyes = Colour.Hex("5A7A4A"), EyeSize = 1.08f, Open = 0.74f,
            BrowWidth = 0.7f, BrowTilt = -0.35f, Smile = -0.05f, Smirk = 0.35f, Lips = 0.6f, Lipstick = Colour.Hex("9A4A48"),
            Turn = -22,
            Body = 12, Nod = 3,
            // Two needles hold her hair.
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.04f, 0.03f, 0.81f, 0.12f, 2)
                + Hair.Braid(p.Hair, 3, (0, 1.13f, 0.22f, 0.18f), (0.05f, 1.22f, 0.24f, 0.11f))
                + (Shapes.Cylinder(0.014f, 0.95f, Colour.Hex("C9CDD0"), 5).At(0, -0.48f, 0)
                    + Shapes.Ball(0.045f, militia.Light(0.25f), 8, 5).At(0, 0.45f, 0)).Turn(z: 52).At(0, 1.14f, 0.22f).Both()
                + Wear.Glasses(h, Colour.Hex("8A6A2A"), 0.9f),
            Dress = p => Clothes.Torso(militia, 0.86f) + Clothes.HighCollar(Colour.Hex("E6DFCF"), 0.13f, 18)
                + Clothes.Ring(Palette.Signal, 0.27f, 0.29f, -0.30f, 0.05f, 30),
        },
        ["Stitch"] = new()
        {
            Build = new() { Width = 1.0f, Jaw = 0.98f, NoseWidth = 1.3f, NoseLength = 0.95f, Neck = 1.05f },
            Skin = Colour.Hex("7A4A30"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("3B2417"), EyeSize = 1.08f, Open = 0.9f,
            BrowTilt = 0.35f, BrowHeight = 0.012f, Smile = 0.7f, Lips = 0.9f, Turn = 18, Body = -8, Tilt = 3,
            // The mirror with which doctors look into throats.
            Wears = (h, p) => Hats.Knitted(h, Colour.Hex("5F8A4C")) + Wear.Band(h, leather, 0.86f, 0.90f, 0.13f)
                + (
                    Shapes.Cylinder(0.15f, 0.03f, Colour.Hex("DCE6EA"), 16)
                        + Shapes.Cylinder(0.035f, 0.04f, Colour.Hex("2B2D2A"), 8))
                    .Turn(x: -76).At(0.06f, 0.93f, -0.58f) + Hair.Goatee(h, p.Hair, 0.02f, 0.03f),
            Dress = p => Clothes.Torso(Colour.Hex("E4E0D4"), 1) + Clothes.Lapels(Colour.Hex("CFCABB"), Colour.Hex("5F8A4C"))
                + Shapes.Pipe(
                    0.022f, Colour.Hex("2B2D2A"), 6, new(0.24f, -0.14f, 0), new(0.22f, -0.5f, -0.40f),
                    new(0.12f, -0.9f, -0.46f)).Both(),
        },
        ["Vigil"] = new()
        {
            Build = sturdy with { Width = 1.02f, Chin = 1.05f, Hump = 0.5f },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("3A2A20"), Eyes = Colour.Hex("5A86A8"), Open = 0.5f, BrowWidth = 1.3f,
            BrowTilt = 0.15f, Age = 0.75f, Smile = -0.1f, Lips = 0.5f, Turn = -16, Body = 8, Nod = 3,
            Wears = (h, p) => Hats.Helmet(h, Colour.Hex("5E6B42"), leather)
                + Hair.Beard(h, p.Hair, 0.018f, 0.46f, 0.0f, 0.1f, 8) + Hair.Moustache(h, p.Hair, 0.6f, -0.03f, 0.12f),
            Dress = p =>
                Clothes.Torso(olive, 1.1f) + Clothes.Scarf(Colour.Hex("8A7A5C"), 0.10f, 2, 2) + Clothes.Strap(leather, 1)
                    + Clothes.Strap(leather, -1),
        },
        ["Banner"] = new()
        {
            Build = slender with { Jaw = 0.94f, NoseWidth = 1.05f },
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("4A3526"), EyeSize = 1.14f, Slant = 0.15f,
            BrowTilt = -0.25f,
            Smile = 0.7f, Smirk = 0.3f, Lips = 1.1f, Lipstick = Colour.Hex("8C3F38"), Turn = 22, Body = -14, Nod = -4,
            // Her scarf flies like a flag.
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.045f, 0.03f, 0.78f, 0.25f, 6) + Wear.Band(h, militia.Light(0.1f), 0.74f, 0.90f, 0.078f)
                + Hair.Tail(
                    militia.Light(0.1f), 3, (-0.12f, 0.80f, 0.44f, 0.07f), (-0.34f, 0.90f, 0.50f, 0.12f),
                    (-0.62f, 0.82f, 0.50f, 0.10f),
                    (-0.86f, 0.98f, 0.46f, 0.12f), (-1.08f, 0.90f, 0.42f, 0.02f))
                + Hair.Braid(
                    p.Hair, 5, (0.30f, 0.08f, -0.10f, 0.08f), (0.32f, -0.06f, -0.18f, 0.085f), (0.32f, -0.20f, -0.25f, 0.08f),
                    (0.31f, -0.33f, -0.32f, 0.07f)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("6E7B45"), 0.9f) + Clothes.Lapels(Colour.Hex("C9B48C"), Colour.Hex("3A3F3A"))
                    + Clothes.Shoulders(militia, 0.9f, 0.9f),
        },
        ["Falcon"] = new()
        {
            Build = new() { Width = 0.98f, Jaw = 1.06f, Chin = 1.1f, NoseLength = 1.25f, Hump = 0.9f, Neck = 1.05f },
            Skin = Colour.Hex("D9A07E"), Hair = Colour.Hex("A8743A"), Eyes = Colour.Hex("8A6A2A"), Open = 0.72f, Slant = 0.25f,
            BrowWidth = 1.1f,
            BrowTilt = -0.45f, Smile = 0.5f, Smirk = 0.6f, Lips = 0.4f, Turn = -24, Body = 12, Tilt = 4,
            Wears = (h, p) => Hats.Pilot(h, Colour.Hex("DAD4C4"), Colour.Hex("3F6B4A"))
                + h.Patch(militia, 0.112f, (-0.05f, 0.835f), (0.05f, 0.835f), (0.03f, 0.79f), (-0.03f, 0.79f)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("59663A"), 1) + Clothes.Ring(Colour.Hex("C9B48C"), 0.25f, 0.36f, -0.30f, 0.17f, 12)
                    + Clothes.Strap(Colour.Hex("2B2D2A"), 1) + Clothes.Strap(Colour.Hex("2B2D2A"), -1),
        },
        ["Wrench"] = new()
        {
            Build = slender with { Width = 0.99f, Jaw = 0.98f, Cheeks = 1.1f },
            Skin = Colour.Hex("E0A688"), Hair = Colour.Hex("3A2A20"), Eyes = Colour.Hex("4A3526"), EyeSize = 1.15f,
            BrowTilt = -0.15f, BrowWidth = 1.0f,
            Smile = 0.6f, Smirk = 0.4f, Lips = 0.9f, Lipstick = Colour.Hex("B5483E"), Turn = 24, Body = -14, Tilt = -5,
            Raise = 0.02f,
            // A headscarf tied over the forehead, and the spanner behind her ear.
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.05f, 0.06f, 0.80f, 0.4f, 9)
                    + Wear.Band(h, militia.Light(0.15f), 0.73f, 0.88f, 0.075f, 0.10f)
                + Hair.Braid(
                    militia.Light(0.15f), 2, (0.05f, 0.90f, -0.50f, 0.08f), (-0.08f, 0.98f, -0.47f, 0.065f),
                    (0.17f, 0.98f, -0.45f, 0.065f))
                + (
                    Shapes.Box(0.05f, 0.62f, 0.03f, Colour.Hex("A9ADB0"), 0.01f)
                        + Shapes.Cylinder(0.085f, 0.035f, Colour.Hex("A9ADB0"), 6).Turn(x: 90).At(0, 0.64f, 0))
                    .Turn(x: -50).At(0.385f, 0.42f, 0.14f)
                + h.Ridge(
                    Colour.Mix(p.Skin, black, 0.6f), 0.014f, (-0.20f, 0.30f, 0), (-0.15f, 0.32f, 0.018f), (-0.09f, 0.31f, 0)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("5F7A8A"), 0.9f) + Clothes.Lapels(Colour.Hex("4A626E"), Colour.Hex("C9B48C"))
                    + Clothes.Strap(Colour.Hex("3E525C"), 1) + Clothes.Strap(Colour.Hex("3E525C"), -1),
        },
        ["Hammer"] = new()
        {
            Build = sturdy with { Width = 1.12f, Jaw = 1.28f, Neck = 1.6f },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("2A1D18"), Eyes = Colour.Hex("3B2417"), Open = 0.72f, BrowWidth = 1.7f,
            BrowTilt = -0.35f,
            Smile = 0.2f, Lips = 0.5f, Turn = 16, Body = -8, Nod = 2,
            Wears = (h, p) => Hair.Beard(h, p.Hair, 0.10f, 0.50f, 0.24f, 0.3f, 7) + Hair.Moustache(h, p.Hair, 1.5f, -0.06f, 0.18f)
                + Wear.Headphones(militia.Light(0.1f), Colour.Hex("2B2D2A"), 0.42f, 1.09f),
            Dress = p => Clothes.Torso(Colour.Hex("4A3A2A"), 1.18f) + Clothes.Plate(Colour.Hex("6B4A30"), 0, -0.92f, 0.86f, 0.62f)
                + Clothes.Strap(Colour.Hex("6B4A30"), 1) + Clothes.Strap(Colour.Hex("6B4A30"), -1),
        },
        ["NewMilitiaSoldier"] = new()
        {
            Build = new() { Neck = 1.1f },
            Skin = Colour.Hex("D9A07E"), Hair = Colour.Hex("5E3B24"), Eyes = Colour.Hex("4E8A4A"), BrowTilt = 0.1f, Smile = 0.35f,
            Turn = -18, Body = 8,
            Wears = (h, p) => Hats.Helmet(h, olive, leather) + Hair.Crop(h, p.Hair, 0.02f),
            Dress = p => Clothes.Torso(olive) + Clothes.HighCollar(militia, 0.12f, 26) + Clothes.Strap(leather, 1),
        },
        ["Porter"] = new()
        {
            Build = sturdy,
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("3A2A20"), Eyes = Colour.Hex("3B2417"), Open = 0.7f, BrowWidth = 1.5f,
            Age = 0.6f, Smile = 0.3f,
            Turn = 18, Body = -8,
            Wears = (h, p) =>
                Wear.PeakedCap(h, olive, militia, gold) + Hair.Crop(h, p.Hair, 0.02f, 0, 0.84f)
                    + Hair.Moustache(h, p.Hair, 1.5f, -0.05f, 0.18f),
            Dress = p =>
                Clothes.Torso(olive, 1.1f) + Clothes.HighCollar(militia, 0.15f, 16) + Clothes.Plate(gold, 0, -0.62f, 0.07f, 0.07f)
                    + Clothes.Plate(gold, 0, -0.84f, 0.07f, 0.07f),
        },
        ["Lookout"] = new()
        {
            Build = slender,
            Skin = Colour.Hex("E3B195"), Hair = Colour.Hex("C2562A"), Eyes = Colour.Hex("4E8A4A"), EyeSize = 1.2f,
            BrowHeight = 0.015f, Smile = 0.4f, Lips = 0.7f, Lipstick = Colour.Hex("B5604E"),
            Turn = -24, Body = 14, Nod = -3, ShowsEars = false,
            Wears = (h, p) => Wear.Hood(h, olive, 0.12f) + Hair.Crop(h, p.Hair, 0.035f, 0, 0.80f, 0.3f),
            Dress = p => Clothes.Torso(olive, 0.9f) + Clothes.Scarf(militia, 0.10f, 2, 4)
                + (
                    Shapes.Cylinder(0.10f, 0.26f, Colour.Hex("2B2D2A"), 10, chamfer: 0.02f)
                        + Shapes.Cylinder(0.07f, 0.02f, Colour.Hex("7FB4C8"), 10).At(0, 0.25f, 0)).Turn(x: -68).At(0.11f,
                    -0.72f, -0.42f).Both(),
        },
    };
}
