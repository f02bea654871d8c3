namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Darkens the part of a campaign's road that the player can't travel yet. It is as large as the picture of the land.</summary>
/// <param name="from">The stop where that begins.</param>
sealed class RoadShade(int from) : DrawnSprite, IEquatable<RoadShade>
{
    const int Steps = 12;

    /// <summary>How high a circle on the ground is seen, for its width.</summary>
    const float Slant = 0.82f;

    /// <summary>Where the road goes out of sight, behind whom it leads to.</summary>
    static readonly Vector2[] end = [new(0.5f, 0.131f), new(0.5f, 0.092f)];

    readonly int from = from;

    public bool Equals(RoadShade? other) => other?.from == from;

    public override bool Equals(object? other) => Equals(other as RoadShade);

    public override int GetHashCode() => from;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        Vector2[] bends = [.. CampaignRoute.Stops, .. end];
        List<Vector2> road = [];
        for (var i = from; i + 2 < bends.Length; i++)
        {
            for (var step = 0; step < Steps; step++)
                road.Add(Bends.Between(bends[Math.Max(i - 1, 0)], bends[i], bends[i + 1], bends[i + 2], step / (float)Steps) * size);
        }
        var right = new List<Vector2>();
        using var builder = new SKPathBuilder();
        for (var i = 0; i < road.Count; i++)
        {
            var along = road[Math.Min(i + 1, road.Count - 1)] - road[Math.Max(i - 1, 0)];
            var across = Vector2.Normalize(new(along.Y / Slant, -along.X)) * new Vector2(1, Slant);
            // Farther away it is narrower.
            var side = across * (0.0139f * size.Y + 0.0103f * road[i].Y);
            right.Add(road[i] - side);
            var left = road[i] + side;
            if (i == 0)
                builder.MoveTo(left.X, left.Y);
            else
                builder.LineTo(left.X, left.Y);
        }
        for (var i = right.Count - 1; i >= 0; i--)
            builder.LineTo(right[i].X, right[i].Y);
        builder.Close();
        using var path = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x8C3A2A18) };
        canvas.DrawPath(path, paint);
    }
}
