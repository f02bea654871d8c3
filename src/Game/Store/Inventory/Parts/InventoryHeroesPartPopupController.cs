namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the player wants with a part.</summary>
public sealed record InventoryHeroesPartPayload(HeroPartDefinition HeroPartDefinition, InventoryHeroesPartPayload.ActionName Action)
{
    public enum ActionName
    {
        /// <summary>To fit it into a hero's machine.</summary>
        Equip = 0,

        /// <summary>To see where it can be found.</summary>
        GoTo = 1,

        /// <summary>To make one.</summary>
        Fuse = 2,
    }
}

/// <summary>A part of heroes with what it brings, and below it what the player wants with it.</summary>
public sealed class InventoryHeroesPartPopupController : Popup<InventoryHeroesPartPayload>
{
    readonly Panel panel;
    readonly HeroPartDetails details;

    public InventoryHeroesPartPopupController() => Children =
        [panel = new Panel { Close = OnCloseClicked, Padding = 12, Spacing = 12, Children = [details = new HeroPartDetails()] }];

    public override void StartPopup()
    {
        panel.Title = Phrase.Key(Data.HeroPartDefinition.LocalizationKey);
        panel.AddChildren(Data.Action switch
        {
            InventoryHeroesPartPayload.ActionName.Equip => new InventoryHeroesEquipContentController(Data.HeroPartDefinition),
            InventoryHeroesPartPayload.ActionName.Fuse => new InventoryFusePartsContentController(Data.HeroPartDefinition),
            _ => new InventoryGoToPartContentController(Data.HeroPartDefinition) { Leaving = Complete },
        });
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        UpdateData();
    }

    public void OnCloseClicked() => Complete();

    void UpdateData()
    {
        var part = Data.HeroPartDefinition;
        details.Load(part, PlayerSystem.Instance.PlayerHeroParts.GetAvailableHeroPartsCount(part.Key), part.HeroLevelRequired);
    }
}

/// <summary>What a part is made of, and the button that makes it.</summary>
sealed class InventoryFusePartsContentController : VerticalLayout
{
    readonly HeroPartCraftingController crafting;
    readonly ActionButton actionButton;

    public InventoryFusePartsContentController(HeroPartDefinition part)
    {
        Spacing = 12;
        AddChildren(
            crafting = new HeroPartCraftingController { Effect = "PartCrafting", Changed = UpdateData, Active = part.Recipe.Length > 0 },
            actionButton = new ActionButton
            {
                Name = "Craft",
                Icon = "craft",
                Height = 72,
                Label = Phrase.Key("HERO_COLLECTION_CRAFT_PROMP_LABEL"),
                Clicked = () => crafting!.CraftPart(),
            });
        crafting.Load(part, null);
    }

    protected override void Created()
    {
        base.Created();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        UpdateData();
    }

    void UpdateData() => actionButton.IsInteractable = crafting.CanCraft;
}

/// <summary>Where a part can be found, and the way there.</summary>
sealed class InventoryGoToPartContentController : VerticalLayout
{
    readonly ActionButton actionButton;
    Action? currentAction;

    public InventoryGoToPartContentController(HeroPartDefinition part)
    {
        Spacing = 12;
        WhereToFindContentController places;
        AddChildren(
            new SectionTitle(Phrase.Key("HEROES_COLLECTION_WHERE_TO_FIND")) { Active = part.Locations.Count > 0 },
            places = new WhereToFindContentController { Active = part.Locations.Count > 0 },
            new Paragraph(Phrase.Key("PART_ONLY_CRAFTED")) { Active = part.Locations.Count == 0 },
            actionButton = new ActionButton
            {
                Name = "Go",
                Icon = "search",
                Height = 72,
                IsInteractable = false,
                Label = Phrase.Key("HERO_COLLECTION_FIND_PROMP_LABEL"),
                Clicked = OnActionButtonClicked,
            });
        places.Load(part, UpdateActionButton);
    }

    /// <summary>The player is on his way there.</summary>
    public required Action Leaving { private get; init; }

    void UpdateActionButton(PartLocationComponent? location)
    {
        if (location is not null)
        {
            var way = PartWay.To(location);
            (currentAction, actionButton.Label, actionButton.Icon) = (way.Go ?? currentAction, Phrase.Key(way.Label), way.Icon);
        }
        else
        {
            (currentAction, actionButton.Label, actionButton.Icon) = (null, Phrase.Key("HERO_COLLECTION_FIND_PROMP_LABEL"), "search");
        }
        actionButton.IsInteractable = currentAction is not null;
    }

    void OnActionButtonClicked()
    {
        Leaving();
        currentAction?.Invoke();
    }
}
