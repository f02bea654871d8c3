namespace Kelvarn.Heroes;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Motes that drift through the light of a workshop, and what that light does in a lens.</summary>
sealed class DustyLight : Holder
{
    const int Motes = 12;

    static readonly Colour warm = Colour.Hex("FFE2B0");

    public DustyLight()
    {
        var (flare, dust) = (new Holder { Inset = 0 }, new Holder { Inset = 0 });
        (Flare, Dust) = (flare.Object.Add(new Group()), dust.Object.Add(new Group()));
        // The lamp, and its reflections on the way through the middle.
        foreach (var (place, size, strength) in new[] { (new Vector2(0.9f, 0.95f), 190, 0.8f), (new(0.62f, 0.62f), 34, 0.35f), (new(0.3f, 0.22f), 58, 0.25f) })
            flare.AddChildren(Spot(place, size, strength));
        for (var i = 0; i < Motes; i++)
        {
            // By the golden angle, so that they leave no holes.
            var mote = Spot(new(i * 0.618f % 1, (i + 0.5f) / Motes), 5 + i % 3 * 2, 0.5f);
            dust.AddChildren(mote);
            var drift = Tweens.Value(mote, -12f, 12, 5 + i % 4, way => mote.Position = new(way, way * 0.6f)).Repeat(0, backAndForth: true);
            drift.Ease = Eases.InOutSine;
        }
        AddChildren(flare, dust);
    }

    public Group Flare { get; }

    public Group Dust { get; }

    static Image Spot(Vector2 place, float size, float strength) => new(UI.Glow.White)
    {
        Place = new(place, place, new(0.5f)), Size = new(size), Colour = warm.Fade(strength), TakesPointer = false,
    };
}
