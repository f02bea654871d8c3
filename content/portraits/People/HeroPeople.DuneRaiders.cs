/*
 * Describes a group of portrait characters as data, keyed by name: each entry holds face
 * proportions, colours, expression and pose numbers, plus two functions that build the head wear
 * and the clothing. Nothing is modelled when an entry is created; geometry appears only when Wears
 * is called with a head and a person, or Dress with a person, and the pieces are joined with +.
 * Colours read through p.Hair or p.Skin follow the person passed in, while literal colours must be
 * changed by hand. Names such as gold, rust, leather, slender and sturdy are shared across
 * entries, so altering one changes several characters.
 */
namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Drivers of the desert: cloth against the sand, scrap, rust.</summary>
static partial class HeroPeople
{
    /// <summary>
    /// Each read runs the initialiser again and returns a new dictionary with new Person objects,
    /// so a caller that needs the same instances twice must keep the result. The index form lets a
    /// repeated key silently replace the earlier entry instead of throwing, so names must stay
    /// unique. Properties an entry leaves out keep the defaults of Person, and "slender with"
    /// copies the shared build, leaving it unchanged. Loops place repeated parts by index: Jackal's
    /// three shoulder cones sit at x 0.56, 0.69, 0.82 and y -0.40, -0.465, -0.53, starting from
    /// Solid.Nothing so the sum has a first operand.
    /// </summary>
    static Dictionary<string, Person> DuneRaiders => new()
    {
        ["Jackal"] = new()
        {
            Build = new()
            {
                Width = 0.94f, Jaw = 0.92f, Chin = 1.05f, Cheeks = 1.06f, NoseLength = 1.22f, Hump = 1, NoseWidth = 0.95f,
                Neck = 1.0f, Length = 1.04f,
            },
            Skin = Colour.Hex("B5764E"), Hair = Colour.Hex("B8301F"), Eyes = Colour.Hex("C08A2A"), Open = 0.75f, Slant = 0.35f,
            BrowWidth = 1.0f, BrowTilt = -0.7f,
            Laughs = true, Smile = 0.8f, Smirk = 0.5f, Lips = 0.3f, Turn = 24, Body = -12, Nod = 5, Tilt = 3,
            Wears = (h, p) => Hair.Mohawk(h, p.Hair, Colour.Hex("6E4530"), 0.30f)
                + h.Ridge(
                    Colour.Hex("2A1D18"), 0.016f, (-0.25f, 0.43f, 0), (-0.19f, 0.40f, 0.020f), (-0.10f, 0.385f, 0.020f),
                    (-0.06f, 0.38f, 0))
                + h.Ridge(
                    Colour.Hex("2A1D18"), 0.016f, (0.06f, 0.38f, 0), (0.10f, 0.385f, 0.020f), (0.19f, 0.40f, 0.020f),
                    (0.25f, 0.43f, 0))
                + Wear.Scar(h, p.Skin, (0.19f, 0.36f), (0.17f, 0.25f), (0.14f, 0.12f))
                + Shapes.Pipe(
                    0.012f, gold, 5, new(0.35f, 0.27f, 0), new(0.38f, 0.22f, 0), new(0.35f, 0.18f, 0),
                    new(0.33f, 0.22f, 0)).Both(),
            Dress = p =>
                Clothes.Torso(Colour.Hex("4A3A30"), 0.98f) + Clothes.HighCollar(Colour.Hex("2B2624"), 0.10f, 40)
                    + Clothes.Shoulders(rust, 1.15f)
                + Enumerable.Range(0, 3).Aggregate(
                    Solid.Nothing,
                    (all, i) =>
                        all
                            + Shapes.Cone(0.055f, 0.18f, Colour.Hex("A9ADB0"), 6).Turn(z: -28).At(
                                0.56f + i * 0.13f, -0.40f - i * 0.065f, 0)).Both(),
        },
        ["Ember"] = new()
        {
            Build = new()
            {
                Width = 0.95f, Jaw = 0.90f, Chin = 0.86f, Cheeks = 1.07f, NoseLength = 0.82f, NoseWidth = 0.88f, Neck = 0.80f,
            },
            Skin = Colour.Hex("C08058"), Hair = Colour.Hex("4A2A22"), Eyes = Colour.Hex("B8702A"), EyeSize = 1.18f, Open = 0.95f,
            Slant = 0.2f, BrowWidth = 1.05f, BrowTilt = -0.35f,
            Lips = 1.15f, Lipstick = Colour.Hex("A04A3A"), Smile = 0.35f, Smirk = 0.55f, Raise = 0.016f, ShowsEars = false,
            Turn = -24, Body = 14, Nod = 2,
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.05f, 0.03f, 0.78f, 0.5f, 7)
                    + Hair.Curtain(p.Hair, 0.62f, 0.16f, 0.375f, 74, 0.03f, 0.05f, 3, 0.05f)
                    + Wear.WeldingMask(Colour.Hex("6C7478"), new Colour(255, 150, 40, 250))
                + h.Ridge(
                    Colour.Mix(p.Skin, Colour.Hex("2A211C"), 0.6f), 0.016f, (0.10f, 0.335f, 0), (0.15f, 0.35f, 0.022f),
                    (0.21f, 0.37f, 0.016f), (0.26f, 0.40f, 0)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("D8CDB4"), 0.86f) + Clothes.Strap(leather, 1) + Clothes.Strap(leather, -1)
                    + Clothes.Scarf(Colour.Hex("C4471F"), 0.07f, 1),
        },
        ["Dune"] = new()
        {
            Build = new()
            {
                Width = 1.06f, Jaw = 1.12f, Chin = 1.1f, NoseLength = 1.2f, Hump = 0.8f, NoseWidth = 1.15f, Neck = 1.3f,
                Brow = 1.15f,
            },
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("2B2422"), Eyes = Colour.Hex("3A2517"), Open = 0.72f, BrowWidth = 1.6f,
            BrowTilt = -0.1f, Age = 0.7f,
            Smile = 0.35f, Lips = 0.5f, Turn = 16, Body = -6, Nod = -1,
            Wears = (h, p) =>
                Wear.Headcloth(h, Colour.Hex("DDCFAE"), Colour.Hex("7A2E1E")) + Hair.Beard(h, p.Hair, 0.075f, 0.5f, 0.16f, 0.25f)
                    + Hair.Moustache(h, p.Hair, 1.1f, -0.04f, 0.15f),
            Dress = p =>
                Clothes.Torso(sand, 1.15f) + Clothes.Scarf(Colour.Hex("C9B78F"), 0.11f, 2, 5)
                    + Clothes.Shoulders(Colour.Hex("7D6544"), 1.1f, 1.12f),
        },
        ["Viper"] = new()
        {
            Build = new() { Width = 0.95f, Jaw = 0.88f, Chin = 0.9f, NoseLength = 0.85f, Neck = 0.85f },
            Skin = Colour.Hex("B97C56"), Hair = Colour.Hex("1E1614"), Eyes = Colour.Hex("5BC24A"), EyeSize = 1.28f, Open = 0.82f,
            Slant = 0.5f, BrowWidth = 0.85f, BrowTilt = -0.5f, BrowHeight = 0.01f,
            Lipstick = black, Turn = -22, Body = 10, Nod = 4,
            Wears = (h, p) =>
                Wear.Hood(h, Colour.Hex("35524A"), 0.12f) + Wear.Veil(h, Colour.Hex("24302E"))
                    + Hair.Crop(h, p.Hair, 0.03f, 0, 0.84f)
                + h.Patch(Colour.Hex("6FD05A"), 0.010f, (-0.012f, 0.70f), (0, 0.735f), (0.012f, 0.70f), (0, 0.645f)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("2E4640"), 0.88f) + Clothes.Scarf(Colour.Hex("3E5F55"), 0.11f, 2, 8)
                    + Clothes.Strap(rust, 1),
        },
        ["Scorpion"] = new()
        {
            Build = slender with { Cheeks = 1.1f },
            Skin = Colour.Hex("B5764E"), Hair = Colour.Hex("2A1D18"), Eyes = Colour.Hex("8FA82E"), EyeSize = 1.18f, Open = 0.76f,
            Slant = 0.45f, BrowWidth = 0.85f,
            BrowTilt = -0.6f, Smile = 0.1f, Smirk = 0.5f, Lips = 1.0f, Lipstick = Colour.Hex("5E2A3A"), Turn = 22, Body = -12,
            Nod = 4,
            // Her braid bends over her head and ends in a sting.
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.04f, 0.03f, 0.81f, 0.12f, 3)
                + Hair.Braid(
                    p.Hair, 4, (0, 0.96f, 0.42f, 0.15f), (0, 1.14f, 0.46f, 0.14f), (0, 1.31f, 0.40f, 0.13f),
                    (0, 1.42f, 0.26f, 0.12f),
                    (0, 1.45f, 0.10f, 0.11f), (0, 1.40f, -0.05f, 0.10f))
                + Shapes.Cone(0.075f, 0.30f, gold, 6).Turn(x: -125).At(0, 1.36f, -0.12f)
                + h.Ridge(Colour.Hex("8FA82E"), 0.014f, (-0.24f, 0.36f, 0), (-0.17f, 0.33f, 0.012f), (-0.10f, 0.34f, 0))
                + h.Ridge(Colour.Hex("8FA82E"), 0.014f, (0.10f, 0.34f, 0), (0.17f, 0.33f, 0.012f), (0.24f, 0.36f, 0)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("4A3A30"), 0.88f) + Clothes.HighCollar(rust, 0.14f, 34) + Clothes.Strap(leather, -1),
        },
        ["Mirage"] = new()
        {
            Build = new() { Width = 0.98f, Jaw = 1.0f, Chin = 1.06f, NoseLength = 1.15f, Hump = 0.5f, Neck = 1.05f },
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("4FA0A8"), EyeSize = 1.08f, Open = 0.72f,
            Slant = 0.2f, BrowWidth = 1.3f,
            BrowTilt = -0.2f, Smile = 0.5f, Smirk = 0.4f, Lips = 0.7f, Turn = -20, Body = 10,
            Wears = (h, p) =>
                Hats.Turban(Colour.Hex("2F7F86"), Colour.Hex("E8E2D2")) + Hair.Goatee(h, p.Hair, 0.02f, 0.14f)
                    + Hair.Moustache(h, p.Hair, 0.6f, 0.04f, 0.17f)
                + Shapes.Ball(0.035f, gold, 6, 4).At(0.345f, 0.22f, 0.02f).Both(),
            Dress = p =>
                Clothes.Torso(Colour.Hex("D8CDB4"), 1) + Clothes.Lapels(Colour.Hex("2F7F86"), sand)
                    + Clothes.Plate(gold, 0.0f, -0.88f, 0.16f, 0.16f, 45),
        },
        ["Firefly"] = new()
        {
            Build = slender with { Width = 0.97f, Chin = 0.82f },
            Skin = Colour.Hex("D9A07E"), Hair = Colour.Hex("3A1F2A"), Eyes = Colour.Hex("C08A2A"), EyeSize = 1.26f, Open = 1.05f,
            BrowWidth = 0.7f, BrowHeight = 0.012f,
            Laughs = true, Smile = 1, Lips = 0.8f, Lipstick = Colour.Hex("A04A3A"), Turn = -22, Body = 14, Tilt = 7,
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.045f, 0.04f, 0.78f, 0.2f, 4)
                + Hair.Braid(p.Hair, 5, (0.26f, 1.08f, 0.10f, 0.17f)) + Hair.Braid(p.Hair, 6, (-0.26f, 1.08f, 0.10f, 0.17f))
                + Wear.Goggles(h, Colour.Hex("6E4530"), leather, 0.83f, new Colour(255, 176, 60, 250)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("7A4A3A"), 0.86f) + Clothes.Scarf(Colour.Hex("D9702E"), 0.09f, 2, 5)
                    + Clothes.Strap(leather, 1),
        },
        ["Mudlark"] = new()
        {
            Build = new()
            {
                Width = 1.0f, Jaw = 0.95f, Chin = 1.1f, NoseLength = 1.3f, NoseWidth = 1.3f, Hump = 0.6f, Neck = 0.95f,
                Length = 1.04f,
            },
            Skin = Colour.Hex("B98A66"), Hair = Colour.Hex("6B5A42"), Eyes = Colour.Hex("6E7A3A"), Open = 0.8f, BrowWidth = 1.3f,
            BrowTilt = 0.3f, Age = 0.7f,
            Laughs = true, Smile = 0.6f, Smirk = 0.3f, Lips = 0.3f, Turn = 22, Body = -10, Tilt = 5, ShowsEars = false,
            Wears = (h, p) => Hats.Brimmed(Colour.Hex("5A4A36"), Colour.Hex("7E8A3A"), 0.26f, 0.26f, isRound: true)
                + Hair.Curtain(p.Hair, 0.74f, 0.02f, 0.375f, 70, 0.05f, 0.05f, 6, 0.07f)
                + h.Patch(black, 0.024f, (0.010f, 0.200f), (0.042f, 0.202f), (0.040f, 0.168f), (0.012f, 0.166f))
                + h.Ridge(Colour.Hex("5A4A36"), 0.012f, (-0.24f, 0.40f, 0), (-0.17f, 0.34f, 0.035f), (-0.10f, 0.30f, 0)),
            Dress = p => Clothes.Torso(Colour.Hex("6E6A3E"), 0.98f) + Clothes.Lapels(Colour.Hex("54522F"), Colour.Hex("B9A47C")),
        },
        ["Magpie"] = new()
        {
            Build = slender with { NoseLength = 1.25f, Hump = 0.8f, Chin = 0.95f },
            Skin = Colour.Hex("D0987A"), Hair = Colour.Hex("14141C"), Eyes = Colour.Hex("2C2A4A"), EyeSize = 1.15f, Open = 0.85f,
            Slant = 0.3f, BrowWidth = 0.8f, BrowTilt = -0.3f,
            Smile = 0.4f, Smirk = 0.7f, Lips = 0.6f, Lipstick = Colour.Hex("7A2A3A"), Turn = -24, Body = 14, Tilt = -6,
            // Feathers, and everything that glitters.
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.05f, 0.05f, 0.77f, 0.4f, 8)
                + Hair.Curtain(p.Hair, 0.70f, 0.20f, 0.38f, 80, 0.03f, 0.05f, 4, 0.06f)
                + Feather(Colour.Hex("F0EEE8"), -14).At(0.10f, 0.92f, 0.22f)
                + Feather(Colour.Hex("20263A"), 8).At(-0.02f, 0.96f, 0.26f)
                + Feather(Colour.Hex("F0EEE8"), 28).At(-0.14f, 0.92f, 0.22f)
                + Wear.Glasses(h, gold, 0.85f)
                + Enumerable.Range(0, 3).Aggregate(
                    Solid.Nothing,
                    (all, i) =>
                        all
                            + Shapes.Cylinder(
                                0.045f, 0.02f, i % 2 == 0 ? gold : Colour.Hex("C9CDD0"),
                                8).Turn(z: 90).At(0.37f, 0.28f - i * 0.10f, 0)).Both(),
            Dress = p =>
                Clothes.Torso(Colour.Hex("26262E"), 0.88f) + Clothes.Lapels(Colour.Hex("E8E4DA"), Colour.Hex("26262E"))
                    + Clothes.Ring(gold, 0.28f, 0.31f, -0.32f, 0.05f, 24),
        },
        ["Badger"] = new()
        {
            Build = sturdy with { Width = 1.12f, Jaw = 1.2f, NoseWidth = 1.45f, NoseLength = 0.95f },
            Skin = Colour.Hex("C08058"), Hair = Colour.Hex("1E1B1E"), Eyes = Colour.Hex("3A2517"), EyeSize = 0.95f, Open = 0.7f,
            BrowWidth = 1.8f, BrowTilt = -0.75f,
            Laughs = true, Smile = -0.2f, Lips = 0.3f, Turn = 18, Body = -8, Nod = 5,
            // A white stripe through black hair and beard.
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.09f, 0.04f, 0.74f, 0.35f, 2) + Hair.Mohawk(h, Colour.Hex("ECE8DE"), p.Hair, 0.12f)
                + Hair.Beard(h, p.Hair, 0.10f, 0.54f, 0.10f, 0.4f, 5) + Hair.Goatee(h, Colour.Hex("ECE8DE"), 0.125f, 0.14f),
            Dress = p =>
                Clothes.Torso(Colour.Hex("4A3A30"), 1.15f) + Clothes.Scarf(Colour.Hex("8A8178"), 0.16f, 2, 3)
                    + Clothes.Shoulders(rust, 1.15f, 1.15f),
        },
        ["Locust"] = new()
        {
            Build = new() { Width = 0.95f, Jaw = 0.9f, Chin = 0.95f, Neck = 0.95f, Length = 1.05f },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("3A2A20"), Eyes = Colour.Hex("4E8A4A"), BrowTilt = -0.2f, Smile = 0.3f,
            Smirk = 0.4f, Turn = -20, Body = 10, ShowsEars = false,
            // Large green glasses and two aerials.
            Wears = (h, p) =>
                Hats.Helmet(h, Colour.Hex("7A6A3E"), leather)
                    + Wear.Goggles(h, Colour.Hex("3A3A2E"), leather, 0.515f, new Colour(150, 205, 70, 250))
                + (
                    Shapes.Cylinder(0.014f, 0.52f, Colour.Hex("2B2D2A"), 5)
                        + Shapes.Ball(0.045f, Colour.Hex("96CD46"), 8, 5).At(0, 0.50f, 0)).Turn(x: -16,
                    z: -24).At(0.20f, 0.98f, -0.06f).Both(),
            Dress = p =>
                Clothes.Torso(Colour.Hex("6B5A3A"), 0.98f) + Clothes.HighCollar(Colour.Hex("4A4630"), 0.13f, 30)
                    + Clothes.Strap(leather, 1)
                + Shapes.Cylinder(0.038f, 0.16f, gold, 6).Turn(z: 40).Row(6, x: -0.094f, y: -0.135f).At(0.06f, -0.82f, -0.42f),
        },
        ["Snare"] = new()
        {
            Build = slender with { Jaw = 0.95f },
            Skin = Colour.Hex("7A4A30"), Hair = Colour.Hex("2A1D18"), Eyes = Colour.Hex("B8702A"), EyeSize = 1.15f, Open = 0.8f,
            Slant = 0.25f, BrowWidth = 1, BrowTilt = -0.4f,
            Smile = 0.2f, Smirk = 0.6f, Lips = 1.1f, Lipstick = Colour.Hex("6E2A2A"), Turn = 20, Body = -12, ShowsEars = false,
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.055f, 0.05f, 0.77f, 0.5f, 4)
                    + Hair.Curtain(p.Hair, 0.76f, -0.18f, 0.39f, 72, 0.06f, 0.06f, 4, 0.09f)
                + Wear.EyePatch(h, black, -1) + Wear.Band(h, rust, 0.83f, 0.88f, 0.095f),
            Dress = p => Clothes.Torso(Colour.Hex("5E4A34"), 0.88f) + Clothes.Lapels(rust, Colour.Hex("D8CDB4"))
                + Clothes.Ring(Colour.Hex("A9ADB0"), 0.30f, 0.33f, -0.34f, 0.05f, 8),
        },
        ["Simoom"] = new()
        {
            Build = new() { Width = 1.02f, Neck = 1.2f },
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("E0A03A"), EyeSize = 1.1f, Open = 0.68f,
            Slant = 0.2f, BrowWidth = 1.4f, BrowTilt = -0.55f, Turn = -18, Body = 8, Nod = 4, ShowsEars = false,
            Wears = (h, p) =>
                Wear.Headcloth(h, Colour.Hex("C08A4E"), Colour.Hex("4A2A1E"))
                    + Wear.Respirator(h, Colour.Hex("3A3A36"), Colour.Hex("8A8A7A")),
            Dress = p =>
                Clothes.Torso(Colour.Hex("8A6238"), 1.08f) + Clothes.Scarf(Colour.Hex("B98A55"), 0.12f, 2, 7)
                    + Clothes.Strap(leather, 1),
        },
        ["Coyote"] = new()
        {
            Build = new() { Width = 1.0f, Jaw = 1.02f, NoseLength = 1.1f, Neck = 1.05f },
            Skin = Colour.Hex("B5764E"), Hair = Colour.Hex("6B4A30"), Eyes = Colour.Hex("B8862A"), Open = 0.8f, Slant = 0.2f,
            BrowTilt = 0.15f, BrowWidth = 1.2f, Smile = 0.75f, Lips = 0.5f, Turn = 20, Body = -10, Tilt = -4, ShowsEars = false,
            // A hood with ears.
            Wears = (h, p) => Wear.Hood(h, Colour.Hex("A88258"), 0.13f, 5) + Hair.Crop(h, p.Hair, 0.03f, 0, 0.82f)
                + (
                    Shapes.Cone(0.16f, 0.36f, Colour.Hex("A88258"), 5)
                        + Shapes.Cone(0.09f, 0.26f, Colour.Hex("5E4230"), 5).At(0, 0.02f, -0.07f)).Turn(x: -6,
                        z: -20).At(0.24f, 1.04f, 0.02f).Both()
                + Hair.Beard(h, p.Hair, 0.02f, 0.46f, 0.01f, 0.1f, 3),
            Dress = p =>
                Clothes.Torso(Colour.Hex("6B5238"), 1.02f) + Clothes.Scarf(Colour.Hex("D9C4A0"), 0.14f, 2, 9)
                    + Clothes.Strap(rust, -1),
        },
        ["DuneRaiderSoldier"] = new()
        {
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("3A2517"), Open = 0.75f, BrowWidth = 1.3f,
            BrowTilt = -0.45f, Turn = 18, Body = -8, ShowsEars = false,
            Wears = (h, p) => Wear.Headcloth(h, Colour.Hex("8A4A38"), Colour.Hex("3A2A20")) + Wear.Veil(h, Colour.Hex("7A4030")),
            Dress = p => Clothes.Torso(sand) + Clothes.Scarf(Colour.Hex("8A4A38"), 0.10f, 2, 3) + Clothes.Strap(leather, 1),
        },
    };
}
