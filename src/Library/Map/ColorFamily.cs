namespace XKCore;

using Kelvarn.Engine;

/// <summary>Between two kinds of ground lies a third, each known by its colour.</summary>
public readonly record struct ColorFamilyTransition(Colour FromColor, Colour ToColor, Colour TransitionColor);

/// <summary>Kinds of ground that blend into each other. How much shines through a colour makes no difference.</summary>
public sealed record ColorFamily(string FamilyName = "New Family")
{
    public IReadOnlyList<Colour> SibilingColors { get; init; } = [];

    public IReadOnlyList<ColorFamilyTransition> Transitions { get; init; } = [];

    /// <summary>Whether both belong to it.</summary>
    public bool CheckColors(Colour colorA, Colour colorB) =>
        SibilingColors.Contains(Opaque(colorA)) && SibilingColors.Contains(Opaque(colorB));

    /// <param name="transitionColor">What lies between them; the first one itself when there is nothing.</param>
    public bool CheckTransition(Colour colorA, Colour colorB, out Colour transitionColor)
    {
        foreach (var transition in Transitions)
        {
            if (transition.FromColor.CompareRGB(colorA) && transition.ToColor.CompareRGB(colorB))
            {
                transitionColor = transition.TransitionColor;
                return true;
            }
        }
        transitionColor = Opaque(colorA);
        return false;
    }

    public bool IsTransition(Colour color) => Transitions.Any(transition => transition.TransitionColor.CompareRGB(color));

    public bool IsTransitionFrom(Colour color, Colour transColor) => Transitions.Any(transition =>
        transition.TransitionColor.CompareRGB(transColor) && transition.FromColor.CompareRGB(color));

    static Colour Opaque(Colour color) => color with { A = 255 };
}
