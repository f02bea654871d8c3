namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a hero's great moments have in common: himself in the light, what is new, his numbers, and one button.</summary>
public abstract class HeroMomentPopup<T> : Popup<T>
{
    readonly HeroFigureBoard figures;

    /// <param name="news">Stands between the hero and his numbers.</param>
    protected HeroMomentPopup(Phrase title, Phrase button, IReadOnlyList<Component> news) => Children =
    [
        new Panel
        {
            Padding = new Edges(14, 14, 14, 16),
            Spacing = 12,
            Children =
            [
                Tableau = new HeroTableau(title),
                .. news,
                figures = new HeroFigureBoard(),
                new ActionButton { Name = "Continue", Height = 68, Label = button, Clicked = OnButtonClicked },
            ],
        },
    ];

    protected HeroTableau Tableau { get; }

    public abstract void OnButtonClicked();

    /// <summary>A word lands, then the numbers run.</summary>
    public override void OnShow() => figures.CountUp();

    public override void StartAnimateIn()
    {
        base.StartAnimateIn();
        Tableau.Land();
    }

    /// <param name="before">None for a hero who is new.</param>
    protected void Load(HeroDefinition hero, HeroStats? before, HeroStats now)
    {
        Tableau.Load(hero);
        figures.Load(before is null ? null : HeroFigures.Of(before), HeroFigures.Of(now));
    }

    /// <summary>Something that shines behind the hero.</summary>
    protected void Shine(string effect) => Tableau.Effects.Object.Add(new InterfaceEffect(effect));
}
