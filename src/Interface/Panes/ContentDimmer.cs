namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Covers the area of a pane while that loads.</summary>
public sealed class ContentDimmer : Holder
{
    public ContentDimmer()
    {
        Place = Place.Fill;
        AddChildren(new Image { Place = Place.Fill, Colour = Palette.Shade(30) }, new LoadingSpinner());
    }
}
