namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A part of heroes: the player fits it, makes one of others, or looks where it can be found.</summary>
public sealed class InventoryPartItemController : Holder
{
    public const float FullHeight = 252;

    readonly Image rarityImage;
    readonly Photo factionImage, picture;
    readonly Label amount, partNameText;
    readonly ActionButton mainButton, fuseButton, goToButton;
    readonly BadgeController fuseBadge;
    HeroPartDefinition? partDefinition;

    public InventoryPartItemController()
    {
        Object.Add(new Image(Plates.Card));
        AddChildren(
            rarityImage = new Image { Inset = new(3, 3, 3, 98), TakesPointer = false },
            picture = new Photo { Inset = new(8, 10, 8, 108) },
            factionImage = new Photo { Place = Place.TopLeft, Position = new(12, -12), Size = new(24), Colour = Palette.Quiet },
            amount = new Label("", TextKind.Button)
            {
                Place = Place.FillBottom,
                Position = new(0, 102),
                Size = new(-24, 30),
                Align = Anchor.Right,
                Colour = Colour.White,
                HasEdge = true,
            },
            partNameText = new Label { Place = Place.FillBottom, Position = new(0, 66), Size = new(-20, 28), Align = Anchor.Center },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Position = new(0, 6),
                Size = new(-12, 56),
                Spacing = 6,
                Children =
                [
                    mainButton = new ActionButton(Tone.Grey)
                    {
                        Height = 56, FontSize = 20, Grow = new(1, 0), Label = Phrase.Key("HEROES_COLLECTION_EQUIP"),
                        Clicked = () => Open(InventoryHeroesPartPayload.ActionName.Equip),
                    },
                    fuseButton = MakeButton("craft", InventoryHeroesPartPayload.ActionName.Fuse),
                    goToButton = MakeButton("search", InventoryHeroesPartPayload.ActionName.GoTo),
                ],
            });
        fuseBadge = fuseButton.Object.Add(new BadgeController { Offset = new(-12, -4) });
    }

    public void Load(HeroPartDefinition part)
    {
        partDefinition = part;
        Name = part.Key;
        (mainButton.Name, fuseButton.Name, goToButton.Name) = ($"Fit_{Name}", $"Fuse_{Name}", $"GoTo_{Name}");
        var parts = PlayerSystem.Instance.PlayerHeroParts;
        var owned = parts.GetAvailableHeroPartsCount(part.Key);
        amount.Value = $"x{owned}";
        partNameText.Phrase = Phrase.Key(part.LocalizationKey);
        mainButton.IsInteractable = owned > 0;
        picture.Colour = Colour.White.Fade(owned > 0 ? 1 : 0.55f);
        var isCraftable = parts.CheckCraftRequirements(part.Key);
        (fuseButton.Active, goToButton.Active) = (isCraftable, !isCraftable);
        fuseBadge.SetCount(parts.CheckCraftCount(part.Key));
        rarityImage.Sprite = EquipmentPartController.PlateOf(part.Rarity);
        picture.ShowReward(part.Key, RecipeComponent.Key_type_hero_part);
        if (DefinitionSystem.Instance.Tables.Factions.Find(part.Faction) is { } faction)
            factionImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => Faction.GetSprite(faction.Icon, id, tinteable: true, show));
    }

    ActionButton MakeButton(string icon, InventoryHeroesPartPayload.ActionName action) =>
        new(Tone.Grey) { Icon = icon, Width = 62, Height = 56, Clicked = () => Open(action) };

    void Open(InventoryHeroesPartPayload.ActionName action)
    {
        if (partDefinition is { } part)
            PopupSystem.Instance.ShowCustomPopup(new InventoryHeroesPartPopupController(), new InventoryHeroesPartPayload(part, action));
    }
}
