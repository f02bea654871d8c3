namespace Kelvarn.Troops;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="EnableReinforcing">Heroes who reinforce others are shown as if they had time.</param>
/// <param name="HeroCardSelected">Told the key of the hero's definition.</param>
public sealed record HeroCardListControllerHeroCardListPayload(
    bool EnableReinforcing, int MinimumHeroLevel, Action<string> HeroCardSelected);

/// <summary>The player's heroes to choose from, in an order of his choice, or only some of them.</summary>
public sealed class HeroCardListController : Content<HeroCardListControllerHeroCardListPayload>
{
    const string SortByPower = "power", SortByLevel = "level", SortByTier = "tier", SortByHealth = "health";

    static readonly (string Value, string Text)[] dropDownOptions =
    [
        (SortByPower, "HEROES_POWER_SORT"),
        (SortByLevel, "HEROES_LEVEL_SORT"),
        (SortByTier, "HEROES_TIER_SORT"),
        (SortByHealth, "HEROES_HEALTH_SORT"),
        ("DuneRaiders", "HEROES_DUNE_RAIDERS_FILTER"),
        ("NewMilitia", "HEROES_NEW_MILITIA_FILTER"),
        ("ArdentLegion", "HEROES_ARDENT_LEGION_FILTER"),
        ("Tactician", "HEROES_TACTICIAN_FILTER"),
        ("Vanguard", "HEROES_VANGUARD_FILTER"),
        ("Enforcer", "HEROES_ENFORCER_FILTER"),
        ("AntiTroop", "HEROES_ANTI_TROOP_FILTER"),
        ("AntiHero", "HEROES_ANTI_HERO_FILTER"),
    ];

    readonly Choice order;
    readonly ScrollList<string> heroesList;
    string sort = SortByPower;
    int minimumHeroLevel;

    /// <param name="isRow">One row of cards that scrolls sideways.</param>
    public HeroCardListController(bool isRow = false) => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new ReadingLine
            {
                Padding = isRow ? new Edges(14, 3) : new Edges(14, 8),
                Spacing = 12,
                Children =
                [
                    new SectionTitle(Phrase.Key("SQUAD_CHOOSE_HERO").InCapitals) { Grow = new(1, 0) },
                    order = new Choice { Name = "Order", Width = 290, Height = isRow ? 40 : 56 },
                ],
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    heroesList = new ScrollList<string>(isRow
                        ? CardRow.Make()
                        : new GridLayout { Columns = 4, Cell = new(0, 140), Spacing = 10, Padding = new Edges(14, 4, 14, 14) })
                    {
                        Rows = { { MakeCard, Show } },
                        Empty = new EmptyNote("heroes", Phrase.Key("SQUAD_NO_HEROES")),
                    },
                ],
            },
        ],
    });

    /// <summary>Whom cards can be dragged to, if anybody.</summary>
    public Func<SquadSelectionContent?>? Squad { get; init; }

    public bool EnableReinforcing { get; private set; }

    public Action<string>? HeroCardSelected { get; private set; }

    /// <summary>The keys of those who are shown, in their order.</summary>
    public IReadOnlyList<string> Heroes => heroesList.Items;

    static PlayerHeroes Owned => PlayerSystem.Instance.PlayerHeroes;

    public override void Load(HeroCardListControllerHeroCardListPayload payload)
    {
        (EnableReinforcing, HeroCardSelected) = (payload.EnableReinforcing, payload.HeroCardSelected);
        SetMinHeroLevel(payload.MinimumHeroLevel);
        order.Words = [.. dropDownOptions.Select(option => Phrase.Key(option.Text))];
        order.Chosen = OnSortOrderChanged;
    }

    public void SetMinHeroLevel(int level)
    {
        minimumHeroLevel = level;
        LoadHeroes(SortByPower);
    }

    /// <param name="sortBy">An order, or what a hero has to be.</param>
    public void LoadHeroes(string sortBy)
    {
        sort = sortBy;
        var definitions = DefinitionSystem.Instance;
        var isFilter = sortBy is not (SortByPower or SortByLevel or SortByTier or SortByHealth);
        IComparer<string> comparer = TutorialSystem.Existing?.IsActive == true ? new TutorialHeroComparer() : sortBy switch
        {
            SortByPower => new HeroPowerComparer(favorIdleHeroes: true),
            SortByTier => new HeroTierComparer(favorIdleHeroes: true),
            SortByHealth => new HeroHealthComparer(favorIdleHeroes: true),
            _ => new HeroLevelComparer(favorIdleHeroes: true),
        };
        heroesList.Items =
        [
            .. Owned.HeroesByDefinitionKey.Keys
                .Where(key => definitions.GetHeroDefinition(key) is { DefenseOnly: false } hero
                    && (!isFilter || hero.RPSTags.Contains(sortBy)))
                .Order(comparer),
        ];
    }

    public void OnSortOrderChanged(int index)
    {
        LoadHeroes(dropDownOptions[index].Value);
        heroesList.ToTop();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => LoadHeroes(sort));

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    HeroSquadCard MakeCard()
    {
        var card = new HeroSquadCard();
        if (Squad?.Invoke() is { } squad)
            card.Object.Add(CardRow.Drag<HeroSquadCard>(squad, () => card.DefinitionKey, Show));
        return card;
    }

    void Show(HeroSquadCard card, string key)
    {
        if (Owned.HeroesByDefinitionKey.GetValueOrDefault(key) is not { } hero)
            return;
        var state = EnableReinforcing && hero.State == HeroState.Reinforcing ? HeroState.Idle : hero.State;
        card.SetMinHeroLevel(minimumHeroLevel);
        card.Load(
            key, hero.Level, hero.Tier, hero.Collection.Level, state, hero.NormalizedHP, true, chosen => HeroCardSelected?.Invoke(chosen));
    }
}
