namespace Kelvarn.Heroes;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Raises a hero with boosts: the player picks the level that he shall reach, and the boosts that waste least are chosen for
/// him; or he picks them one by one.
/// </summary>
public sealed class HeroAddExperienceController : Content<string>
{
    readonly HeroDetailsHelperController header;
    readonly HeroLevelChooser chooser;
    readonly HeroExperienceItems appliedItems;
    readonly HeroExperienceItems availableItems;
    readonly Price price;
    readonly Obstacle hint;
    readonly ActionButton trainButton;
    readonly SingleRequest training;

    // What the player has, less what he has chosen; the most valuable first.
    List<InventoryItem> orderedHeroBoosts = [];
    readonly List<InventoryItem> appliedExperienceItems = [];
    List<ItemsCombination> bestCombinationForEachLevel = [];
    PlayerHeroData? hero;
    string heroKey = "";
    int maxLevel;
    int maxPossibleLevel;
    int currentLevel;
    long currentCost;

    public HeroAddExperienceController()
    {
        training = new("heroes_add_hero_xp", ShowTraining);
        header = new HeroDetailsHelperController(isSmall: true);
        header.Level.Action = "";
        AddChildren(new VerticalLayout
        {
            Inset = 0,
            Children =
            [
                header,
                new Scroller
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        new VerticalLayout
                        {
                            Padding = new Edges(16, 8, 16, 8),
                            Spacing = 10,
                            Children =
                            [
                                header.Level,
                                chooser = new HeroLevelChooser { Chosen = UpdateView },
                                new SectionTitle(Phrase.Key("HEROES_BOOSTS_CHOSEN")),
                                appliedItems = new HeroExperienceItems { Name = "Chosen", Clicked = OnUsedItemClicked },
                                new SectionTitle(Phrase.Key("HEROES_BOOSTS_OWNED")),
                                availableItems = new HeroExperienceItems { Name = "Owned", Clicked = OnAvailableItemClicked },
                                hint = new Obstacle { Active = false },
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
                        new Holder { Width = 200, Layout = new VerticalLayout(), Children = [price = new Price()] },
                        trainButton = new ActionButton
                        {
                            Name = "Train",
                            Icon = "upgrade",
                            Height = 72,
                            Grow = new(1, 0),
                            Label = Phrase.Key("HEROES_TRAIN"),
                            Clicked = TrainHeroClicked,
                        },
                    ],
                },
            ],
        });
    }

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    int ExperienceAddedFromBoosts => appliedExperienceItems.Sum(item => (int)item.Count * WorthOf(item));

    public override void Load(string payload)
    {
        header.HeroKey = heroKey = payload;
        LoadData();
    }

    /// <summary>What the player has chosen already outlasts every news of him.</summary>
    public void LoadData()
    {
        if (!IsAlive || appliedExperienceItems.Count > 0)
            return;
        header.UpdateHeroData();
        hero = Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroKey);
        orderedHeroBoosts = hero is null ? [] : GetBoosts();
        var level = hero?.Level ?? 1;
        maxLevel = HeroTraining.GetMaxLevel(Tables, Player.PlayerPower.PlayerLevel);
        var experience = orderedHeroBoosts.Sum(item => item.Count * WorthOf(item));
        maxPossibleLevel = hero?.GetMaxPossibleLevel(experience, maxLevel) ?? level;
        bestCombinationForEachLevel = ItemsCombination.PlanLevels(
            Tables, level, hero?.XP ?? 0, maxPossibleLevel, orderedHeroBoosts);
        chooser.Load(level, maxPossibleLevel, maxLevel, bestCombinationForEachLevel.Count);
        UpdateCost();
        ShowHint(level);
    }

    /// <summary>Chooses the boosts of a planned level.</summary>
    public void UpdateView(int index)
    {
        if (training.IsPending)
            return;
        appliedExperienceItems.Clear();
        orderedHeroBoosts = GetBoosts();
        foreach (var item in bestCombinationForEachLevel[index].Items)
            Apply(item.ItemName, (int)item.Count);
        UpdateCost();
    }

    /// <summary>One more of these, unless it would lift the hero higher than he may stand.</summary>
    public void OnAvailableItemClicked(InventoryItem item)
    {
        if (training.IsPending || hero is null)
            return;
        var total = WorthOf(item) + ExperienceAddedFromBoosts + hero.XP;
        var limit = Tables.ExperienceLevels.GetExperienceLevelRequired(maxLevel, ExperienceLevelDefinition.Hero);
        if (total > limit || Tables.ExperienceLevels.GetExperienceLevelDefinitionByExperience(
            ExperienceLevelDefinition.Hero, total, maxPossibleLevel) is null)
            return;
        Apply(item.ItemName, 1);
        FollowChoice();
    }

    /// <summary>One less of these.</summary>
    public void OnUsedItemClicked(InventoryItem item)
    {
        if (training.IsPending)
            return;
        Apply(item.ItemName, -1);
        FollowChoice();
    }

    public void TrainHeroClicked()
    {
        if (Player.PlayerInventory.GetItemCount(PlayerInventory.Silver) >= currentCost)
        {
            TrainHero();
            return;
        }
        PopupSystem.Instance.ShowCustomPopup(new NotEnoughResourcesPopup(), new NotEnoughResourcesInfo(
            Phrase.Key("HEROES_TRAIN_MISSING_SILVER"), "Training", null, GetPrice()) { Hero = hero });
    }

    protected override void Created() => Player.PlayerChangedEvent.Subscribe(this, _ => LoadData());

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    static int WorthOf(InventoryItem item) => item.GetDefinition()?.Value ?? 0;

    static List<InventoryItem> GetBoosts() =>
    [
        .. Player.PlayerInventory.GetOwnedInventoryItemsByType(InventoryItemDefinition.XPBoost).Values
            .Order(new HeroBoostComparer()),
    ];

    List<InventoryItem> GetPrice() => [new(PlayerInventory.Silver, currentCost, 0)];

    /// <summary>Moves boosts of a kind between what the player keeps and what the hero gets.</summary>
    void Apply(string key, int count)
    {
        orderedHeroBoosts.Find(item => item.ItemName == key)?.Count -= count;
        if (appliedExperienceItems.Find(item => item.ItemName == key) is not { } applied)
            appliedExperienceItems.Add(applied = new InventoryItem(key, 0, 0));
        applied.Count += count;
        if (applied.Count <= 0)
            appliedExperienceItems.Remove(applied);
    }

    void FollowChoice()
    {
        UpdateCost();
        var planned = bestCombinationForEachLevel.FindIndex(each => each.Level == currentLevel);
        if (planned >= 0)
            chooser.Show(planned);
    }

    void UpdateCost()
    {
        var extra = ExperienceAddedFromBoosts;
        currentLevel = hero is null ? 1 : ItemsCombination.GetReachedLevel(Tables, hero.XP + extra, maxPossibleLevel);
        currentCost = hero is null ? 0 : GetCost(hero, extra, currentLevel);
        price.Load(GetPrice());
        chooser.Level = currentLevel;
        appliedItems.Items = appliedExperienceItems;
        availableItems.Items = orderedHeroBoosts;
        ShowTraining();
    }

    static long GetCost(PlayerHeroData hero, int extra, int reachedLevel) => HeroTraining.GetCost(
        Tables, Player.PlayerBonuses.Bonuses, hero.Level, hero.XP, extra, reachedLevel);

    void ShowTraining() => trainButton.IsInteractable =
        hero is not null && hero.Level < maxPossibleLevel && hero.Level < currentLevel && !training.IsPending;

    /// <summary>Why nothing can be chosen, and where that is mended.</summary>
    void ShowHint(int level)
    {
        var isHighest = level >= maxLevel;
        hint.Active = hero is not null && (isHighest || maxPossibleLevel <= level);
        var missing = Tables.ExperienceLevels.GetExperienceLevelRequired(level, ExperienceLevelDefinition.Hero)
            - (hero?.XP ?? 0) - orderedHeroBoosts.Sum(item => item.Count * WorthOf(item));
        (hint.Need, hint.State) = isHighest
            ? (Phrase.Key("HEROES_LEVEL_LIMIT", maxLevel), Phrase.Key(
                maxLevel < HeroOverview.HighestLevel ? "HEROES_LEVEL_LIMIT_TEXT" : "HEROES_LEVEL_HIGHEST_TEXT"))
            : (
                orderedHeroBoosts.Count == 0 ? Phrase.Key("HEROES_NO_BOOSTS") : Phrase.Key("HEROES_FEW_BOOSTS", missing),
                Phrase.Key("HEROES_NO_BOOSTS_TEXT"));
        hint.Way = isHighest ? null : () => StoreWays.Open(StoreMainDefinition.Supplies);
        hint.Picture.Sprite = Sign.Find(isHighest ? "rank_3" : "star");
    }

    void TrainHero()
    {
        if (hero is not { } trained)
            return;
        var items = appliedExperienceItems.ToDictionary(item => item.ItemName, item => item.Count);
        var (extra, reached) = (ExperienceAddedFromBoosts, currentLevel);
        training.Send(
            (done, refused) => RequestSystem.Instance.AddHeroXP(trained.InstanceId, items, done, refused),
            () =>
            {
                // The news of the player that follow the answer draw the page anew.
                appliedExperienceItems.Clear();
                if (!Player.PlayerHeroes.HeroesByInstanceId.ContainsKey(trained.InstanceId))
                    return;
                HeroMoments.ShowLevelUp(new HeroLevelUpData(trained, trained.Level));
                Report(trained, extra, reached, items);
            });
    }

    /// <summary>Each level by itself, with its own share of the price.</summary>
    static void Report(PlayerHeroData hero, int extra, int reached, Dictionary<string, long> items)
    {
        var blueprint = DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey)?.BlueprintId ?? "";
        for (var level = hero.Level + 1; level <= reached; level++)
        {
            AnalyticsSystem.Existing?.HeroLeveledUp(
                hero.DefinitionKey, level, hero.Tier, hero.Collection.Level, hero.Collection.EquippedPartsCount,
                GetCost(hero, extra, level) - GetCost(hero, extra, level - 1), (int)(hero.NormalizedHP * 100),
                Player.PlayerInventory.GetItemCount(blueprint), items);
        }
    }
}
