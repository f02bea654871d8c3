namespace Kelvarn.Definitions;

using System.Numerics;

/// <summary>The road on the picture of a campaign, from its first mission to its last.</summary>
public static class CampaignRoute
{
    /// <summary>Width of the picture by its height. Its sides may be cut off where there is less room.</summary>
    public const float Proportion = 0.8f;

    static readonly Vector2[] stops =
    [
        new(0.29f, 0.69f), new(0.50f, 0.665f), new(0.71f, 0.605f), new(0.54f, 0.54f), new(0.31f, 0.49f),
        new(0.38f, 0.385f), new(0.60f, 0.355f), new(0.72f, 0.285f), new(0.57f, 0.245f), new(0.50f, 0.155f),
    ];

    /// <summary>Where its missions lie, in shares of width and height from the upper left.</summary>
    public static IReadOnlyList<Vector2> Stops => stops;
}
