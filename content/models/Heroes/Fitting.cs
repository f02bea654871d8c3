namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;

/// <summary>Makes a machine of the line somebody's own: another coat, and things fixed to hull, turret or gun.</summary>
static class Fitting
{
    /// <summary>The opacity that tells paint from wood and skin: it takes on its side's colour, however warm it is.</summary>
    const byte Paintwork = 200;

    /// <summary>Everything that was olive or sand gets the coat, lighter and darker as it was. Steel, glass and wood stay.</summary>
    public static Sketch Painted(this Sketch sketch, Colour coat)
    {
        Paint(sketch.Body);
        return sketch;

        void Paint(Part part)
        {
            part.Replace(part.Solid.Paint((_, own) => IsCoat(own) ? Colour.Mix(Tone(coat, own), own, 0.12f) with { A = Paintwork } : own));
            foreach (var child in part.Children)
                Paint(child);
        }
    }

    public static Sketch With(this Sketch sketch, params ReadOnlySpan<Solid> things)
    {
        sketch.Body.Add(things);
        return sketch;
    }

    /// <summary>On the first part of this name: "Turret", "Gun".</summary>
    public static Sketch On(this Sketch sketch, string part, params ReadOnlySpan<Solid> things)
    {
        Find(sketch.Body, part)!.Add(things);
        return sketch;
    }

    static Part? Find(Part part, string name) =>
        part.Name == name ? part : part.Children.Select(child => Find(child, name)).FirstOrDefault(found => found is not null);

    static bool IsCoat(Colour colour) =>
        colour.A > 0 && Brightness(colour) > 0.27f && colour.G > colour.B * 1.12f && colour.R < colour.G * 1.32f
            && colour.R < 200;

    static Colour Tone(Colour coat, Colour own)
    {
        var lighter = Brightness(own) / Brightness(Olive);
        return lighter > 1 ? coat.Light(MathF.Min(0.5f, (lighter - 1) * 0.6f)) : coat.Dark(MathF.Min(0.6f, 1 - lighter));
    }

    static float Brightness(Colour colour) => (0.3f * colour.R + 0.59f * colour.G + 0.11f * colour.B) / 255;
}
