namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The set to which a hero's six parts belong. Once all are fitted, they can be melted into the next set.</summary>
public sealed class HeroCollectionRow : ReadingLine
{
    readonly Sign rarity;
    readonly Label name;
    readonly Label level;
    readonly ActionButton upgrade;

    public HeroCollectionRow()
    {
        (Height, Padding, Spacing) = (60, new Edges(14, 4, 4, 4), 10);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        AddChildren(
            rarity = new Sign("parts", 30),
            name = new Label(),
            level = new Label { IsQuiet = true, Grow = new(1, 0) },
            upgrade = new ActionButton(Tone.Green) { Name = "Upgrade parts", Height = 52, FontSize = 20 });
    }

    public Action? Clicked
    {
        init => upgrade.Clicked = value;
    }

    /// <param name="isPending">The service has been asked for the next set.</param>
    public void Load(HeroOverview hero, bool isPending)
    {
        rarity.Colour = ColourOf(hero);
        name.Phrase = hero.Collection is { } collection ? Phrase.Key(collection.Localizationkey) : "";
        level.Phrase = Phrase.Key("HEROES_LEVEL", hero.CollectionLevel);
        upgrade.IsInteractable = !isPending;
        upgrade.Label = Phrase.Key("HEROES_UPGRADE_PARTS");
    }

    /// <summary>There is something to press; otherwise the room is the hero's.</summary>
    public static bool IsReady(HeroOverview hero) => hero.NextCollection is not null && hero.Owned?.Collection.IsComplete == true;

    public static Colour ColourOf(HeroOverview hero) => hero.Collection?.CollectionRarity switch
    {
        HeroCollectionsDefinition.Rarity.Gold => Palette.Amber,
        HeroCollectionsDefinition.Rarity.Silver => Goods.Silver,
        _ => Colour.Hex("C98B5A"),
    };

    public static Phrase HindranceOf(HeroOverview hero) =>
        Phrase.Key(hero.NextCollection is null ? "HEROES_UPGRADE_PARTS_MAX_LEVEL_TEXT" : "HEROES_UPGRADE_PARTS_TEXT");
}
