namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>How a part of a <see cref="Draft"/> looks. Styles are changed in place and shared.</summary>
public sealed class DraftStyle
{
    public string Name { get; set; } = "";

    /// <summary>0 on an axis is as large as the content.</summary>
    public Vector2 Size { get; set; }

    public bool StretchesAcross { get; set; }

    public bool StretchesDown { get; set; }

    /// <summary>Padding, border and margin keep a group's parts away from its edges, all three together.</summary>
    public Edges Padding { get; set; } = 4;

    public Edges Border { get; set; }

    public Edges Margin { get; set; }

    internal Edges Inset => new(
        Padding.Left + Border.Left + Margin.Left,
        Padding.Top + Border.Top + Margin.Top,
        Padding.Right + Border.Right + Margin.Right,
        Padding.Bottom + Border.Bottom + Margin.Bottom);

    public Colour TextColour { get; set; } = Colour.White;

    /// <summary>Leaves out what does not fit.</summary>
    public bool ClipsText { get; set; }
}

/// <summary>What a part shows: words, a picture or both.</summary>
public readonly record struct DraftContent(string? Text, Sprite? Picture = null)
{
    public static implicit operator DraftContent(string text) => new(text);

    public static implicit operator DraftContent(Sprite picture) => new(null, picture);
}

/// <summary>Overrides the size of one part.</summary>
/// <param name="Axis">0 is across, 1 is down.</param>
/// <param name="Size">None takes all the room there is.</param>
public readonly record struct DraftOption(int Axis, float? Size)
{
    public static DraftOption Width(float width) => new(0, width);

    public static DraftOption Height(float height) => new(1, height);

    public static DraftOption ExpandWidth => new(0, null);

    public static DraftOption ExpandHeight => new(1, null);
}
