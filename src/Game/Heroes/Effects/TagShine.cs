/*
 * Flashes at once when started, lets a ripple and falling sparks follow 0.1 seconds later, all
 * sized by the shorter side of the box, and then destroys itself.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A dog tag flashes in the light, and a few sparks fall from it.</summary>
sealed class TagShine : Holder
{
    public TagShine() => (Place, IsFree) = (Place.Fill, true);

    protected override void Started()
    {
        var size = MathF.Min(Box.ActualSize.X, Box.ActualSize.Y);
        AddChildren(
            Moments.Flash(size * 1.6f, Colour.Hex("FFE9C0")),
            Moments.Ripple(size * 1.5f, Palette.Amber, 0.1f),
            new Flakes
            {
                Size = new(size * 0.5f), Burst = 14, Delay = 0.1f, Speed = (size, size * 3), Pieces = (6, 14), Life = (0.4f, 0.9f), Drag = 2.5f,
                Pull = new(0, -300), Colours = [Palette.Gleam, Palette.Amber, Palette.Text],
            });
        // The last sparks end at 0.1 + 0.9 = 1 second, just before this.
        Tweens.After(this, 1.1f, Object.Destroy);
    }
}
