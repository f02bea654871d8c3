namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>How far somebody is on the way to his next level: what he had in the dark, what a battle has brought in the light.</summary>
public sealed class ExperienceBar : Element
{
    const float Delay = 4;
    const float GrowTime = 0.5f;

    static readonly Plate dark = new() { Top = Palette.DarkBlue, Bottom = Colour.Hex("1F4F94") };

    readonly Image current = MakePart(Plates.Own);
    readonly Image previous = MakePart(dark);

    public ExperienceBar()
    {
        Height = 16;
        Object.Add(new Image { Colour = Palette.Edge, TakesPointer = false });
        AddChildren(current, previous);
    }

    /// <summary>What he has now, as a share of his level.</summary>
    public float Share => current.Amount;

    /// <param name="kind">Whose levels they are, as the table calls them.</param>
    /// <param name="level">The one that he was on the way to complete.</param>
    /// <param name="before">All the experience that he had.</param>
    /// <param name="now">All that he has.</param>
    public void Load(string kind, int level, int before, int now)
    {
        var levels = DefinitionSystem.Instance.Tables.ExperienceLevels;
        var (had, span) = levels.GetProgress(level, before, kind);
        (current.Amount, previous.Amount) = span < 1 ? (0, 0) : (levels.GetProgress(level, now, kind).Gained / (float)span, had / (float)span);
    }

    /// <summary>What was new becomes his own.</summary>
    public void Animate() =>
        Tweens.Value(previous, previous.Amount, current.Amount, GrowTime, share => previous.Amount = share).Delay = Delay;

    static Image MakePart(Plate plate) => new(plate) { Inset = 2, Fill = Fill.FromLeft, TakesPointer = false };
}
