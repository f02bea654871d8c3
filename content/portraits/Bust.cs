/*
 * Builds the solid of a person from the numbers in Person and Build. Make gathers the parts that
 * sit on the Head, turns them together, adds neck and clothes as a body with its own turn, and
 * scales the sum. The parts ask Head for points on its surface, so they follow the shape of the
 * face. All measures before the final scaling are in units of three metres, with the chin near
 * height 0.
 */
namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>A person down to the chest, three metres high, who looks to -z.</summary>
static class Bust
{
    public static Solid Make(Person person)
    {
        var head = new Head(person.Build);
        var face = head.Skin(person.Skin)
            + Nose(head, person)
            + Eyes.Make(head, person)
            + Mouth.Make(head, person)
            + (person.ShowsEars ? Ears(head, person) : Solid.Nothing)
            + Folds(head, person)
            + person.Wears(head, person);
        // It turns where it rests on the neck.
        var turned = face.Scale(1.05f, 0.95f, 1.02f).At(0, -0.1f, -0.04f)
            .Turn(person.Nod, 0, 0).Turn(0, -person.Turn, person.Tilt)
            .At(0, 0.1f, 0.04f);
        // The body turns by itself, so the head's Turn counts from straight ahead and not from the
        // chest.
        var body = (Neck(person) + person.Dress(person)).Scale(1.06f, 1, 1.06f).At(0, 0.085f, 0).Turn(y: -person.Body);
        return (turned + body).Scale(3);
    }

    static Solid Neck(Person person)
    {
        // The lower two widths are capped so that a thick neck doesn't swell further down. With
        // Neck at 1.5, r is 0.2475 and stays so at the top, while the levels below stop at 0.235
        // and 0.22.
        var r = 0.165f * person.Build.Neck;
        return Shapes.Loft(
            person.Skin.Dark(0.04f),
            Shapes.Level(-0.42f, Shapes.Circle(MathF.Min(r * 1.2f, 0.22f), 12)),
            Shapes.Level(-0.2f, Shapes.Circle(MathF.Min(r * 1.05f, 0.235f), 12)),
            Shapes.Level(0.16f, Shapes.Circle(r, 12))).At(0, 0, 0.06f);
    }

    static Solid Nose(Head head, Person person)
    {
        var build = person.Build;
        var (length, wide) = (build.NoseLength, build.NoseWidth);
        (float Y, float Base, float Ridge, float Out)[] rows =
        [
            (0.575f, 0.040f, 0.020f, 0.008f),
            (0.50f, 0.046f, 0.020f, 0.036f + 0.022f * build.Hump),
            (0.42f, 0.058f, 0.022f, 0.066f + 0.020f * build.Hump),
            (0.345f, 0.078f * wide, 0.034f * wide, 0.104f * length),
            (0.315f - 0.02f * (length - 1), 0.082f * wide, 0.032f * wide, 0.098f * length),
            (0.285f - 0.02f * (length - 1), 0.060f * wide, 0.026f * wide, 0.034f),
        ];
        var faces = new List<Face>();
        // One row across the nose: its two outer points lie 0.004 under the skin, so that no gap
        // shows, and the two ridge points stand ahead of it.
        Vector3[] Ring((float Y, float Base, float Ridge, float Out) row) =>
        [
            head.On(-row.Base, row.Y, -0.004f),
            Ahead(-row.Ridge, row.Y, row.Out),
            Ahead(row.Ridge, row.Y, row.Out),
            head.On(row.Base, row.Y, -0.004f),
        ];
        // Measured at the middle of the face and only then moved sideways, so the ridge stays
        // level instead of bending back with the cheeks.
        Vector3 Ahead(float x, float y, float away) => head.On(0, y, away) with { X = x };
        for (var i = 0; i + 1 < rows.Length; i++)
        {
            var (high, low) = (Ring(rows[i]), Ring(rows[i + 1]));
            // Three faces per band: side, ridge, side. The last band, i == 4, is the underside and
            // is darker.
            for (var j = 0; j < 3; j++)
                faces.Add(new Face([high[j], high[j + 1], low[j + 1], low[j]], i == 4 ? person.Skin.Dark(0.18f) : person.Skin));
        }
        return new Solid(faces);
    }

    static Solid Folds(Head head, Person person)
    {
        var result = Solid.Nothing;
        if (person.Age <= 0)
            return result;
        // From 0.08 for the young up to 0.16 at age 1; a smile lifts the lower ends of the folds.
        var fold = person.Skin.Dark(0.08f + 0.08f * person.Age);
        var lift = person.Smile * 0.012f;
        foreach (var side in new[] { -1, 1 })
        {
            result += head.Ridge(
                fold, 0.012f, (side * 0.085f, 0.305f, 0), (side * 0.138f, 0.255f + lift, 0.009f),
                (side * 0.158f, 0.175f + lift, 0));
            // Two more lines on each side, 0.02 apart at the inner end and 0.07 at the outer.
            if (person.Age > 0.6f)
                result += head.Ridge(
                    fold, 0.008f, (side * 0.225f, 0.50f, 0), (side * 0.255f, 0.515f, 0.006f), (side * 0.28f, 0.535f, 0))
                    + head.Ridge(
                        fold, 0.008f, (side * 0.225f, 0.48f, 0), (side * 0.255f, 0.475f, 0.006f), (side * 0.28f, 0.465f, 0));
        }
        return result;
    }

    static Solid Ears(Head head, Person person)
    {
        // Taken from the head's own surface, so the ears stay attached whatever its width. One ear
        // is built and then mirrored.
        var w = head.At(92, 0.42f).X;
        var ear = Shapes.Box(0.05f, 0.17f, 0.11f, Colour.Mix(person.Skin, Colour.Hex("C8603C"), 0.30f), 0.022f, 1.15f)
            + Shapes.Box(
                0.02f, 0.09f, 0.045f, Colour.Mix(person.Skin, Colour.Hex("8A3A28"), 0.45f), 0).At(0.026f, 0.04f, -0.015f);
        return ear.Turn(y: -16, z: -7).At(w + 0.014f, 0.365f * person.Build.Length, 0.04f).Both();
    }
}
