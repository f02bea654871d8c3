namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Closed, or laughing with teeth.</summary>
static class Mouth
{
    const float Y = 0.185f;

    static readonly Colour inside = Colour.Hex("3A1714"), teeth = Colour.Hex("F4EFE6");

    public static Solid Make(Head head, Person person)
    {
        var lip = person.Lipstick ?? Colour.Mix(person.Skin, Colour.Hex("8A3A30"), 0.42f);
        var full = 0.010f + 0.012f * person.Lips;
        // How high the corners are.
        var (left, right) = (0.030f * (person.Smile - person.Smirk), 0.030f * (person.Smile + person.Smirk));
        return person.Laughs
            ? Laugh(head, lip, full, 0.118f * person.MouthWidth, Y + left, Y + right)
            : Close(head, lip, full, 0.098f * person.MouthWidth, left, right);
    }

    static Solid Laugh(Head head, Colour lip, float full, float w, float left, float right) =>
        head.Patch(
            inside, 0.010f,
            (-w, left + 0.012f), (-w * 0.5f, Y + 0.020f), (0, Y + 0.014f), (w * 0.5f, Y + 0.020f), (w, right + 0.012f),
            (w * 0.62f, Y - 0.038f), (0, Y - 0.056f), (-w * 0.62f, Y - 0.038f))
        + head.Patch(
            teeth, 0.014f,
            (-w * 0.9f, left + 0.008f), (-w * 0.5f, Y + 0.018f), (0, Y + 0.012f), (w * 0.5f, Y + 0.018f),
            (w * 0.9f, right + 0.008f),
            (w * 0.66f, Y - 0.010f), (0, Y - 0.020f), (-w * 0.66f, Y - 0.010f))
        + head.Ridge(
            lip, 0.020f,
            (-w * 0.95f, left + 0.010f, 0), (-w * 0.5f, Y - 0.036f, full * 0.6f), (0, Y - 0.060f, full),
            (w * 0.5f, Y - 0.036f, full * 0.6f), (w * 0.95f, right + 0.010f, 0))
        + head.Ridge(
            lip, 0.018f,
            (-w * 1.05f, left + 0.018f, 0), (-w * 0.5f, Y + 0.028f, full * 0.6f), (0, Y + 0.022f, full * 0.6f),
            (w * 0.5f, Y + 0.028f, full * 0.6f), (w * 1.05f, right + 0.018f, 0));

    static Solid Close(Head head, Colour lip, float full, float w, float left, float right) =>
        head.Ridge(
            lip.Dark(0.12f), 0.020f,
            (-w, Y + left, 0), (-w * 0.45f, Y + 0.010f, full * 0.8f), (0, Y + 0.008f, full * 0.75f),
            (w * 0.45f, Y + 0.010f, full * 0.8f), (w, Y + right, 0))
        + head.Ridge(
            lip, 0.024f,
            (-w * 0.8f, Y + left * 0.6f - 0.010f, 0), (-w * 0.35f, Y - 0.020f, full),
            (w * 0.35f, Y - 0.020f, full), (w * 0.8f, Y + right * 0.6f - 0.010f, 0))
        + head.Ridge(
            inside, 0.023f,
            (-w * 1.04f, Y + left * 1.15f, 0), (-w * 0.5f, Y + left * 0.1f - 0.002f, 0.0045f), (0, Y - 0.004f, 0.0045f),
            (w * 0.5f, Y + right * 0.1f - 0.002f, 0.0045f), (w * 1.04f, Y + right * 1.15f, 0));
}
