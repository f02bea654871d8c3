namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Drivers of the desert: cloth against the sand, scrap, rust.</summary>
static partial class HeroPeople
{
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
    };
}
