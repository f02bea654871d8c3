namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Neighbours who learned to shoot: working clothes, scarves, green.</summary>
static partial class HeroPeople
{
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
    };
}
