/*
 * Plays once when started: a star waits, then shrinks into place, while a flash, a ripple and a
 * burst of flakes are delayed until it lands.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The star of a new rank: it falls into its place and stays.</summary>
sealed class FallingStar : Holder
{
    const float Wait = 0.5f;
    const float FallTime = 0.3f;

    public FallingStar() => (Place, IsFree) = (Place.Fill, true);

    protected override void Started()
    {
        // At least 24, so the star can be seen even in a tiny box.
        var size = MathF.Max(24, MathF.Min(Box.ActualSize.X, Box.ActualSize.Y));
        var star = new Sign("star", size) { Colour = Colour.Clear };
        AddChildren(
            Moments.Flash(size * 3.2f, Palette.Amber, Wait + FallTime),
            star,
            Moments.Ripple(size * 3.6f, Palette.Amber, Wait + FallTime),
            new Flakes
            {
                Size = new(size / 2), Burst = 16, Delay = Wait + FallTime, Speed = (size * 3, size * 9),
                Pieces = (size * 0.15f, size * 0.4f),
                Drag = 3, Life = (0.5f, 0.9f), Colours = [Palette.Amber, Palette.Gleam],
            });
        // Scale runs from 5 to 1, and opacity is full halfway: at a share of 0.25 they are 4 and
        // 0.5.
        var fall = Tweens.Run(
            star, FallTime, share =>
                (star.Scale, star.Colour) = (new(5 - 4 * share), Palette.Amber.Fade(MathF.Min(1, share * 2))));
        (fall.Delay, fall.Ease) = (Wait, Eases.In);
    }
}
