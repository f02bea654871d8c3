namespace Kelvarn.Definitions;

using System.Numerics;

/// <summary>The road on the picture of a campaign, from its first mission to its last.</summary>
public static class CampaignRoute
{
    /// <summary>Width of the picture by its height. Its sides may be cut off where there is less room.</summary>
    public const float Proportion = 0.8f;

    static readonly Vector2[] stops =
    [
        new(0.344f, 0.682f), new(0.541f, 0.659f), new(0.674f, 0.599f), new(0.538f, 0.535f), new(0.357f, 0.495f),
        new(0.415f, 0.374f), new(0.591f, 0.344f), new(0.690f, 0.286f), new(0.559f, 0.239f), new(0.500f, 0.163f),
    ];

    /// <summary>Where its missions lie, in shares of width and height from the upper left.</summary>
    public static IReadOnlyList<Vector2> Stops => stops;
}
