/*
 * Shows the places of one squad and, while it is still being put together, the tabs and lists that
 * fill them. Load with a hero level prepares a squad to be edited, LoadSquad one that is only
 * looked at; either must come before SetSquad or any choice, as both create the squad content.
 * Taps on tabs and places meet in Open, which marks the tab, loads its list and unfolds the
 * builder. Picks from a list go into the squad, and the owner hears of them through the callbacks.
 */
namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// A squad in a depot. One that is still to be sent is put together here, from lists of heroes and troops that open below it.
/// </summary>
public sealed class WarDepotAllySquadContent : Content
{
    /// <summary>How high it is with all that one can see of a squad, and with the tabs that open its lists.</summary>
    public const float Shown = 154, Chosen = Shown + Note + TabHeight + 8;

    /// <summary>
    /// Chosen always reserves the note: 154 + 30 + 52 + 8 = 244, though the squad itself takes
    /// those 30 only when a hero level above 1 is asked for.
    /// </summary>
    const float Note = 30, TabHeight = 52;

    readonly ContentDirector squadContentController = new() { Definitions = [new("squad", () => new SquadSelectionContent(isLine: true))] };

    readonly SquadLists squadBuilderContentController = new();

    readonly Holder squadHolder;
    readonly HorizontalLayout squadBuilderElements;
    readonly Holder squadBuilderContent;
    readonly Dictionary<ActiveTab, SquadTab> tabs;
    readonly SquadTab toggle;
    ActiveTab activeTab;
    SquadSelectionContent? squadContent;
    /// <summary>
    /// Set while troops were the last list loaded, and null after heroes, so that changes in the
    /// squad reach only a list that can show them.
    /// </summary>
    TroopCardListController? troopList;
    bool squadBuilderVisible;
    int minimumHeroLevel;

    public WarDepotAllySquadContent()
    {
        tabs = new()
        {
            [ActiveTab.Hero] = new("Heroes", Phrase.Key("SLOT_TYPE_HERO"), OnHeroesClicked),
            [ActiveTab.Front] = new("Front", Phrase.Key("SLOT_TYPE_FRONT"), OnFrontClicked),
            [ActiveTab.Support] = new("Support", Phrase.Key("SLOT_TYPE_SUPPORT"), OnSupportClicked),
        };
        toggle = new SquadTab("Builder", Phrase.Key("SQUAD_MANAGEMENT_OPEN_BUILDER_SQUAD"), OnToggleSquadBuilderClicked);
        AddChildren(new VerticalLayout
        {
            Place = Engine.Place.Fill,
            Spacing = 8,
            Children =
            [
                squadHolder = new Holder { Height = Shown, Children = [squadContentController] },
                squadBuilderElements = new HorizontalLayout { Height = TabHeight, Spacing = 2, Children = [.. tabs.Values, toggle] },
                squadBuilderContent = new Holder { Grow = new(0, 1), Active = false, Children = [squadBuilderContentController] },
            ],
        });
    }

    public enum ActiveTab
    {
        /// <summary>
        /// Also the state before the first tap and after closing, which makes the builder open with
        /// the heroes.
        /// </summary>
        None = 0,
        Hero = 1,
        Support = 2,
        Front = 3,
    }

    public Action? OnContentClicked { get; set; }

    public Action? OnCloseSquadClicked { get; set; }

    public Action? OnHeroUpdate { get; set; }

    public Action? OnTroopUpdate { get; set; }

    /// <summary>The places of the squad.</summary>
    public SquadSelectionContent? Squad => squadContent;

    /// <summary>
    /// Does nothing by itself, since only the two loads below know whether the squad may be edited.
    /// </summary>
    public override void Load() { }

    /// <summary>For a squad that is still to be put together.</summary>
    public void Load(int heroLevel)
    {
        // Taken before the check, so a repeated call still moves the limit for picks and for the
        // next list of heroes, while the squad and its height stay.
        minimumHeroLevel = heroLevel;
        if (squadContent is not null)
            return;
        // Only some depots ask for a level, and that stands over the squad.
        squadHolder.Height = heroLevel > 1 ? Shown + Note : Shown;
        squadContent = squadContentController.LoadContentLegacy<SquadSelectionContent>("squad")!;
        squadContent.HeroLevelRequired(minimumHeroLevel);
        squadContent.OnHeroSlotClicked = OnHeroesClicked;
        squadContent.OnTroopSlotClicked = OnTroopSlotClicked;
        squadContent.UpdateTroopPower = (troop, isAdded) => troopList?.UpdateTroopCount(troop, isAdded);
        squadContent.Load();
    }

    /// <summary>For one that stands there already.</summary>
    public void LoadSquad()
    {
        squadContent = squadContentController.LoadContentLegacy<SquadSelectionContent>("squad")!;
        squadContent.Load();
        squadContent.DisableActions();
        squadBuilderElements.Active = false;
    }

    /// <summary>
    /// The slots of the arena give the keys by which both dictionaries are read. A slot without a
    /// platoon, or with stats of the other sort, is passed over, and an unknown arena changes
    /// nothing.
    /// </summary>
    public void SetSquad(
        IReadOnlyDictionary<string, PlatoonData> defenseHeroes, IReadOnlyDictionary<string, PlatoonData> defenseTroops, string arenaId)
    {
        if (DefinitionSystem.Instance.GetBattleArenaDefinition(arenaId) is not { } arena)
            return;
        foreach (var (key, slot) in arena.DefenseSlots)
        {
            if (slot.Type == PlatoonSlotType.Hero)
            {
                if (defenseHeroes.GetValueOrDefault(key)?.Stats is HeroStats hero)
                    squadContent!.SelectHero(key, hero);
            }
            else if (defenseTroops.GetValueOrDefault(key)?.Stats is TroopStats troop)
            {
                squadContent!.SelectTroop(troop.TroopName, troop.TroopLevel, troop.TroopTier, key);
            }
        }
    }

    public void OnToggleSquadBuilderClicked()
    {
        // Turned first, because OnHeroesClicked below comes back through Open, which would
        // otherwise toggle once more.
        squadBuilderVisible = !squadBuilderVisible;
        squadBuilderContent.Active = squadBuilderVisible;
        toggle.Label = Phrase.Key(squadBuilderVisible ? "SQUAD_MANAGEMENT_CLOSE_SQUAD_BUILDER" : "SQUAD_MANAGEMENT_OPEN_BUILDER_SQUAD");
        if (squadBuilderVisible)
        {
            // Coming from Open the tab is marked already: a tap on Front while closed marks Front,
            // loads its list, then gets here and leaves the heroes alone.
            if (activeTab == ActiveTab.None)
                OnHeroesClicked();
            return;
        }
        // Forgetting the tab makes Open load the list afresh next time, even for the same tab.
        Mark(ActiveTab.None);
        squadContent?.UpdateSelectSlotState(tab: SquadSelectionContent.NoSquadSlotType);
        OnCloseSquadClicked?.Invoke();
    }

    public void OnHeroesClicked()
    {
        Open(ActiveTab.Hero, PlatoonSlotType.Hero, LoadHeroes);
        OnHeroUpdate?.Invoke();
    }

    public void OnFrontClicked() => Open(ActiveTab.Front, TroopDefinition.FrontTroop, () => LoadTroops(TroopDefinition.FrontTroop));

    public void OnSupportClicked() => Open(ActiveTab.Support, TroopDefinition.SupportTroop, () => LoadTroops(TroopDefinition.SupportTroop));

    /// <summary>
    /// Unlike a tap on a tab, a tap on a place also raises OnTroopUpdate. Any type but the front
    /// one opens the support list.
    /// </summary>
    public void OnTroopSlotClicked(string type)
    {
        if (type == TroopDefinition.FrontTroop)
            OnFrontClicked();
        else
            OnSupportClicked();
        OnTroopUpdate?.Invoke();
    }

    void Open(ActiveTab tab, string slotType, Action loadList)
    {
        OnContentClicked?.Invoke();
        // Tapping the tab that is open already keeps its list, but OnContentClicked has been
        // raised all the same.
        if (activeTab != tab)
        {
            Mark(tab);
            squadContent!.UpdateSelectSlotState(tab: slotType);
            loadList();
        }
        if (!squadBuilderVisible)
            OnToggleSquadBuilderClicked();
    }

    void Mark(ActiveTab tab)
    {
        activeTab = tab;
        foreach (var (each, button) in tabs)
            button.IsChosen = each == tab;
    }

    void LoadHeroes()
    {
        troopList = null;
        squadBuilderContentController.LoadContent("heroes", new HeroCardListControllerHeroCardListPayload(false, minimumHeroLevel, OnClickHero));
    }

    void LoadTroops(string troopType)
    {
        troopList = squadBuilderContentController.OpenTroops(troopType);
        troopList.LoadTroops(troopType, squadContent!.SelectedDataSlots.Values);
        troopList.TroopSelected = OnClickTroop;
    }

    /// <summary>
    /// The level is tested here again whatever the list offers: with a minimum of 10, a hero of
    /// level 9 is ignored without a word, and one of level 10 goes on to the squad.
    /// </summary>
    void OnClickHero(string heroDefKey)
    {
        if (PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroDefKey) is { } hero
            && hero.Level >= minimumHeroLevel)
        {
            // The update is left to PickHero to raise, whereas OnClickTroop raises its own right
            // after the selection.
            squadContent!.PickHero(hero, () => OnHeroUpdate?.Invoke());
        }
    }

    void OnClickTroop(string troopKey, int level, int tier)
    {
        squadContent!.SelectTroop(troopKey, level, tier);
        OnTroopUpdate?.Invoke();
    }

    sealed class SquadTab : Button
    {
        readonly TabLook look;

        public SquadTab(string name, Phrase text, Action clicked)
        {
            (Name, Clicked) = (name, clicked);
            Object.Add(new ButtonSFXController());
            look = new TabLook(this, text);
        }

        public Phrase Label
        {
            set => look.Text = value;
        }

        public bool IsChosen
        {
            set => look.Show(value);
        }
    }
}
