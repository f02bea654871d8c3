namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Below a hero's parts: which set they are, and what is missing for the next one.</summary>
public sealed class HeroSetNote : VerticalLayout
{
    readonly Sign rarity;
    readonly Label level;
    readonly Label hindrance;

    public HeroSetNote()
    {
        (Name, Size, Padding) = ("Set of parts", new(136, 56), new Edges(8, 4, 8, 4));
        Object.Add(new Image(Plates.Chip) { TakesPointer = false });
        AddChildren(
            new ReadingLine
            {
                Height = 26,
                Spacing = 6,
                Children = [rarity = new Sign("parts", 22), level = new Label("", TextKind.Caption) { Grow = new(1, 0), Height = 26 }],
            },
            hindrance = new Label("", TextKind.Caption) { Height = 22, IsQuiet = true });
    }

    public void Load(HeroOverview hero)
    {
        rarity.Colour = HeroCollectionRow.ColourOf(hero);
        level.Phrase = Phrase.Key("HEROES_LEVEL", hero.CollectionLevel);
        hindrance.Phrase = HeroCollectionRow.HindranceOf(hero);
    }
}
