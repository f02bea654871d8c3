namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Professionals: collars, caps, blue.</summary>
static partial class HeroPeople
{
    static Dictionary<string, Person> ArdentLegion => new()
    {
        ["Halberd"] = new()
        {
            Build = new()
            {
                Width = 0.98f, Jaw = 1.05f, Chin = 1.12f, Cheeks = 1.04f, NoseLength = 1.18f, Hump = 0.6f, NoseWidth = 1.05f,
                Neck = 1.1f, Brow = 1.1f, Length = 1.03f,
            },
            Skin = Colour.Hex("D0987A"), Hair = Colour.Hex("C9C8C2"), Eyes = Colour.Hex("5A86A8"), Open = 0.68f, BrowWidth = 1.3f,
            BrowTilt = -0.5f, Age = 1,
            Smile = -0.3f, Lips = 0.3f, Turn = 22, Body = -12,
            Wears = (h, p) =>
                Wear.PeakedCap(h, navy, Colour.Hex("8C2A22"), gold) + Hair.Crop(h, p.Hair, 0.018f, 0, 0.84f, 0.2f)
                    + Hair.Moustache(h, p.Hair, 0.95f, 0.055f, 0.20f) + Hair.Goatee(h, p.Hair, 0.035f, 0.12f)
                + Wear.Scar(h, p.Skin, (-0.18f, 0.70f), (-0.165f, 0.58f), (-0.15f, 0.42f), (-0.17f, 0.32f)),
            Dress = p =>
                Clothes.Torso(navy, 1.04f) + Clothes.HighCollar(Colour.Hex("8C2A22"), 0.15f, 16)
                    + Clothes.Epaulettes(gold, 3, Colour.Hex("F2D58A")) + Clothes.Plate(gold, 0.30f, -0.86f, 0.10f, 0.10f, 45),
        },
        ["Vesper"] = new()
        {
            Build = new()
            {
                Width = 0.93f, Jaw = 0.90f, Chin = 0.90f, Cheeks = 1.07f, NoseLength = 0.86f, NoseWidth = 0.82f, Neck = 0.76f,
            },
            Skin = Colour.Hex("E4B7A0"), Hair = Colour.Hex("17151C"), Eyes = Colour.Hex("6A5AA8"), EyeSize = 1.16f, Open = 0.85f,
            Slant = 0.35f, BrowWidth = 0.62f, BrowTilt = -0.2f, BrowHeight = 0.016f,
            Lips = 1.0f, Lipstick = Colour.Hex("A3182E"), Smile = 0.1f, Smirk = 0.35f, MouthWidth = 0.88f, Raise = 0.016f,
            ShowsEars = false, Turn = -26, Body = 16, Tilt = -3,
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.05f, 0.04f, 0.71f, 0.05f)
                    + Hair.Curtain(p.Hair, 0.74f, 0.10f, 0.385f, 60, 0.025f, 0.05f, 2, 0.008f)
                + Wear.Beret(h, legion, gold, -1),
            Dress = p =>
                Clothes.Torso(Colour.Hex("2A2E38"), 0.86f) + Clothes.HighCollar(Colour.Hex("E6DFCF"), 0.16f, 30)
                    + Clothes.Epaulettes(legion, 2, gold),
        },
        ["Winter"] = new()
        {
            Build = new()
            {
                Width = 1.0f, Jaw = 1.0f, Chin = 0.92f, Cheeks = 1.10f, NoseLength = 1.0f, NoseWidth = 1.1f, Neck = 0.9f,
            },
            Skin = Colour.Hex("DDA890"), Hair = Colour.Hex("E4E2DC"), Eyes = Colour.Hex("7EC0DC"), EyeSize = 1.04f, Open = 0.82f,
            BrowWidth = 1.0f, BrowTilt = 0.25f, Age = 1,
            Smile = 0.85f, Smirk = 0.2f, Lips = 0.5f, Turn = 18, Body = -10, Tilt = 3,
            Wears = (h, p) =>
                Wear.FurCap(h, Colour.Hex("3F5F86"), Colour.Hex("E8E4DA")) + Hair.Crop(h, p.Hair, 0.045f, 0, 0.74f, 0.3f)
                + Hair.Braid(
                    p.Hair, 3, (0.33f, 0.12f, -0.14f, 0.085f), (0.35f, 0.0f, -0.20f, 0.09f), (0.35f, -0.13f, -0.25f, 0.09f),
                    (0.34f, -0.26f, -0.32f, 0.09f), (0.33f, -0.39f, -0.38f, 0.08f)),
            Dress = p => Clothes.Torso(Colour.Hex("3A557A"), 1.0f) + Clothes.Scarf(Colour.Hex("E8E4DA"), 0.14f, 2, 3),
        },
        ["Oath"] = new()
        {
            Build = new()
            {
                Width = 1.02f, Jaw = 1.06f, Chin = 1.0f, Cheeks = 1.10f, NoseLength = 0.86f, NoseWidth = 1.1f, Neck = 1.2f,
            },
            Skin = Colour.Hex("CF9A6C"), Hair = Colour.Hex("181416"), Eyes = Colour.Hex("2C1B14"), EyeSize = 0.98f, Open = 0.62f,
            Slant = 0.35f, BrowWidth = 1.15f, BrowTilt = -0.3f, BrowHeight = 0.01f,
            Smile = 0.05f, Lips = 0.6f, Turn = -16, Body = 8,
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.03f, 0.03f, 0.83f, 0.12f)
                    + Hair.Braid(p.Hair, 6, (0, 1.14f, 0.10f, 0.12f), (0.02f, 1.25f, 0.14f, 0.10f))
                    + Shapes.Cylinder(0.085f, 0.045f, legion, 8).At(0, 1.025f, 0.07f)
                + Hair.Goatee(h, p.Hair, 0.025f, 0.07f) + Hair.Moustache(h, p.Hair, 0.5f, -0.09f, 0.125f),
            Dress = p =>
                Clothes.Torso(Colour.Hex("39434A"), 1.08f) + Clothes.HighCollar(Colour.Hex("C9CDD0"), 0.18f, 7)
                    + Clothes.Shoulders(legion, 1.25f, 1.08f),
        },
        ["Lantern"] = new()
        {
            Build = new()
            {
                Width = 0.94f, Jaw = 0.92f, Chin = 1.0f, NoseLength = 1.2f, NoseWidth = 1.1f, Neck = 0.9f, Length = 1.05f,
            },
            Skin = Colour.Hex("E3B195"), Hair = Colour.Hex("D8D4CA"), Eyes = Colour.Hex("5A86A8"), EyeSize = 1.12f, Open = 0.95f,
            BrowWidth = 1.2f, BrowTilt = 0.3f, BrowHeight = 0.014f, Age = 1,
            Smile = 0.5f, Lips = 0.4f, Turn = -18, Body = 8, Tilt = -3,
            // Lenses for every distance; one of them shines.
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.06f, 0.10f, 0.83f, 0.55f, 6) + Wear.Glasses(h, gold, 1.15f)
                + Wear.Band(h, leather, 0.82f, 0.87f, 0.085f)
                + (
                    Shapes.Cylinder(0.13f, 0.12f, Colour.Hex("39434A"), 12, chamfer: 0.02f)
                        + Shapes.Cylinder(0.10f, 0.02f, new Colour(150, 220, 255, 250), 12).At(0, 0.115f, 0))
                    .Turn(x: -80).At(0.10f, 0.86f, -0.46f),
            Dress = p =>
                Clothes.Torso(Colour.Hex("39434A"), 0.94f) + Clothes.Lapels(Colour.Hex("E6DFCF"), legion)
                    + Clothes.Plate(gold, 0.30f, -0.76f, 0.05f, 0.16f),
        },
        ["Tempest"] = new()
        {
            Build = slender with { Cheeks = 1.1f, Length = 1.03f },
            Skin = Colour.Hex("7A4A30"), Hair = Colour.Hex("DCE4EC"), Eyes = Colour.Hex("6FB8E8"), EyeSize = 1.2f, Open = 0.85f,
            Slant = 0.35f, BrowWidth = 0.8f, BrowTilt = -0.45f,
            Smile = 0.3f, Smirk = 0.5f, Lips = 1.1f, Lipstick = Colour.Hex("5A3A5E"), Turn = 22, Body = -14, Nod = -2,
            // Hair like a thunderhead.
            Wears = (h, p) => Hair.Afro(h, p.Hair, 0.07f)
                + Enumerable.Range(0, 11).Aggregate(Solid.Nothing, (all, i) => all
                    + Shapes.Cone(0.13f, 0.42f - 0.03f * MathF.Abs(i % 5 - 2), Head.Toned(p.Hair, 1 + 0.1f * Noise.At(i, 3)), 5)
                        .Turn(x: -14 + i % 3 * 22, z: 62 - i * 12.4f).At(
                            -0.27f + i * 0.054f, 0.90f + 0.10f * MathF.Sin(i * 0.314f), 0.05f + 0.08f * (i % 3)))
                + Wear.Headphones(legion, Colour.Hex("39434A"), 0.43f, 1.07f, microphone: true),
            Dress = p =>
                Clothes.Torso(Colour.Hex("2A3442"), 0.88f) + Clothes.HighCollar(legion, 0.17f, 22)
                    + Clothes.Epaulettes(Colour.Hex("C9CDD0"), 2, gold),
        },
        ["Rampart"] = new()
        {
            Build = sturdy with { Width = 1.1f, Jaw = 1.3f, Chin = 1.25f, Neck = 1.65f },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("3A2A20"), Eyes = Colour.Hex("4A3526"), Open = 0.66f, BrowWidth = 1.6f,
            BrowTilt = -0.25f, Smile = 0.0f, Lips = 0.5f, MouthWidth = 1.1f, Turn = -18, Body = 8,
            Wears = (h, p) => Hats.Helmet(h, Colour.Hex("8C98A2"), leather) + Hats.Crest(legion, 0.24f)
                + Shapes.Box(0.05f, 0.22f, 0.05f, Colour.Hex("8C98A2"), 0.01f).At(0, 0.60f, -0.475f),
            Dress = p =>
                Clothes.Torso(navy, 1.16f) + Clothes.HighCollar(Colour.Hex("8C98A2"), 0.16f, 20)
                    + Clothes.Shoulders(Colour.Hex("8C98A2"), 1.35f, 1.12f),
        },
        ["Gavel"] = new()
        {
            Build = new()
            {
                Width = 0.98f, Jaw = 1.02f, Chin = 1.08f, Cheeks = 1.04f, NoseLength = 1.15f, Hump = 0.5f, Neck = 0.95f,
            },
            Skin = Colour.Hex("D0987A"), Hair = Colour.Hex("E8E4DA"), Eyes = Colour.Hex("4A3526"), Open = 0.66f, BrowWidth = 1.1f,
            BrowTilt = -0.45f, Age = 0.9f, Smile = -0.35f, Lips = 0.4f, Turn = 16, Body = -8, Nod = 4, ShowsEars = false,
            // The wig of a judge.
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.09f, 0.07f, 0.80f, 0.15f, 2)
                + Enumerable.Range(0, 5).Aggregate(Solid.Nothing, (all, i) => all
                    + Shapes.Cylinder(
                        0.095f, 0.15f, Head.Toned(p.Hair, 1 + 0.05f * Noise.At(i, 7)), 9,
                        chamfer: 0.02f).Turn(x: 90).At(0.385f - 0.006f * i, 0.70f - i * 0.175f, -0.06f)
                    + Shapes.Cylinder(
                        0.095f, 0.15f, p.Hair.Dark(0.08f), 9,
                        chamfer: 0.02f).Turn(x: 90).At(0.36f, 0.62f - i * 0.175f, 0.12f)).Both()
                + Wear.Glasses(h, gold, 0.72f),
            Dress = p => Clothes.Torso(navy, 1) + Clothes.Lapels(Colour.Hex("8C2A22"), Colour.Hex("F0EEE8")),
        },
        ["Mirror"] = new()
        {
            Build = slender with { Jaw = 0.86f, Cheeks = 1.12f },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("C4CCD4"), Eyes = Colour.Hex("5A86A8"), EyeSize = 1.1f,
            BrowWidth = 0.6f, BrowTilt = -0.1f, Smile = 0.15f, Smirk = 0.25f, Lips = 1.0f, Lipstick = Colour.Hex("8A93A0"),
            Turn = -24, Body = 14, ShowsEars = false,
            // One sees oneself in her glasses.
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.05f, 0.05f, 0.74f, 0.02f, 1)
                    + Hair.Curtain(p.Hair, 0.76f, 0.06f, 0.39f, 58, 0.035f, 0.05f, 1, 0.0f)
                + h.Shell(
                    Colour.Hex("9CC8E8"), (a, y) => MathF.Min(MathF.Min(y - 0.425f, 0.575f - y), (62 - MathF.Abs(a)) / 200),
                    (a, _) => 0.055f, 0, 1, 0.05f, 36, 0.05f)
                + h.Patch(
                    new Colour(245, 252, 255, 230), 0.075f, (-0.20f, 0.56f), (-0.14f, 0.56f), (-0.20f, 0.45f), (-0.25f, 0.45f)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("C9CDD0"), 0.87f) + Clothes.HighCollar(Colour.Hex("9CA8B2"), 0.17f, 14)
                    + Clothes.Shoulders(legion, 0.95f, 0.9f),
        },
        ["Verdict"] = new()
        {
            Build = slender with { Width = 0.96f, Length = 1.05f, Cheeks = 1.12f, NoseWidth = 1.1f },
            Skin = Colour.Hex("5C3826"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("2C1B14"), EyeSize = 1.14f, Open = 0.7f,
            Slant = 0.3f, BrowWidth = 0.75f, BrowTilt = -0.45f, Smile = -0.15f, Lips = 1.2f, Lipstick = Colour.Hex("8C2A32"),
            Turn = 18, Body = -10, Nod = 3,
            // No hair, and a collar like a wall.
            Wears = (h, p) =>
                Shapes.Cylinder(0.075f, 0.02f, gold, 12).Turn(z: 90).At(0.365f, 0.19f, 0.02f).Both()
                    + Shapes.Pipe(0.012f, gold, 5, new(0.36f, 0.30f, 0.02f), new(0.365f, 0.25f, 0.02f)).Both(),
            Dress = p =>
                Clothes.Torso(navy, 0.9f) + Clothes.Ring(legion, 0.34f, 0.52f, -0.32f, 0.60f, 52)
                    + Clothes.Ring(gold, 0.33f, 0.53f, 0.25f, 0.035f, 52) + Clothes.Plate(gold, 0, -0.70f, 0.12f, 0.12f, 45),
        },
        ["Keystone"] = new()
        {
            Build = new()
            {
                Width = 1.12f, Jaw = 1.12f, Chin = 0.95f, Cheeks = 1.1f, NoseWidth = 1.35f, NoseLength = 0.9f, Neck = 1.3f,
                Length = 0.97f,
            },
            Skin = Colour.Hex("E0A688"), Hair = Colour.Hex("A8743A"), Eyes = Colour.Hex("4E7A5A"), Open = 0.78f, BrowWidth = 1.2f,
            BrowTilt = 0.15f, Age = 0.5f, Smile = 0.45f, Lips = 0.4f, Turn = -18, Body = 8,
            Wears = (h, p) =>
                Hats.Brimmed(Colour.Hex("2A3442"), legion, 0.12f, 0.32f, isRound: true)
                    + Hair.Crop(h, p.Hair, 0.035f, 0, 0.80f, 0.2f)
                + Hair.Moustache(h, p.Hair, 1.1f, 0.05f, 0.19f)
                + h.Ridge(
                    gold, 0.05f, (0.045f, 0.50f, 0.012f), (0.09f, 0.57f, 0.012f), (0.19f, 0.57f, 0.012f), (0.235f, 0.49f, 0.012f),
                    (0.19f, 0.415f, 0.012f), (0.09f, 0.415f, 0.012f), (0.045f, 0.50f, 0.012f)),
            Dress = p =>
                Clothes.Torso(Colour.Hex("39434A"), 1.1f) + Clothes.Lapels(legion, Colour.Hex("E6DFCF"))
                    + Clothes.Plate(gold, 0, -0.52f, 0.10f, 0.06f),
        },
        ["Meteor"] = new()
        {
            Build = new() { Width = 1.02f, Jaw = 1.08f, NoseWidth = 1.25f, Neck = 1.2f },
            Skin = Colour.Hex("D8957A"), Hair = Colour.Hex("C2562A"), Eyes = Colour.Hex("4E8A4A"), EyeSize = 1.06f, Open = 1.05f,
            BrowWidth = 0.5f, BrowHeight = 0.02f, Laughs = true, Smile = 0.9f, Turn = 20, Body = -10, Tilt = 4,
            Wears = (h, p) =>
                Wear.CrewCap(h, navy, Colour.Hex("C9B48C")) + Wear.Goggles(h, Colour.Hex("C9CDD0"), Colour.Hex("2B2D2A"), 0.86f)
                + Hair.Beard(h, p.Hair, 0.07f, 0.48f, 0.05f, 0.55f, 9)
                + h.Ridge(Colour.Hex("3A2A24"), 0.012f, (-0.25f, 0.44f, 0), (-0.17f, 0.38f, 0.04f), (-0.08f, 0.36f, 0)),
            Dress = p =>
                Clothes.Torso(navy, 1.08f) + Clothes.Lapels(Colour.Hex("C9B48C"), Colour.Hex("39434A"))
                    + Clothes.Shoulders(legion, 1.05f, 1.08f),
        },
        ["Tide"] = new()
        {
            Build = new() { Width = 0.99f, Jaw = 1.04f, Chin = 1.05f, NoseWidth = 1.2f, Neck = 1.2f },
            Skin = Colour.Hex("9A6340"), Hair = Colour.Hex("1C1614"), Eyes = Colour.Hex("3B2417"), Open = 0.85f, BrowWidth = 1.2f,
            BrowTilt = 0.05f, Smile = 0.8f, Smirk = 0.3f, Lips = 0.7f, Turn = -22, Body = 12, Tilt = 3,
            Wears = (h, p) =>
                Hats.Sailor(Colour.Hex("F0EEE8"), legion) + Hair.Crop(h, p.Hair, 0.03f, 0, 0.80f, 0.2f)
                    + Hair.Beard(h, p.Hair, 0.028f, 0.48f, 0.02f, 0.1f, 4),
            // The broad collar of the fleet.
            Dress = p =>
                Clothes.Torso(Colour.Hex("F0EEE8"), 1.05f) + Clothes.Lapels(legion, Colour.Hex("DCE6EA"))
                    + Clothes.Shoulders(legion, 0.95f, 0.95f) + Clothes.Plate(legion.Dark(0.2f), 0, -0.84f, 0.12f, 0.2f),
        },
        ["Eclipse"] = new()
        {
            Build = slender with { Length = 1.03f, Cheeks = 1.08f },
            Skin = Colour.Hex("E4B7A0"), Hair = Colour.Hex("17151C"), Eyes = Colour.Hex("6A5AA8"), EyeSize = 1.1f,
            BrowWidth = 0.6f, Smile = 0.05f, Lips = 0.9f, Lipstick = Colour.Hex("3A1E2E"), Turn = 24, Body = -14,
            ShowsEars = false,
            // A dark disc with a bright rim.
            Wears = (h, p) =>
                Hair.Crop(h, p.Hair, 0.045f, 0.03f, 0.76f, 0.05f)
                    + Hair.Curtain(p.Hair, 0.74f, -0.30f, 0.385f, 66, 0.05f, 0.05f, 2, 0.01f)
                + (
                    Shapes.Cylinder(0.80f, 0.05f, Colour.Hex("22242E"), 28, chamfer: 0.01f)
                        + Shapes.Cylinder(0.84f, 0.025f, Colour.Hex("8CC8FF"), 28).At(0, 0.012f, 0)
                        + Shapes.Cylinder(0.34f, 0.14f, Colour.Hex("22242E"), 18, top: 0.30f).At(0, 0.04f, 0)).Turn(x: -24,
                        z: -9).At(0, 0.93f, 0.06f)
                + Wear.Glasses(h, Colour.Hex("22252A"), 1.0f, Colour.Hex("1A1C26")),
            Dress = p => Clothes.Torso(Colour.Hex("22242E"), 0.87f) + Clothes.HighCollar(legion, 0.17f, 20),
        },
        ["Crescendo"] = new()
        {
            Build = new() { Width = 1.06f, Jaw = 1.08f, Chin = 1.0f, Cheeks = 1.06f, NoseWidth = 1.2f, Neck = 1.45f },
            Skin = Colour.Hex("C98A66"), Hair = Colour.Hex("2A1D18"), Eyes = Colour.Hex("4A3526"), EyeSize = 1.05f, Open = 0.8f,
            BrowWidth = 1.4f, BrowTilt = 0.5f, BrowHeight = 0.025f, Laughs = true, Smile = 0.5f, MouthWidth = 1.35f, Lips = 0.7f,
            Turn = -20, Body = 10, Nod = -6,
            // He conducts with his hair.
            Wears = (h, p) => Hair.Crop(h, p.Hair, 0.05f, 0.05f, 0.80f, 0.15f, 3)
                + Hair.Tail(
                    p.Hair, 4, (-0.24f, 0.84f, -0.28f, 0.10f), (-0.10f, 1.04f, -0.36f, 0.17f), (0.10f, 1.16f, -0.34f, 0.19f),
                    (0.30f, 1.18f, -0.24f, 0.15f), (0.46f, 1.28f, -0.14f, 0.03f))
                + Hair.Tail(
                    p.Hair, 6, (-0.26f, 0.86f, -0.10f, 0.12f), (-0.06f, 1.06f, -0.12f, 0.20f), (0.18f, 1.12f, -0.08f, 0.16f),
                    (0.40f, 1.08f, 0.02f, 0.03f))
                + Hair.Goatee(h, p.Hair, 0.025f, 0.06f),
            Dress = p => Clothes.Torso(Colour.Hex("1E2230"), 1.1f) + Clothes.Lapels(Colour.Hex("2A3046"), Colour.Hex("F0EEE8"))
                + Shapes.Cone(0.10f, 0.16f, legion, 4).Turn(z: 90).At(0.155f, -0.28f, -0.30f).Both()
                + Shapes.Box(0.06f, 0.08f, 0.06f, legion.Dark(0.2f), 0.01f).At(0, -0.32f, -0.31f),
        },
        ["ArdentLegionSoldier"] = new()
        {
            Build = new() { Jaw = 1.05f, Neck = 1.15f },
            Skin = Colour.Hex("E3B195"), Hair = Colour.Hex("5E3B24"), Eyes = Colour.Hex("5A86A8"), Open = 0.8f, BrowTilt = -0.15f,
            Smile = 0.1f, Turn = 18, Body = -8,
            Wears = (h, p) => Hats.Helmet(h, legion, Colour.Hex("2B2D2A")) + Hair.Crop(h, p.Hair, 0.02f),
            Dress = p =>
                Clothes.Torso(navy, 1.05f) + Clothes.HighCollar(Colour.Hex("C9CDD0"), 0.15f, 16)
                    + Clothes.Shoulders(legion, 1.1f, 1.05f),
        },
    };
}
