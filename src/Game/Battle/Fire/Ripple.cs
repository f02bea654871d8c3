namespace Kelvarn.Battle;

using Kelvarn.Engine;

/// <summary>A ring of light that runs outwards over the ground, once.</summary>
sealed class Ripple : Component, IUpdated
{
    readonly RangeInWorldUI ring = new();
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
        Show(0);
    }

    public void Update()
    {
        if (age >= Life)
            return;
        age += Stage.Current.Time.Delta;
        Show(MathF.Min(1, age / Life));
    }

    protected override void Started() => Begin();

    void Show(float share)
    {
        ring.Thickness = Width * (1 - share);
        ring.ShowRange(share < 1, Reach.First + (Reach.Last - Reach.First) * MathF.Sqrt(share), 1 - share * share, Colour);
    }
}
