/*
 * Fills its parent with a shade and a spinner, and ties the state system's activity indicator to
 * its own activation, doing nothing where that system doesn't exist.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Engine;

/// <summary>Covers the area of a pane while that loads.</summary>
public sealed class ContentDimmer : Holder
{
    public ContentDimmer()
    {
        Place = Place.Fill;
        AddChildren(new Image { Place = Place.Fill, Colour = Palette.Shade(30) }, new LoadingSpinner());
    }

    protected override void Activated() => StateSystem.Existing?.ShowActivityIndicator();

    protected override void Deactivated() => StateSystem.Existing?.HideActivityIndicator();
}
