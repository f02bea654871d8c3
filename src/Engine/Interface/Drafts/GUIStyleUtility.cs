/*
 * Sets properties of a DraftStyle and returns the same object, so that calls can be chained.
 * Nothing is copied: whoever else holds the style draws with the change from then on. Later calls
 * overwrite earlier ones, so ResetBoxModel belongs before Padding, Margin or Border in a chain.
 */
namespace Miravoll.Utility.Gamehost;

using Kelvarn.Engine;

/// <summary>Changes a style and hands it on, so that changes can be written in a row.</summary>
public static class GUIStyleUtility
{
    public static DraftStyle Named(this DraftStyle style, string name)
    {
        style.Name = name;
        return style;
    }

    public static DraftStyle Size(this DraftStyle style, int width, int height, bool stretchWidth, bool stretchHeight)
    {
        (style.Size, style.StretchesAcross, style.StretchesDown) = (new(width, height), stretchWidth, stretchHeight);
        return style;
    }

    public static DraftStyle Padding(this DraftStyle style, int top, int right, int bottom, int left)
    {
        // Edges takes left, top, right, bottom, so Padding(1, 2, 3, 4) becomes new(4, 1, 2, 3).
        style.Padding = new(left, top, right, bottom);
        return style;
    }

    public static DraftStyle Margin(this DraftStyle style, int top, int right, int bottom, int left)
    {
        style.Margin = new(left, top, right, bottom);
        return style;
    }

    public static DraftStyle Border(this DraftStyle style, int top, int right, int bottom, int left)
    {
        style.Border = new(left, top, right, bottom);
        return style;
    }

    public static DraftStyle TextColor(this DraftStyle style, Colour color)
    {
        style.TextColour = color;
        return style;
    }

    public static DraftStyle ResetBoxModel(this DraftStyle style)
    {
        // Also takes away the padding of 4 that a new style starts with.
        style.Border = style.Margin = style.Padding = 0;
        return style;
    }

    public static DraftStyle ClipText(this DraftStyle style)
    {
        style.ClipsText = true;
        return style;
    }
}
