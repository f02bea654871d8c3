namespace Kelvarn.Content.Portraits;

using System.Numerics;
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
    };
}
