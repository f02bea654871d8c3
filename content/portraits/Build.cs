namespace Kelvarn.Content.Portraits;

/// <summary>The proportions of a face. All are 1 for the average, and 0 where they say how much of something there is.</summary>
sealed record Build
{
    public float Width { get; init; } = 1;

    public float Jaw { get; init; } = 1;

    public float Chin { get; init; } = 1;

    public float Cheeks { get; init; } = 1;

    /// <summary>From the chin to the crown.</summary>
    public float Length { get; init; } = 1;

    public float Brow { get; init; } = 1;

    public float NoseLength { get; init; } = 1;

    public float NoseWidth { get; init; } = 1;

    public float Hump { get; init; }

    public float Neck { get; init; } = 1;

    public float Shoulders { get; init; } = 1;
}
