/*
 * Draws a ring of 28 points that widens while its line thins and fades; the constructor shows the
 * first state, and Update adds the frame time and redraws until Life has passed, when the line is
 * switched off.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A ring that runs outwards from the player's finger.</summary>
sealed class TapMark : Component, IUpdated
{
    const float Life = 0.45f;
    const int Corners = 28;

    static readonly Vector3[] circle =
        [.. Enumerable.Range(0, Corners).Select(i => MathF.SinCos(i * MathF.Tau / Corners)).Select(at => new Vector3(at.Cos, 0, at.Sin))];

    readonly Polyline ring = new() { IsClosed = true };
    readonly Colour colour;
    readonly Vector3[] points = new Vector3[Corners];
    float age;

    public TapMark(Colour colour)
    {
        this.colour = colour;
        Children = [ring];
        Show(0);
    }

    public void Update()
    {
        age += Stage.Current.Time.Delta;
        if (age < Life)
            Show(age / Life);
        else
            ring.Active = false;
    }

    void Show(float share)
    {
        // The square root makes the ring quick at first and slower later: 0.7 at the start, 1.7
        // after a quarter of its life, 2.7 at the end.
        var reach = 0.7f + 2 * MathF.Sqrt(share);
        for (var i = 0; i < Corners; i++)
            points[i] = circle[i] * reach + new Vector3(0, 0.35f, 0);
        ring.Set(points);
        ring.Width = 0.5f * (1 - share);
        ring.Start = ring.End = colour.Fade(1 - share * share);
    }
}
