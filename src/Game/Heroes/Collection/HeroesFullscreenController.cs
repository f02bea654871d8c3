namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's collection of heroes, and all that he can do for one of them, page by page.</summary>
public sealed class HeroesFullscreenController : Fullscreen<HeroDefinition?>
{
    const string HeroesWindows = "heroes_windows";

    readonly ContentDirector contentController;
    readonly HeroesBreadcrumbController breadcrumbController;
    string heroKey = "";

    public HeroesFullscreenController() => Children =
    [
        new ScreenFrame
        {
            Trail = breadcrumbController = new HeroesBreadcrumbController("heroes", Phrase.Key("HUD_HEROES")),
            Close = OnCloseClicked,
            Children =
            [
                contentController = new ContentDirector
                {
                    Definitions =
                    [
                        new("heroes_list", () => new HeroListController()),
                        new("hero_details", () => new HeroDetailsController()),
                        new("hero_stats", () => new HeroStatsController()),
                        new("hero_experience", () => new HeroAddExperienceController()),
                        new("hero_collection", () => new HeroCollectionController()),
                    ],
                },
            ],
        },
    ];

    /// <summary>How the list is ordered, as long as the screen is open.</summary>
    public HeroListController.SortCriteria SelectedSortCriteria { get; set; } = HeroListController.SortCriteria.POWER;

    /// <summary>Whether the list is shown, not one of the heroes.</summary>
    public bool IsOnMainScreen { get; private set; }

    public override void StartFullScreen()
    {
        if (Data is { } hero)
            LoadHeroDetailHelper(hero.Key);
        else
            LoadHeroesList();
        GameContextSystem.Existing?.UISelect(HeroesWindows);
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => CountHeroes());
        CountHeroes();
    }

    /// <summary>Whoever asks for the heroes once more wants to see all of them.</summary>
    public override void Reload(HeroDefinition? newData)
    {
        if (!IsOnMainScreen)
            LoadHeroesList();
    }

    public override void OnComplete()
    {
        PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);
        GameContextSystem.Existing?.UIClosed(HeroesWindows);
    }

    public void OnCloseClicked() => Close();

    public void OnHeroTabClicked() => LoadHeroesList();

    public void LoadHeroesList()
    {
        breadcrumbController.Reset();
        IsOnMainScreen = true;
        contentController.LoadContent("heroes_list", new HeroListInfo(LoadHeroDetailHelper, this));
    }

    public void LoadHeroDetailHelper(string key)
    {
        heroKey = key;
        LoadHeroDetails();
        breadcrumbController.PushSection(Phrase.Key("HERO_BREADCRUMB_DETAILS_LABEL"), LoadHeroesList);
    }

    public void LoadHeroDetails() => LoadPage(
        "hero_details", new HeroDetailsPayload(heroKey, LoadHeroStats, LoadHeroExperience, LoadHeroCollection));

    public void LoadHeroStats() => EnterPage("hero_stats", heroKey, "HERO_BREADCRUMB_STATS_LABEL");

    public void LoadHeroExperience() => EnterPage("hero_experience", heroKey, "HERO_BREADCRUMB_EXPERIENCE_LABEL");

    public void LoadHeroCollection(string partKey, int partIndex) => EnterPage(
        "hero_collection",
        new HeroCollectionPayload(heroKey, breadcrumbController.PopSection, partKey, partIndex),
        "HERO_BREADCRUMB_COLLECTION_LABEL");

    void EnterPage(string page, object payload, string name)
    {
        LoadPage(page, payload);
        breadcrumbController.PushSection(Phrase.Key(name), LoadHeroDetails);
    }

    void LoadPage(string page, object payload)
    {
        IsOnMainScreen = false;
        contentController.LoadContent(page, payload);
    }

    void CountHeroes()
    {
        var all = DefinitionSystem.Instance.GetCollectibleHeroesDefinitions().Values.Where(hero => !hero.DefenseOnly).ToList();
        var owned = all.Count(hero => PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.ContainsKey(hero.Key));
        breadcrumbController.Title = Phrase.Key("HEROES_TITLE", owned, all.Count);
    }
}
