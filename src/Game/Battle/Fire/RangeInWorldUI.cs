namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A flat ring on the ground that shows how far something reaches.</summary>
public sealed class RangeInWorldUI : Component
{
    const int SegmentCount = 50;

    static readonly Vector3[] circle =
        [.. Enumerable.Range(0, SegmentCount).Select(i => MathF.SinCos(i * MathF.Tau / SegmentCount)).Select(at => new Vector3(at.Cos, 0, at.Sin))];

    readonly Polyline ring = new() { IsClosed = true, Active = false };
    readonly Vector3[] points = new Vector3[SegmentCount];
    float radius = -1;

    public RangeInWorldUI() => Children = [ring];

    /// <summary>In metres.</summary>
    public float Thickness
    {
        set => ring.Width = value;
    }

    /// <param name="range">Metres from its middle.</param>
    public void ShowRange(bool show, float range, float alpha, Colour color)
    {
        ring.Active = show;
        ring.Start = ring.End = color.Fade(alpha);
        if (range == radius)
            return;
        radius = range;
        // Bumps in the ground don't hide it.
        for (var i = 0; i < SegmentCount; i++)
            points[i] = circle[i] * range + new Vector3(0, 0.35f, 0);
        ring.Set(points);
    }
}
