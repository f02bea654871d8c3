namespace Kelvarn.Engine;

/// <summary>How a surface answers the light.</summary>
public enum Shading
{
    /// <summary>Sun with shadow, sky and ground light, fog.</summary>
    Lit,

    /// <summary>Its own colour whatever the light, in fog.</summary>
    Unlit,

    /// <summary>Its own colour added to what lies behind: fire, lamps, tracers.</summary>
    Glow,

    /// <summary>Moving water: small waves that catch the sun. Its texture is what it mirrors.</summary>
    Water,
}

/// <summary>A surface. Objects with the same mesh and material are drawn as one.</summary>
public sealed class Material(Shading shading = Shading.Lit)
{
    public static readonly Material Standard = new();

    public Shading Shading { get; } = shading;

    public Texture? Texture { get; init; }

    /// <summary>Blended over what lies behind, drawn after everything solid, far ones first.</summary>
    public bool Transparent { get; init; }

    public bool CastsShadow { get; init; } = true;

    public bool TwoSided { get; init; }
}
