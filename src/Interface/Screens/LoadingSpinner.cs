namespace Kelvarn.UI;

using System.Globalization;
using System.Numerics;
using Kelvarn.Engine;

/// <summary>Three rings that turn while something loads, in the middle of the part around them.</summary>
public sealed class LoadingSpinner : Holder
{
    const float TurnTime = 2;
    const float RingWidth = 0.9f;

    static readonly float[] sizes = [80, 120, 200, 256];

    readonly Image[] rings = [Ring(10.5f, 250, Palette.Amber), Ring(8, 200, Palette.Quiet), Ring(5.5f, 150, Palette.DarkAmber)];

    public LoadingSpinner() => AddChildren(rings);

    /// <summary>How large it always is; 0 fits it to the part around it.</summary>
    public float Diameter { get; init; }

    /// <summary>Takes the largest of its sizes that leaves some room around it.</summary>
    public void FitToParent()
    {
        if (Object.Parent?.Box is not { } parent)
            return;
        Take(new(Fit(parent.ActualSize.X), Fit(parent.ActualSize.Y)));
    }

    protected override void Activated()
    {
        if (Diameter > 0)
            Take(new(Diameter));
        else
            FitToParent();
    }

    protected override void Started() => Tweens.Run(this, TurnTime, Turn).Repeat(0).Ease = Eases.Linear;

    static float Fit(float room) => sizes.LastOrDefault(size => size < room, sizes[0]);

    void Take(Vector2 size)
    {
        Size = size;
        foreach (var ring in rings)
            ring.Size = new(Math.Min(Width, Height));
    }

    void Turn(float share)
    {
        Turn(rings[0], share);
        Turn(rings[1], -share);
        Turn(rings[2], share * 2);
    }

    static void Turn(Image ring, float turns) =>
        ring.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turns * MathF.Tau);

    /// <summary>A part of a ring, open where the rest of the turn is missing.</summary>
    static Image Ring(float radius, float degrees, Colour colour)
    {
        var (inner, end) = (radius - RingWidth, degrees * MathF.PI / 180);
        var isLong = degrees > 180 ? 1 : 0;
        var path = string.Create(
            CultureInfo.InvariantCulture,
            $"M{12 + radius},12 A{radius},{radius} 0 {isLong} 1 {12 + radius * MathF.Cos(end)},{12 + radius * MathF.Sin(end)} " +
            $"L{12 + inner * MathF.Cos(end)},{12 + inner * MathF.Sin(end)} A{inner},{inner} 0 {isLong} 0 {12 + inner},12 Z");
        return new Image(new Icon($"ring{degrees}", path)) { Colour = colour, TakesPointer = false };
    }
}
