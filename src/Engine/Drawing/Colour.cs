namespace Kelvarn.Engine;

using System.Globalization;
using System.Numerics;

/// <summary>Red, green, blue and opacity, a byte each, as screens and files have them.</summary>
public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>From "8E7A58" or "8E7A58C0".</summary>
    public static Colour Hex(ReadOnlySpan<char> digits)
    {
        var value = uint.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        return new Colour((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>The four bytes as they lie in a vertex: red lowest.</summary>
    public uint Packed => (uint)(R | G << 8 | B << 16 | A << 24);

    /// <summary>
    /// Amounts of light, as models keep colours and as they must be added up; the bytes are what the eye makes of them.
    /// </summary>
    public Vector4 ToLight()
    {
        return new Vector4(Step(R), Step(G), Step(B), A / 255f);

        static float Step(byte seen)
        {
            var value = seen / 255f;
            return value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
        }
    }

    public static Colour FromLight(Vector4 light)
    {
        return new Colour(Step(light.X), Step(light.Y), Step(light.Z), (byte)MathF.Round(Math.Clamp(light.W, 0, 1) * 255));

        static byte Step(float value)
        {
            value = Math.Clamp(value, 0, 1);
            var seen = value <= 0.0031308f ? value * 12.92f : 1.055f * MathF.Pow(value, 1 / 2.4f) - 0.055f;
            return (byte)MathF.Round(seen * 255);
        }
    }

    public Colour Fade(float opacity) => this with { A = (byte)Math.Clamp(MathF.Round(A * opacity), 0, 255) };

    /// <summary>Seen through a glass of another colour.</summary>
    public Colour Tinted(Colour by) => by == White ? this : new(
        (byte)(R * by.R / 255), (byte)(G * by.G / 255), (byte)(B * by.B / 255), (byte)(A * by.A / 255));

    public static Colour Mix(Colour from, Colour to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new Colour(Step(from.R, to.R), Step(from.G, to.G), Step(from.B, to.B), Step(from.A, to.A));
        byte Step(byte a, byte b) => (byte)MathF.Round(a + (b - a) * share);
    }
}
