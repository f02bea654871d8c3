namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The hour and the weather of a picture.</summary>
/// <param name="High">The sky overhead.</param>
/// <param name="Low">The sky over the horizon, into which what is far away fades.</param>
/// <param name="Sun">Where it stands, seen from the picture's middle; of what is behind it, one sees the dark side.</param>
sealed record Air(Colour High, Colour Low, Vector3 Sun, Vector3 SunColour, Vector3 SkyColour, Vector3 GroundColour)
{
    static readonly Vector3 day = new(0.55f, 0.8f, -0.35f), low = new(0.62f, 0.42f, -0.55f), blue = new(0.32f, 0.39f, 0.51f);

    public static readonly Air
        Noon = new(Colour.Hex("3E86C4"), Colour.Hex("DDEBDD"), day, new(1.55f, 1.40f, 1.12f), blue, new(0.23f, 0.19f, 0.15f)),
        Dawn = new(Colour.Hex("5B7FB8"), Colour.Hex("FFD9A6"), low, new(1.75f, 1.28f, 0.86f), new(0.34f, 0.36f, 0.46f), new(0.26f, 0.18f, 0.14f)),
        Dusk = new(Colour.Hex("3B2E5E"), Colour.Hex("F08A52"), low, new(1.62f, 0.92f, 0.52f), new(0.30f, 0.24f, 0.38f), new(0.22f, 0.13f, 0.12f)),
        Night = new(Colour.Hex("0B1230"), Colour.Hex("4A5FA8"), low, new(0.44f, 0.52f, 0.82f), new(0.13f, 0.17f, 0.34f), new(0.07f, 0.08f, 0.14f)),
        Snow = new(Colour.Hex("7FA3C2"), Colour.Hex("EEF4F8"), day, new(1.22f, 1.20f, 1.16f), new(0.42f, 0.50f, 0.62f), new(0.30f, 0.33f, 0.38f)),
        Storm = new(Colour.Hex("3C4A58"), Colour.Hex("B9BFB4"), day, new(1.05f, 0.98f, 0.82f), new(0.32f, 0.37f, 0.43f), new(0.17f, 0.16f, 0.14f));

    public bool HasStars { get; init; }

    public Surroundings Light => new()
    {
        SunDirection = Vector3.Normalize(Sun), SunColour = SunColour, SkyColour = SkyColour, GroundColour = GroundColour,
    };
}
