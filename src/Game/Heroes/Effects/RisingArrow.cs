/*
 * Centres an arrow sign in its place and, once started, moves it between 0 and 6 units of height,
 * back and forth.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Something can be raised: an arrow that nods upwards.</summary>
sealed class RisingArrow : Holder
{
    const float Way = 6, NodTime = 0.6f;

    readonly Sign arrow = new("upgrade", 34) { Place = Place.Center, Colour = Palette.Green };

    public RisingArrow()
    {
        Place = Place.Fill;
        AddChildren(arrow);
    }

    protected override void Started() =>
        Tweens.Value(this, 0, Way, NodTime, height => arrow.Position = new(0, height)).Repeat(0, backAndForth: true);
}
