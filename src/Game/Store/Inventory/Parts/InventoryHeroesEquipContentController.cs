namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's heroes with a free place for a part. He picks one and fits it; whose set is whole gets the next one.</summary>
sealed class InventoryHeroesEquipContentController : VerticalLayout
{
    readonly HeroPartDefinition partDefinition;
    readonly ItemList<PlayerHeroData> heroes;
    readonly ActionButton equipButton, upgradeButton;
    readonly SingleRequest fitting, upgrading;
    string heroDefinitionKey = "";

    public InventoryHeroesEquipContentController(HeroPartDefinition part)
    {
        partDefinition = part;
        (fitting, upgrading) = (new("heroes_collections_add_part", UpdateData), new("heroes_collection_upgrade_collection", UpdateData));
        Spacing = 12;
        heroes = new ItemList<PlayerHeroData>(new GridLayout { Columns = 4, Cell = new(0, 150), Spacing = 8 })
        {
            KeyOf = hero => hero.DefinitionKey,
            Rows = { { () => new HeroSquadCard(), Show } },
        };
        var candidates = Player.PlayerHeroParts.GetEquippableHeroes(part).Where(hero => hero.Level >= part.HeroLevelRequired).ToList();
        AddChildren(
            new Paragraph(Phrase.Key(candidates.Count > 0 ? "PART_CHOOSE_HERO" : "PART_NEEDED_BY_NOBODY"), TextKind.Value),
            new Scroller { Shortest = 150, Children = [heroes] },
            equipButton = new ActionButton
            {
                Name = "Equip",
                Icon = "plus",
                Height = 72,
                Label = Phrase.Key("HEROES_COLLECTION_EQUIP"),
                Clicked = OnEquipClicked,
            },
            upgradeButton = new ActionButton
            {
                Name = "Upgrade",
                Icon = "upgrade",
                Height = 72,
                Active = false,
                Label = Phrase.Key("HEROES_UPGRADE_PARTS"),
                Clicked = OnUpgradeClicked,
            });
        heroes.Items = candidates;
        UpdateData();
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>The one whom he has picked, as it is now.</summary>
    PlayerHeroData? Hero => Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroDefinitionKey);

    protected override void Created()
    {
        base.Created();
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
    }

    void OnHeroCardSelected(string heroKey)
    {
        heroDefinitionKey = heroKey;
        UpdateData();
    }

    void Show(HeroSquadCard card, PlayerHeroData listed)
    {
        var hero = Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(listed.DefinitionKey) ?? listed;
        card.Load(
            hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level, hero.State, hero.NormalizedHP, isOwned: true, OnHeroCardSelected);
        card.Name = hero.DefinitionKey;
        card.HeroCardSelected(hero.DefinitionKey == heroDefinitionKey);
        card.SetNumberOfEquippableParts(partDefinition);
    }

    void UpdateData()
    {
        if (equipButton?.IsAlive != true)
            return;
        heroes.Refresh();
        var isComplete = Hero?.Collection.IsComplete == true;
        (equipButton.Active, upgradeButton.Active) = (!isComplete, isComplete);
        equipButton.IsInteractable = !fitting.IsPending && FindSlot() is not null;
        upgradeButton.IsInteractable = !upgrading.IsPending && isComplete && HeroOverview.Of(heroDefinitionKey)?.NextCollection is not null;
    }

    /// <summary>Where the part goes, when it can be fitted.</summary>
    int? FindSlot()
    {
        if (Hero is not { } hero || hero.Level < partDefinition.HeroLevelRequired
            || Player.PlayerHeroParts.GetAvailableHeroPartsCount(partDefinition.Key) < 1)
            return null;
        foreach (var (index, part) in PlayerHeroParts.FindOpenSlots(hero))
        {
            if (part == partDefinition.Key)
                return index;
        }
        return null;
    }

    void OnEquipClicked()
    {
        if (Hero is not { } hero || FindSlot() is not { } slot)
            return;
        fitting.Send(
            (done, refused) => RequestSystem.Instance.AddPartToHeroCollection(
                hero.InstanceId, partDefinition.Key, $"part_{slot + 1}", done, refused),
            () =>
            {
                AudioSystem.Existing?.PlaySFX("UI_HeroCollection_Equip");
                AnalyticsSystem.Existing?.HeroPartEquipped(
                    hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level, hero.Collection.EquippedPartsCount, partDefinition.Key,
                    (int)(hero.NormalizedHP * 100), CountBlueprints(hero));
            });
    }

    void OnUpgradeClicked()
    {
        if (Hero is not { Collection.IsComplete: true } hero)
            return;
        var parts = DefinitionSystem.Instance.Tables.HeroCollections.Find(hero.CollectionDefinitionKey)?.Parts ?? [];
        var sinks = parts.Where(part => part.Length > 0).GroupBy(part => part).ToDictionary(same => same.Key, same => same.LongCount());
        upgrading.Send(
            (done, refused) => RequestSystem.Instance.UpgradeHeroCollection(hero.InstanceId, done, refused),
            () =>
            {
                AudioSystem.Existing?.PlaySFX("UI_Hero_Collection_Upgraded");
                AnalyticsSystem.Existing?.HeroPartsTierUnlocked(
                    hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level + 1, 0, (int)(hero.NormalizedHP * 100), CountBlueprints(hero), sinks);
            });
    }

    static long CountBlueprints(PlayerHeroData hero) =>
        Player.PlayerInventory.GetItemCount(DefinitionSystem.Instance.Tables.Heroes.Find(hero.DefinitionKey)?.BlueprintId ?? "");
}
