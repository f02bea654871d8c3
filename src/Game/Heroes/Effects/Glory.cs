/*
 * Builds its light when it starts, from the colours set at creation. Beams and a halo dawn inside
 * a window that may clip them, and the beams keep turning. The flakes and the ripple are added
 * beside the window, so its mask doesn't cut them. Burst and Rising are independent, and each is
 * left out when null.
 */
namespace Kelvarn.Heroes;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Light that breaks out behind a hero, with flakes that burst from him, or rise as long as he is seen.</summary>
sealed class Glory : Holder
{
    const float DawnTime = 0.45f;

    /// <summary>Seconds for a whole turn of the beams.</summary>
    const float TurnTime = 40;

    public Glory() => (Place, IsFree) = (Place.Fill, true);

    public required Colour Light { get; init; }

    public IReadOnlyList<Colour>? Burst { get; init; }

    public IReadOnlyList<Colour>? Rising { get; init; }

    /// <summary>Ends at the edge of its place.</summary>
    public bool IsCut { get; init; } = true;

    protected override void Started()
    {
        // A quarter more than the longer side, so the beams reach past the edges: a box of 400 by
        // 800 gives 1000.
        var across = MathF.Max(Box.ActualSize.X, Box.ActualSize.Y) * 1.25f;
        var beams = new Image(UI.Light.Beams) { Size = new(across), Colour = Colour.Clear, TakesPointer = false };
        var halo = new Image(UI.Light.Halo) { Size = new(across * 0.7f), Colour = Colour.Clear, TakesPointer = false };
        var window = new Holder { Place = Place.Fill, Children = [beams, halo] };
        if (IsCut)
            window.Object.Add(new Mask());
        AddChildren(window);
        Tweens.Run(this, DawnTime, share =>
        {
            (beams.Colour, halo.Colour) = (Light.Fade(share * 0.55f), Light.Fade(share * 0.6f));
            beams.Scale = new(0.5f + share / 2);
        });
        // Touches only the rotation, so it can run beside the dawn, which sets scale and colour.
        // Linear, so that one turn passes into the next without a change of speed.
        Tweens.Run(beams, TurnTime, share =>
            beams.Object.LocalRotation = Quaternion.CreateFromAxisAngle(
                Vector3.UnitZ, share * MathF.Tau)).Repeat(0).Ease = Eases.Linear;
        if (Burst is not null)
        {
            AddChildren(Moments.Ripple(across * 0.6f, Light));
            AddChildren(new Flakes
            {
                Size = new(60), Burst = 60, Colours = Burst, Speed = (across * 0.5f, across * 1.5f), Pieces = (12, 34),
                Life = (0.9f, 1.7f),
                Drag = 2.2f, Pull = new(0, -260),
            });
        }
        if (Rising is not null)
        {
            AddChildren(new Flakes
            {
                Place = Place.FillBottom, Size = new(0, 30), Rate = 14, Colours = Rising, Spread = 14, Speed = (60, 150),
                Pieces = (8, 20),
                Life = (1.6f, 3), Most = 40,
            });
        }
    }
}
