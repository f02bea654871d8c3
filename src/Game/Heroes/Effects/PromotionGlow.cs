namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A hero can be promoted: the edge of his card, or of the button for it, breathes, and flakes rise.</summary>
sealed class PromotionGlow : Holder
{
    const float BreathTime = 0.9f;

    readonly Image edge = new(Plates.Chosen) { Place = Place.Fill, TakesPointer = false };

    public PromotionGlow()
    {
        (Place, IsFree) = (Place.Fill, true);
        AddChildren(edge);
    }

    /// <summary>Flakes in a second.</summary>
    public required float Rising { get; init; }

    /// <summary>A shine sweeps across it from time to time.</summary>
    public bool Shines { get; init; }

    protected override void Started()
    {
        AddChildren(new Flakes
        {
            Place = Place.FillBottom, Size = new(-20, 10), Rate = Rising, Spread = 12, Speed = (40, 110), Pieces = (8, 16),
            Life = (0.8f, 1.6f), Most = 24, Colours = [Palette.Amber, Palette.Gleam],
        });
        if (Shines)
            AddChildren(new UIGlint { StartEffect = true });
        Tweens.Value(this, 0.35f, 1, BreathTime, light => edge.Colour = Colour.White.Fade(light)).Repeat(0, backAndForth: true);
    }
}
