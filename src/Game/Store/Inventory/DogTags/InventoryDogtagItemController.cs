namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// A hero's dog tag in the colour of his faction, with how many the player has of those that the next tier takes. A tap leads to
/// the hero, who is called and promoted there.
/// </summary>
public sealed class InventoryDogtagItemController : Button
{
    public const float FullHeight = 250;

    readonly Image backgroundImage;
    readonly Photo dogtagIcon;
    readonly DogTagController dogTagItem;
    readonly Label name;
    readonly BlueprintBar progress;
    readonly Ribbon newBanner;

    public InventoryDogtagItemController()
    {
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            backgroundImage = new Image(Rays.Steel) { Inset = new(2, 2, 2, 70), Cut = new(10, 0), TakesPointer = false },
            dogtagIcon = new Photo { Place = Place.TopLeft, Position = new(10, -10), Size = new(26) },
            dogTagItem = new DogTagController { Inset = new(6, 8, 6, 74) },
            name = new Label { Place = Place.FillBottom, Position = new(0, 38), Size = new(-16, 28), Align = Anchor.Center },
            progress = new BlueprintBar { Place = Place.FillBottom, Position = new(0, 10), Size = new(-20, 24) },
            newBanner = new Ribbon { Place = Place.TopRight, Position = new(-3, -3), Size = new(64, 28), Text = Phrase.Key("INVENTORY_NEW") });
    }

    /// <param name="news">The tags that he has got since he last looked.</param>
    public void Load(string heroKey, IReadOnlySet<string> news)
    {
        var tables = DefinitionSystem.Instance.Tables;
        Name = heroKey;
        if (tables.Heroes.Find(heroKey) is not { } hero)
            return;
        Clicked = () => Destinations.Hero(hero);
        newBanner.Active = news.Contains(hero.BlueprintId);
        name.Phrase = Phrase.Key(hero.LocalizationKey);
        progress.Load(hero);
        if (tables.InventoryItems.Find(hero.BlueprintId) is { } tag)
            dogTagItem.Load(tag);
        if (tables.Factions.Find(hero.Faction) is not { } faction)
            return;
        var colour = Markup.ReadColour(faction.Color) ?? Palette.Steel;
        backgroundImage.Sprite = new Rays { Near = Colour.Mix(colour, Colour.White, 0.25f), Far = Colour.Mix(colour, Palette.Night, 0.7f) };
        dogtagIcon.Load(AssetLoadMethod.AsyncLoad, (id, show) => Faction.GetDogtagSprite(faction.DogtagIcon, id, show));
    }
}
