namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="SelectedAction">Told the key of the hero whom the player chooses.</param>
/// <param name="ParentFullscreen">Keeps the order in which the player wants to see them.</param>
public sealed record HeroListInfo(Action<string> SelectedAction, HeroesFullscreenController ParentFullscreen);

/// <summary>All heroes side by side, those of the player and those whom he could have.</summary>
public sealed class HeroListController : Content<HeroListInfo>
{
    public enum SortCriteria
    {
        POWER = 0,
        LEVEL = 1,
        TIER = 2,
        UPGRADE = 3,
        HEALTH = 4,
        DUNERAIDERS = 5,
        NEWMILITIA = 6,
        ARDENTLEGION = 7,
        Tactician = 8,
        Vanguard = 9,
        Enforcer = 10,
        AntiTroop = 11,
        AntiHero = 12,
    }

    /// <summary>What each choice is called; the first are orders, the others leave heroes out.</summary>
    internal static readonly IReadOnlyList<string> Names =
    [
        "HEROES_POWER_SORT",
        "HEROES_LEVEL_SORT",
        "HEROES_TIER_SORT",
        "HEROES_UPGRADE_SORT",
        "HEROES_HEALTH_SORT",
        "HEROES_DUNE_RAIDERS_FILTER",
        "HEROES_NEW_MILITIA_FILTER",
        "HEROES_ARDENT_LEGION_FILTER",
        "HEROES_TACTICIAN_FILTER",
        "HEROES_VANGUARD_FILTER",
        "HEROES_ENFORCER_FILTER",
        "HEROES_ANTI_TROOP_FILTER",
        "HEROES_ANTI_HERO_FILTER",
    ];

    readonly Choice dropdown;
    readonly ScrollList<string> heroes;
    HeroListInfo? info;

    public HeroListController() => AddChildren(new OrderedList(
        dropdown = new Choice { Chosen = OnSortOrderChanged },
        heroes = new ScrollList<string>(new GridLayout { Narrowest = 180, Cell = new(0, 216), Spacing = 12, Padding = 12 })
        {
            Rows = { { () => new HeroCardController(), (card, key) => card.Load(key, OnHeroCardSelected) } },
            Empty = new EmptyNote("heroes", Phrase.Key("HEROES_NONE")),
        }));

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static Memory Remembered => Game.Current.GetOrCreate<Memory>();

    public override void Load(HeroListInfo payload)
    {
        info = payload;
        dropdown.Words = [.. Names.Select(name => Phrase.Key(name))];
        // That the page shows it is no choice of the player's.
        dropdown.Chosen = null;
        dropdown.Value = (int)payload.ParentFullscreen.SelectedSortCriteria;
        dropdown.Chosen = OnSortOrderChanged;
        heroes.Items = List(payload.ParentFullscreen.SelectedSortCriteria);
        if (Remembered.ScrollState is { } state)
            heroes.State = state;
    }

    public void OnSortOrderChanged(int sortOrder)
    {
        if (info is null)
            return;
        info.ParentFullscreen.SelectedSortCriteria = (SortCriteria)sortOrder;
        heroes.Items = List((SortCriteria)sortOrder);
        heroes.ToTop();
    }

    /// <summary>The keys of those who are to be shown, in their order.</summary>
    public static List<string> List(SortCriteria criteria)
    {
        var order = TutorialSystem.Existing?.IsActive == true ? new TutorialHeroComparer() : OrderOf(criteria);
        // Where an order doesn't tell heroes apart, those come first whom the player can soon have.
        return
        [
            .. Definitions.GetCollectibleHeroesDefinitions().Values
                .Where(hero => !hero.DefenseOnly && Suits(hero, criteria))
                .Select(hero => hero.Key)
                .Order(new HeroBlueprintComparer())
                .Order(order),
        ];
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => heroes.Refresh());

    protected override void Destroyed()
    {
        PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);
        Remembered.ScrollState = heroes.State;
    }

    void OnHeroCardSelected(string heroId) => info?.SelectedAction(heroId);

    static bool Suits(HeroDefinition hero, SortCriteria criteria) => criteria switch
    {
        <= SortCriteria.HEALTH => true,
        SortCriteria.DUNERAIDERS => hero.Faction == HeroFactions.DuneRaiders,
        SortCriteria.NEWMILITIA => hero.Faction == HeroFactions.NewMilitia,
        SortCriteria.ARDENTLEGION => hero.Faction == HeroFactions.ArdentLegion,
        _ => hero.RPSTags.Contains(criteria.ToString()),
    };

    static IComparer<string> OrderOf(SortCriteria criteria) => criteria switch
    {
        SortCriteria.POWER => new HeroPowerComparer(favorIdleHeroes: false),
        SortCriteria.TIER => new HeroTierBlueprintLevelComparer(),
        SortCriteria.UPGRADE => new HeroUpgradeComparer(),
        SortCriteria.HEALTH => new HeroHealthComparer(favorIdleHeroes: false),
        _ => new HeroLevelBlueprintTierComparer(),
    };

    /// <summary>The next list opens where the last one stood.</summary>
    sealed class Memory
    {
        public InfiniteScrollState? ScrollState { get; set; }
    }
}
