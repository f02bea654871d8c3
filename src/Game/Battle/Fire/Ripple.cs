namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A ring of light that runs outwards over the ground, once.</summary>
sealed class Ripple : Component, IUpdated
{
    const int Corners = 40;

    static readonly Vector3[] circle =
        [.. Enumerable.Range(0, Corners).Select(i => MathF.SinCos(i * MathF.Tau / Corners)).Select(at => new Vector3(at.Cos, 0, at.Sin))];

    readonly Polyline ring = new() { IsClosed = true };
    readonly Vector3[] points = new Vector3[Corners];
    float age;

    public Ripple() => Children = [ring];

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Metres from its middle, at first and at last.</summary>
    public (float First, float Last) Reach { get; init; } = (0.7f, 2.7f);

    public float Width { get; init; } = 0.5f;

    public float Life { get; init; } = 0.45f;

    /// <summary>Runs once more.</summary>
    public void Begin()
    {
        age = 0;
        ring.Active = true;
        Show(0);
    }

    public void Update()
    {
        if (!ring.Active)
            return;
        age += Stage.Current.Time.Delta;
        if (age < Life)
            Show(age / Life);
        else
            ring.Active = false;
    }

    protected override void Started() => Begin();

    void Show(float share)
    {
        var reach = Reach.First + (Reach.Last - Reach.First) * MathF.Sqrt(share);
        for (var i = 0; i < Corners; i++)
            points[i] = circle[i] * reach + new Vector3(0, 0.35f, 0);
        ring.Set(points);
        ring.Width = Width * (1 - share);
        ring.Start = ring.End = Colour.Fade(1 - share * share);
    }
}
