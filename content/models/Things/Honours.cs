/*
 * Builds the models of tokens, watches and medals, and draws pictures of a metal tag. In Honours
 * the heaps are made of Coin, mostly through Stack, and closed off by Pile, while Day and Week
 * share Timepiece. In DogTag, Build makes the bare tag; Stand puts a star on it for Three, and
 * Draw renders it to bytes for Assets. Nothing is kept between calls: solids are built anew
 * whenever they are asked for.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Shapes;

/// <summary>What makes somebody a very important player: tokens for his rank, and time as one.</summary>
static class Honours
{
    static readonly Colour gold = Colour.Hex("E0A93C"), velvet = Colour.Hex("8E2430");

    public static Sketch Tokens() => Pile(Stack(4), Stack(2).At(0.85f, 0, -0.35f), Token.Turn(x: -62).At(-0.85f, 0.42f, -0.5f));

    public static Sketch ManyTokens() => Pile(
        Stack(9).At(-0.2f, 0, 0.5f), Stack(6).At(0.85f, 0, 0.3f), Stack(4).At(-1.05f, 0, -0.1f), Stack(3).At(0.2f, 0, -0.55f),
        Token.Turn(x: -62).At(1.15f, 0.42f, -0.75f));

    /// <summary>A watch that wears the crown.</summary>
    public static Sketch Day() => new(new Part("body").Add(Timepiece));

    /// <summary>Seven days, one behind the other.</summary>
    public static Sketch Week() => new(new Part("body").Add(
        Timepiece, Timepiece.Scale(0.8f).At(1.25f, 0, 0.9f), Timepiece.Scale(0.8f).At(-1.25f, 0, 0.9f)));

    /// <summary>
    /// Takes the bare solids out of two finished sketches. The crown is halved before it is lifted,
    /// so 2.08 is its true height above the ground.
    /// </summary>
    static Solid Timepiece => Watch.Build(velvet, 1, isHours: true).Body.Solid + Emblem.Crown().Body.Solid.Scale(0.5f).At(0, 2.08f, 0);

    /// <summary>What allies thank each other with.</summary>
    public static Sketch AllyCoins()
    {
        var (silver, green) = (Colour.Hex("B9C3C9"), Palette.Ally.Dark(0.2f));
        return Pile(
            Stack(5, silver, green), Stack(3, silver, green).At(0.9f, 0, -0.3f),
            Coin(silver, green).Turn(x: -62).At(-0.85f, 0.42f, -0.5f));
    }

    /// <summary>For valor in battle: a star on a ribbon.</summary>
    public static Sketch Medal()
    {
        var ribbon = Box(0.98f, 1.2f, 0.1f, Palette.Own, 0.02f) + Box(0.3f, 1.2f, 0.13f, Colour.Hex("E9E4D6"), 0);
        // Turned to face the viewer, the inner disc stands 0.02 out of the rim, and the star
        // begins another 0.01 in front of it, so no two faces share a plane.
        var disc = (Cylinder(0.86f, 0.2f, gold, 20, chamfer: 0.05f) + Cylinder(0.7f, 0.22f, gold.Dark(0.22f), 20)).Turn(x: -90);
        return Pile((
            ribbon.At(0, 0.55f, 0) + Box(1.12f, 0.2f, 0.16f, gold.Dark(0.1f), 0.03f).At(0, 1.68f, 0)
            + disc + Emblem.Star(0.66f, 0.2f).At(0, 0, -0.23f)).Turn(x: 24).Turn(y: -26).At(0, 0.78f, 0));
    }

    static Solid Token => Coin(gold, velvet);

    /// <summary>
    /// The field reaches from 0.125 to 0.145 and so shows 0.015 above the metal. The star is turned
    /// by 90 to point upwards and starts at 0.15, just clear of the field.
    /// </summary>
    static Solid Coin(Colour metal, Colour field) =>
        Cylinder(0.48f, 0.13f, metal, 18, chamfer: 0.03f) + Cylinder(0.38f, 0.02f, field, 18).At(0, 0.125f, 0)
        + Emblem.Star(0.32f, 0.05f).Turn(x: 90).At(0, 0.15f, 0);

    static Solid Stack(int count) => Stack(count, gold, velvet);

    static Solid Stack(int count, Colour metal, Colour field)
    {
        var pile = Solid.Nothing;
        // Steps of 0.14 leave 0.01 between coins 0.13 thick, and the star of each sinks into the
        // coin above. Turn and noise keep the stack from looking like one cylinder; a count of
        // zero gives an empty solid.
        for (var i = 0; i < count; i++)
            pile += Coin(metal, field).Turn(y: i * 37).At(0.03f * Noise.At(i, 4), i * 0.14f, 0.03f * Noise.At(i, 9));
        return pile;
    }

    static Sketch Pile(params ReadOnlySpan<Solid> things) => new(new Part("body").Add(things));
}

/// <summary>The metal tag on a chain that carries a hero's face. His face is laid upon it, so it is seen straight from in front.</summary>
static class DogTag
{
    const int Width = 320, Height = 360;

    /// <summary>
    /// The order matters: Stand picks by index, and Three puts index 2 in the middle. The grade
    /// also becomes part of the picture's name.
    /// </summary>
    static readonly (string Grade, string Metal)[] grades = [("bronze", "B0703A"), ("silver", "B9C3C9"), ("gold", "E9B03A")];

    /// <summary>
    /// Pairs each name with a function, so listing the assets draws nothing; a picture is made when
    /// its Make is called.
    /// </summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets => grades.Select(grade =>
        ($"Pictures/dog_tag_{grade.Grade}", (Func<byte[]>)(() => Draw(Colour.Hex(grade.Metal)))));

    /// <summary>One of each metal, with a star where a face would be.</summary>
    public static Sketch Three() => new(new Part("body").Add(
        Stand(2).At(0, 1.05f, 0), Stand(1).Turn(y: 16).At(-1.9f, 1.05f, 0.7f), Stand(0).Turn(y: -16).At(1.9f, 1.05f, 0.7f)));

    static Solid Stand(int grade)
    {
        var metal = Colour.Hex(grades[grade].Metal);
        return Build(metal) + Emblem.Star(0.62f, 0.12f).At(0, 0, -0.27f);
    }

    static byte[] Draw(Colour metal)
    {
        var sketch = new Sketch(new Part("body").Add(Build(metal)));
        // Has to come before the sketch is written below, or the picture would be drawn from an
        // unfinished model.
        Daylight.Finish(sketch);
        return new ModelPicture([new Placed(ModelFile.Read("dog_tag", ModelWriter.Write(sketch)), Matrix4x4.Identity, Palette.Own)])
        {
            FloatsInAir = true,
        }.Draw(Width, Height, turned: 0, raised: 0, ground: false);
    }

    static Solid Build(Colour metal)
    {
        // Three plates of the same depth, each smaller and further forward, with fronts at -0.2,
        // -0.24 and -0.26. The edges left showing form a frame, and Stand's star at -0.27 lies
        // just before the last.
        var tag = Plate(1.9f, 2.1f, 0.2f, metal).At(0, 0, 0)
            + Plate(1.66f, 1.86f, 0.2f, metal.Dark(0.28f)).At(0, 0, -0.04f)
            + Plate(1.58f, 1.78f, 0.2f, metal.Dark(0.5f)).At(0, 0, -0.06f);
        // Thirteen points for twelve steps of 30 degrees: the last falls on the first and closes
        // the ring.
        var ring = Pipe(0.05f, metal.Dark(0.15f), 8, [.. Enumerable.Range(0, 13).Select(i => Around(i / 12f, 0.17f))]);
        var chain = Solid.Nothing;
        // The balls are 0.15 across but only about 0.11 apart, so they join into a chain. The
        // square term bends it upwards, from 1.36 to 1.6, and Both mirrors it to the other side.
        for (var i = 0; i < 5; i++)
            chain += Ball(0.075f, metal.Light(0.1f), 8, 6).At(0.16f + i * 0.1f, 1.36f + i * 0.045f + i * i * 0.004f, 0);
        return tag + ring.At(0, 1.2f, 0) + chain.Both();

        static Vector3 Around(float share, float radius)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            return new(sin * radius, cos * radius, 0);
        }
    }

    /// <summary>Stands upright, with rounded corners.</summary>
    static Solid Plate(float width, float height, float depth, Colour colour) =>
        Plan(depth, colour, 0.05f, 1, Rectangle(width, height, 0.34f, 4)).Turn(x: -90);
}
