namespace Kelvarn.Heroes;

using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// The parts of one hero: the player picks a place, reads what its part brings, fits it, or makes it of others, or goes to
/// where it can be found.
/// </summary>
public sealed class HeroCollectionController : Content<HeroCollectionPayload>
{
    readonly HeroDetailsHelperController header;
    readonly HeroPartDetails details;
    readonly HeroPartCraftingController crafting;
    readonly SectionTitle findTitle;
    readonly WhereToFindContentController whereToFind;
    readonly ActionButton equipButton;
    readonly ActionButton actionButton;
    readonly SingleRequest fitting;
    HeroCollectionPayload? payload;
    string selectedPartKey = "";
    int selectedPartIndex;
    string infoPartKey = "";
    Action? currentAction;

    // The action button makes the part; otherwise it leads to where it is.
    bool crafts;

    // The part has a recipe.
    bool isMade;

    public HeroCollectionController()
    {
        fitting = new("heroes_collections_add_part", UpdateHeroData);
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                header = new HeroDetailsHelperController(isSmall: false),
                new Scroller
                {
                    Children =
                    [
                        new VerticalLayout
                        {
                            Padding = new Edges(16, 10, 16, 8),
                            Spacing = 10,
                            Children =
                            [
                                details = new HeroPartDetails(),
                                crafting = new HeroPartCraftingController { Changed = UpdateActionButtonState },
                                findTitle = new SectionTitle(Phrase.Key("HEROES_COLLECTION_WHERE_TO_FIND")),
                                whereToFind = new WhereToFindContentController(),
                            ],
                        },
                    ],
                },
                new ReadingLine
                {
                    Padding = new Edges(16, 8, 16, 14),
                    Spacing = 12,
                    Children =
                    [
                        actionButton = new ActionButton(Tone.Grey)
                        {
                            Name = "Action", Height = 72, Grow = new(1, 0), Clicked = OnActionButtonClicked,
                        },
                        equipButton = new ActionButton
                        {
                            Name = "Equip",
                            Icon = "plus",
                            Sound = ButtonSFXController.SoundType.EquipPart,
                            Height = 72,
                            Grow = new(1, 0),
                            Label = Phrase.Key("HEROES_COLLECTION_EQUIP"),
                            Clicked = EquipItem,
                        },
                    ],
                },
            ],
        });
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    PlayerHeroData? Hero => Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(payload?.HeroKey ?? "");

    HeroPartDefinition? SelectedPart => FindPart(selectedPartKey);

    public override void Load(HeroCollectionPayload payload)
    {
        this.payload = payload;
        header.HeroKey = crafting.HeroKey = payload.HeroKey;
        SelectPart(payload.PartKey, payload.PartIndex);
        UpdateHeroData();
    }

    public void SelectPart(string partKey, int partIndex)
    {
        (selectedPartKey, selectedPartIndex) = (partKey, partIndex);
        foreach (var (place, slot) in header.Parts.Index())
            slot.IsSelected = place == partIndex;
        // Also for the slot that is selected already: it leads back from a place where the part can be found.
        infoPartKey = "";
        LoadPartInfo(partKey, isDrilling: false);
        LoadPartDetail();
    }

    /// <summary>Fits the selected part into its place.</summary>
    public void EquipItem()
    {
        if (fitting.IsPending || Hero is not { } hero || Player.PlayerHeroParts.GetAvailableHeroPartsCount(selectedPartKey) == 0)
            return;
        var (fitted, part) = (hero.Collection.EquippedPartsCount, selectedPartKey);
        InterfaceEffect.Play(header.Parts[selectedPartIndex], "BoostEquipped", details.Picture);
        fitting.Send(
            (done, refused) => RequestSystem.Instance.AddPartToHeroCollection(
                hero.InstanceId, part, $"part_{selectedPartIndex + 1}", done, refused),
            () =>
            {
                AnalyticsSystem.Existing?.HeroPartEquipped(
                    hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level, fitted, part,
                    (int)(hero.NormalizedHP * 100),
                    Player.PlayerInventory.GetItemCount(
                        DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey)?.BlueprintId ?? ""));
                // The set is whole: the hero's own page leads on to the next one.
                if (fitted == HeroDetailsHelperController.Slots - 1)
                    payload?.PopBreadcrumb();
            });
    }

    public void OnActionButtonClicked() => currentAction?.Invoke();

    protected override void Created() => Player.PlayerChangedEvent.Subscribe(this, _ => UpdateHeroData());

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    static HeroPartDefinition? FindPart(string key) => DefinitionSystem.Instance.Tables.HeroParts.Find(key);

    void UpdateHeroData()
    {
        if (!IsAlive || payload is null)
            return;
        header.UpdateHeroData();
        if (HeroOverview.Of(payload.HeroKey) is not { Owned: { } hero } shown)
            return;
        foreach (var (place, part) in (shown.Collection?.Parts ?? []).Index())
            header.Parts[place].Clicked = () => SelectPart(part, place);
        LoadPartDetail();
        if (hero.Collection.IsComplete && PopupSystem.Instance.IsShowingPopup(PopupType.Generic))
            PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
    }

    /// <summary>How a part can be had. While the player looks into what it is made of, that isn't the selected one.</summary>
    void LoadPartInfo(string partKey, bool isDrilling)
    {
        if (partKey == infoPartKey || FindPart(partKey) is not { } part)
            return;
        if (!isDrilling)
            crafting.ResetPartsCraft(0);
        infoPartKey = partKey;
        isMade = part.Recipe.Length > 0;
        crafting.Load(part, input => LoadPartInfo(input, isDrilling: true));
        // Whether the button can be tapped depends on what goes into this part.
        ShowWay(null);
        crafting.Active = isMade || isDrilling;
        whereToFind.Load(part, ShowWay);
        findTitle.Active = whereToFind.Active = part.Locations.Count > 0;
    }

    /// <param name="location">The place that the player has picked to find the part; none while he can make it.</param>
    void ShowWay(PartLocationComponent? location)
    {
        crafts = isMade && location is null;
        if (location is not null)
        {
            var way = PartWay.To(location);
            (currentAction, actionButton.Label, actionButton.Icon) = (way.Go, Phrase.Key(way.Label), way.Icon);
        }
        else
        {
            (currentAction, actionButton.Label, actionButton.Icon) = crafts
                ? ((Action?)crafting.CraftPart, Phrase.Key("HERO_COLLECTION_CRAFT_PROMP_LABEL"), "craft")
                : (null, Phrase.Key("HERO_COLLECTION_FIND_PROMP_LABEL"), "search");
        }
        UpdateActionButtonState();
    }

    void UpdateActionButtonState() =>
        actionButton.IsInteractable = currentAction is not null && (!crafts || crafting.CanCraft);

    void LoadPartDetail()
    {
        if (SelectedPart is not { } part)
            return;
        var (owned, hero) = (Player.PlayerHeroParts.GetAvailableHeroPartsCount(part.Key), Hero);
        details.Load(part, owned, hero?.Level ?? 1);
        equipButton.IsInteractable = owned > 0
            && hero?.Level >= part.HeroLevelRequired
            && !hero.Collection.Parts[selectedPartIndex]
            && !fitting.IsPending;
        actionButton.Tone = equipButton.IsInteractable ? Tone.Grey : Tone.Amber;
        UpdateActionButtonState();
    }
}
