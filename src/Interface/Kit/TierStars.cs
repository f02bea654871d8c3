namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>How far somebody has risen: as many stars are lit as his tier counts.</summary>
public sealed class TierStars : ReadingLine
{
    public const int OfHeroes = 7;
    public const int OfTroops = 5;

    static readonly Colour locked = Palette.Text.Fade(0.22f);

    readonly Sign[] stars;

    public TierStars(int count, float size = 15)
    {
        stars = [.. Enumerable.Range(0, count).Select(_ => new Sign("star", size) { Colour = locked })];
        AddChildren(stars);
    }

    /// <summary>One above the number of stars lights all of them.</summary>
    public int Tier
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < stars.Length; i++)
                stars[i].Colour = i < value ? Palette.Amber : locked;
        }
    }
}
