namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The level that a hero shall reach. The player can move as far as his boosts last; behind that the bar goes on to the
/// level that the hero may reach at all.</summary>
public sealed class HeroLevelChooser : VerticalLayout
{
    /// <summary>Narrower, and no finger would meet the handle.</summary>
    const float LeastWidth = 90;

    readonly Label levelText;
    readonly Label currentLevelText;
    readonly Label maxLevelText;
    readonly Way way;
    readonly Bar reachable;
    readonly AmountSlider slider;
    readonly SquareStep fewer;
    readonly SquareStep more;
    float share;

    public HeroLevelChooser()
    {
        Spacing = 4;
        AddChildren(
            // The way up goes to the right in every language.
            new HorizontalLayout
            {
                Height = 58,
                Children =
                [
                    levelText = new Label { IsQuiet = true, Width = 150, IgnoreLocalizationAligment = true },
                    currentLevelText = new Label("", TextKind.Title)
                    {
                        Grow = new(1, 0),
                        FontSize = 48,
                        Align = Anchor.Center,
                        Colour = Palette.Amber,
                    },
                    maxLevelText = new Label
                    {
                        IsQuiet = true,
                        Width = 150,
                        Align = Anchor.Right,
                        IgnoreLocalizationAligment = true,
                    },
                ],
            },
            new HorizontalLayout
            {
                Height = 56,
                Spacing = 12,
                Align = Anchor.Left,
                Children =
                [
                    fewer = new SquareStep("minus") { Name = "Lower", Clicked = () => Choose(MainIndex - 1) },
                    way = new Way
                    {
                        Resized = Stretch,
                        Grow = new(1, 0),
                        Height = 56,
                        Children =
                        [
                            reachable = new Bar { Place = Place.FillMiddle, Height = 14 },
                            slider = new AmountSlider
                            {
                                Name = "Level",
                                IsWhole = true,
                                Place = Place.Left,
                                Moved = index => Choose((int)index),
                            },
                        ],
                    },
                    more = new SquareStep("plus") { Name = "Higher", Clicked = () => Choose(MainIndex + 1) },
                ],
            });
    }

    /// <summary>Told the place of the level among the planned ones.</summary>
    public Action<int>? Chosen { get; init; }

    /// <summary>The place of the chosen level among the planned ones.</summary>
    public int MainIndex { get; private set; }

    /// <summary>The level that the hero reaches with what is chosen.</summary>
    public int Level
    {
        set => currentLevelText.Value = $"{value}";
    }

    /// <param name="planned">How many levels the player can choose, with that of now.</param>
    public void Load(int level, int maxPossibleLevel, int maxLevel, int planned)
    {
        levelText.Phrase = Phrase.Key("HEROES_TRAIN_HERO_LEVEL_TEXT", level);
        maxLevelText.Phrase = Phrase.Key("HEROES_TRAIN_HERO_LEVEL_TEXT", maxLevel);
        share = maxLevel > level ? (float)(maxPossibleLevel - level) / (maxLevel - level) : 0;
        reachable.Amount = share;
        slider.Max = Math.Max(planned - 1, 1);
        slider.Active = planned > 1;
        Stretch();
        Show(0);
    }

    /// <summary>Follows what was chosen otherwise.</summary>
    public void Show(int index)
    {
        MainIndex = index;
        slider.Show(index);
        (fewer.IsInteractable, more.IsInteractable) = (index > 0, slider.Active && index < slider.Max);
    }

    void Stretch() => slider.Width = Math.Max(way.Box.ActualSize.X * share, LeastWidth);

    void Choose(int index)
    {
        if (index < 0 || !slider.Active || index > slider.Max)
            return;
        Show(index);
        Chosen?.Invoke(index);
    }

    /// <summary>Has its width only once what stands beside it has its own.</summary>
    sealed class Way : Holder
    {
        public required Action Resized { get; init; }

        protected override void SizeChanged() => Resized();
    }
}
