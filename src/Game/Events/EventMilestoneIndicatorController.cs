namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The sign of a milestone: gold when it is reached, rimmed with gold when it comes next, grey before and red when it was missed.</summary>
public sealed class EventMilestoneIndicatorController : Element
{
    static readonly Colour bronze = Colour.Hex("3A2606");

    readonly Sign rim;
    readonly Sign ground;
    readonly Photo rankImage;

    public EventMilestoneIndicatorController(float size)
    {
        Size = new(size);
        // The icon leaves a margin around itself.
        var whole = size * 1.12f;
        AddChildren(
            new Sign("hexagon", whole) { Place = Place.Center, Colour = Palette.Edge },
            rim = new Sign("hexagon", whole * 0.91f) { Place = Place.Center },
            ground = new Sign("hexagon", whole * 0.76f) { Place = Place.Center },
            rankImage = new Photo { Place = Place.Center, Size = new(size * 0.56f) });
    }

    /// <param name="rank">The number of the milestone.</param>
    /// <param name="expired">The event is over.</param>
    public void Load(int rank, bool achieved, bool isNext = false, bool expired = false)
    {
        rim.Colour = achieved ? Colour.Hex("FFE08A") : expired ? Palette.DarkRed : isNext ? Palette.Amber : Palette.Grey;
        ground.Colour = achieved ? Colour.Hex("DD9A26") : Palette.DarkSteel;
        rankImage.Colour = achieved ? bronze : expired ? Palette.Red : isNext ? Palette.Amber : Colour.Hex("9FB0B9");
        rankImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => EventAsset.GetEventMilestoneIconSprite(rank, id, show));
    }
}
