namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A shine that sweeps across the part that it covers, to catch the player's eye.</summary>
public sealed class UIGlint : Holder
{
    const float SweepTime = 1;
    const float ShineWidth = 34;

    static readonly Plate shine = new() { Top = Colour.White.Fade(0.5f), Bottom = Colour.White.Fade(0.3f) };

    readonly Image light;
    Tween? glint;

    public UIGlint()
    {
        Place = Place.Fill;
        Object.Add(new Mask());
        AddChildren(light = new Image(shine) { Name = "Shine", Place = Place.Left, Active = false, TakesPointer = false });
        light.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -0.35f);
    }

    /// <summary>It begins by itself when it is first shown.</summary>
    public bool StartEffect { get; init; }

    /// <summary>Seconds before the first sweep.</summary>
    public float StartDelay { get; init; }

    /// <summary>Seconds from one sweep to the next.</summary>
    public float DelayBetweenLoops { get; init; } = 3;

    /// <summary>0 is without end.</summary>
    public int RepeatCount { get; init; }

    public bool IsGlinting => glint is { IsRunning: true };

    public void StartGlint()
    {
        if (IsGlinting)
            return;
        glint = Tweens.Run(this, DelayBetweenLoops, share => Sweep(share * DelayBetweenLoops / SweepTime)).Repeat(RepeatCount);
        (glint.Ease, glint.Delay, glint.Completed) = (Eases.Linear, StartDelay + DelayBetweenLoops, StopGlint);
    }

    public void StopGlint()
    {
        glint?.Cancel();
        light.Active = false;
    }

    protected override void Started()
    {
        if (StartEffect)
            StartGlint();
    }

    void Sweep(float share)
    {
        light.Active = share is > 0 and < 1;
        if (!light.Active)
            return;
        var size = Box.ActualSize;
        light.Size = new(ShineWidth, size.Y * 1.6f);
        light.Position = new(float.Lerp(-2 * ShineWidth, size.X + ShineWidth, share), 0);
    }
}
