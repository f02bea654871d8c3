namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Convoys;
using Kelvarn.Engine;

/// <summary>A thin line from where somebody came to where he is busy, on the ground or in an arch over it.</summary>
public sealed class MobilizationLine : Component
{
    /// <summary>Metres over the ground at the ends and at the top of an arch.</summary>
    const float Above = 2.5f, Top = 10;

    readonly Polyline line = new() { Width = 0.625f, Active = false };
    (Vector3 From, Vector3 To) drawn;

    public MobilizationLine() => AddChildren(line);

    public required bool ArchLine { get; init; }

    public Colour Colour
    {
        init => (line.Start, line.End) = (value, value);
    }

    /// <param name="middle">The ground at the middle of the player's view.</param>
    /// <param name="reach">How far he sees from there.</param>
    public void Show(Vector3 from, Vector3 to, Vector3 middle, float reach)
    {
        var seen = RouteClip.Clip(from, to, middle, reach);
        line.Active = seen is not null;
        if (seen is not var (start, end) || drawn == (start, end))
            return;
        drawn = (start, end);
        var way = (end - start) with { Y = 0 };
        var (length, ground) = (way.Length(), LOD2Map.Instance.HeightAt(start));
        line.Set([.. Enumerable.Range(0, (int)length + 1).Select(metre => start + (way / length * metre) with
        {
            Y = ArchLine ? ConvoyUtility.ArcValue(ground + Above, ground + Top, length, metre) : ground + Above,
        })]);
    }

    public void Hide() => line.Active = false;
}
