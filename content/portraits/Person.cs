namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Everything by which one knows a person again.</summary>
sealed record Person
{
    public Build Build { get; init; } = new();

    public Colour Skin { get; init; } = Colour.Hex("D9A06F");

    public Colour Hair { get; init; } = Colour.Hex("3A2A20");

    public Colour Eyes { get; init; } = Colour.Hex("4A3526");

    /// <summary>How far they are open, and how large they are.</summary>
    public float Open { get; init; } = 1;

    public float EyeSize { get; init; } = 1;

    /// <summary>Above 0 the outer corners stand higher.</summary>
    public float Slant { get; init; }

    public float BrowHeight { get; init; }

    /// <summary>Above 0 friendly, below 0 grim: the inner ends go down.</summary>
    public float BrowTilt { get; init; }

    public float BrowWidth { get; init; } = 1;

    /// <summary>How much higher one brow is than the other.</summary>
    public float Raise { get; init; }

    /// <summary>Above 0 the corners go up.</summary>
    public float Smile { get; init; } = 0.3f;

    /// <summary>One corner goes up more.</summary>
    public float Smirk { get; init; }

    public float Lips { get; init; } = 0.6f;

    public float MouthWidth { get; init; } = 1;

    public bool Laughs { get; init; }

    public Colour? Lipstick { get; init; }

    /// <summary>0 is young; 1 has a whole life in its face.</summary>
    public float Age { get; init; }

    /// <summary>Degrees to the right of the picture, of the head and of the shoulders.</summary>
    public float Turn { get; init; } = 18;

    public float Nod { get; init; }

    public float Tilt { get; init; }

    public float Body { get; init; } = -8;

    /// <summary>Not under hair or a hood.</summary>
    public bool ShowsEars { get; init; } = true;

    /// <summary>What grows on the head or is worn on it.</summary>
    public Func<Head, Person, Solid> Wears { get; init; } = (_, _) => Solid.Nothing;

    /// <summary>What hangs on the shoulders; it does not turn with the head.</summary>
    public Func<Person, Solid> Dress { get; init; } = person => Clothes.Jacket(Palette.Olive);
}
