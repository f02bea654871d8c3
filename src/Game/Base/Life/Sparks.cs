/*
 * Builds a particle source that starts switched off and whose sparks are pulled downwards; Welding
 * holds one and flips IsEmitting to make it spark in bursts.
 */
namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>What flies where steel is ground or welded.</summary>
static class Sparks
{
    public static Particles Make() => new()
    {
        Most = 60,
        Rate = 90,
        IsEmitting = false,
        Spread = 26,
        Life = (0.2f, 0.55f),
        Speed = (3, 7),
        Size = (0.1f, 0.24f),
        Growth = 0.3f,
        Pull = new(0, -9, 0),
        Glows = true,
        Colours = [Colour.Hex("FFF3C8"), Colour.Hex("FFC24A"), Colour.Hex("E0601C00")],
    };
}
