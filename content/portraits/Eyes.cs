namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>An eye with its lid, lashes and brow: by these one knows a face again.</summary>
sealed class Eyes
{
    static readonly Colour white = Colour.Hex("EFE9DF"), pupil = Colour.Hex("14110F"), lashes = Colour.Hex("1E1512");

    readonly Head head;
    readonly Person person;

    // -1 for the left one of the picture, 1 for the right one.
    readonly int side;
    readonly float size;
    readonly float open;

    Eyes(Head head, Person person, int side)
    {
        (this.head, this.person, this.side) = (head, person, side);
        (size, open) = (person.EyeSize * 1.08f, person.Open);
    }

    public static Solid Make(Head head, Person person) => new[] { -1, 1 }.Aggregate(
        Solid.Nothing,
        (all, side) =>
        {
            var eye = new Eyes(head, person, side);
            return all + eye.Ball() + eye.Lids() + eye.Brow();
        });

    /// <summary>A place in the eye, from the inner to the outer corner.</summary>
    (float X, float Y) At(float x, float y) => (
        (0.140f * person.Build.Width + x * size) * side,
        0.495f + (y + x * person.Slant * 0.35f) * size);

    Solid Ball()
    {
        var top = 0.031f * open;
        // Turned heads look back at the player.
        var gaze = -0.00062f * person.Turn * side;
        var (shineX, shineY) = At(gaze, 0.003f);
        (shineX, shineY) = (shineX + 0.010f * size, shineY + MathF.Min(0.012f, top - 0.012f) * size);
        var shine = 0.0065f * size;
        return head.Patch(
                white, 0.006f,
                At(-0.066f, -0.006f), At(-0.034f, 0.026f * open), At(0.012f, 0.034f * open), At(0.048f, 0.022f * open),
                At(0.070f, 0.002f), At(0.044f, -0.020f), At(0.004f, -0.026f), At(-0.036f, -0.022f))
            + head.Patch(person.Eyes, 0.010f, Disc(0.0325f))
            + head.Patch(pupil, 0.013f, Disc(0.0165f))
            + head.Patch(
                new Colour(255, 255, 255, 200), 0.016f,
                (shineX - shine, shineY), (shineX, shineY + shine), (shineX + shine, shineY), (shineX, shineY - shine));

        (float X, float Y)[] Disc(float radius) => [.. Enumerable.Range(0, 10).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 10);
            return At(gaze + cos * radius, MathF.Min(top, 0.003f + sin * radius));
        })];
    }

    Solid Lids()
    {
        var wearsMakeup = person.Lipstick is not null;
        var (lash, outerX, outerY) = wearsMakeup ? (0.009f, 0.092f, 0.020f) : (0.005f, 0.074f, 0.002f);
        return Line(
                person.Skin.Dark(0.06f), 0.024f,
                (-0.074f, -0.002f, 0), (-0.036f, 0.040f * open + 0.008f, 0.014f), (0.012f, 0.048f * open + 0.008f, 0.016f),
                (0.054f, 0.034f * open + 0.008f, 0.014f), (0.082f, 0.004f, 0))
            + Line(
                lashes, 0.022f,
                (-0.070f, -0.005f, 0), (-0.035f, 0.027f * open, lash), (0.012f, 0.035f * open, lash),
                (0.050f, 0.023f * open, lash),
                (outerX, outerY, 0))
            + Line(
                person.Skin.Dark(0.10f), 0.010f,
                (-0.058f, -0.020f, 0), (-0.02f, -0.036f, 0.008f), (0.03f, -0.034f, 0.008f), (0.066f, -0.014f, 0));
    }

    Solid Brow()
    {
        var raised = side > 0 == person.Turn > 0 ? 0 : person.Raise;
        var (y, tilt, half) = (0.592f + person.BrowHeight + raised, person.BrowTilt * 0.05f, 0.017f * person.BrowWidth);
        return head.Ridge(
            person.Hair.Dark(0.25f), 0.026f,
            (side * 0.050f, y + tilt * 0.9f, half * 0.9f),
            (side * 0.105f, y + 0.014f + tilt * 0.3f, half * 1.1f),
            (side * 0.175f, y + 0.020f - tilt * 0.4f, half * 0.9f),
            (side * 0.240f, y - 0.004f - tilt * 0.9f, 0));
    }

    Solid Line(Colour colour, float thickness, params (float X, float Y, float Half)[] places) => head.Ridge(
        colour,
        thickness,
        [.. places.Select(place =>
        {
            var (x, y) = At(place.X, place.Y);
            return (x, y, place.Half * size);
        })]);
}
