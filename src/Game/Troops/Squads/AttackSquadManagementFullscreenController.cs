namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <summary>
/// The last step before a battle: the enemy above, the player's squad below, and the heroes and troops that he can put into it. It
/// begins with the strongest that he has.
/// </summary>
public sealed class AttackSquadManagementFullscreenController : Fullscreen<BattleData>
{
    const float FairShare = 0.9f, LowHealth = 0.5f;

    readonly ContentDirector squadContentController;
    readonly ContentDirector squadBuilderContentController;
    readonly DefenderCards enemies;
    readonly PowerBalance balance;
    readonly Event<(string TroopKey, bool IsAdd)> updateTroopCount = new();
    SquadSelectionContent squadContent = null!;
    BattleArenaDefinition arenaDef = null!;
    string openList = "";

    public AttackSquadManagementFullscreenController() => Children =
    [
        new ScreenFrame
        {
            Icon = "missions",
            Title = Phrase.Key("ATTACK_SQUAD_TITLE"),
            Close = OnCloseClicked,
            Foot =
            [
                new ActionButton
                {
                    Name = "Attack",
                    Height = 72,
                    Icon = "missions",
                    IconSize = 32,
                    FontSize = 30,
                    Label = Phrase.Key("MISSION_ATTACK").InCapitals,
                    Clicked = OnAttackClicked,
                    Grow = new(1, 0),
                },
            ],
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new Holder
                        {
                            Height = 580,
                            Children =
                            [
                                new CourtWindow("Gate") { Inset = 0 },
                                enemies = new DefenderCards { Place = Place.FillTop, Height = 168, Padding = new Edges(8, 14) },
                                new Holder
                                {
                                    Place = Place.FillBottom,
                                    Height = 400,
                                    Children =
                                    [
                                        squadContentController = new ContentDirector { Definitions = [new("squad", () => new SquadSelectionContent())] },
                                    ],
                                },
                            ],
                        },
                        new Holder { Height = 56, Children = [balance = new PowerBalance { Inset = new(14, 6) }] },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                squadBuilderContentController = new ContentDirector
                                {
                                    Definitions =
                                    [
                                        new("heroes", () => new HeroCardListController()),
                                        new("troops", () => new TroopCardListController()),
                                        new("support", () => new TroopCardListController()),
                                    ],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public override void StartFullScreen()
    {
        arenaDef = Definitions.GetBattleArenaDefinition(Data.ArenaId)!;
        enemies.Load(Data);
        squadContent = squadContentController.LoadContentLegacy<SquadSelectionContent>("squad")!;
        squadContent.OnHeroSlotClicked = () => OpenList(PlatoonSlotType.Hero);
        squadContent.OnTroopSlotClicked = OpenList;
        squadContent.UpdateHeroPower = (_, _) => ShowPower();
        squadContent.UpdateTroopPower = (troop, isAdd) =>
        {
            updateTroopCount.Raise((troop, isAdd));
            ShowPower();
        };
        squadContent.Load();
        ShowPower();
        OpenList(PlatoonSlotType.Hero);
        FillSquad();
    }

    /// <summary>What the player has begun to choose stays.</summary>
    public override void Reload(BattleData newData) { }

    public void OnCloseClicked() => Close();

    /// <summary>Warns whoever sends too few, or heroes who are half broken.</summary>
    public void OnAttackClicked()
    {
        if (squadContent.SelectedDataSlots.Count == 0)
        {
            Refusal.Show("no_army");
            return;
        }
        if (GetPower() < FairShare * Data.DefensePower)
            Ask("ATTACK_SQUAD_LOW_POWER_TITLE_POPUP_TEXT", "ATTACK_SQUAD_LOW_POWER_DESCRIPTION_POPUP_TEXT", CheckDamagedHeroes);
        else
            CheckDamagedHeroes();
    }

    void CheckDamagedHeroes()
    {
        if (squadContent.SelectedDataSlots.Values.Any(key => FindHero(key) is { NormalizedHP: <= LowHealth }))
            Ask("ATTACK_SQUAD_LOW_HEALTH_TITLE_POPUP_TEXT", "ATTACK_SQUAD_LOW_HEALTH_DESCRIPTION_POPUP_TEXT", StartAttack);
        else
            StartAttack();
    }

    void StartAttack() => RequestSystem.Instance.VerifyDefenderStatus(Data.EnemyId, Data.BattleType, status =>
    {
        if (!IsAlive)
            return;
        if (!status.CanBeAttacked)
        {
            PopupSystem.Instance.ShowStandardPopup(
                "BATTLE_PLAYER_UNDER_ATTACK_TITLE", "BATTLE_PLAYER_UNDER_ATTACK_TEXT", dualAction: false);
            return;
        }
        LoadArmy();
        BattleSystem.Instance.StartAttack(Data);
        Close();
    });

    static void Ask(string title, string text, Action accepted) => PopupSystem.Instance.ShowStandardPopup(
        title, text, dualAction: true, "SQUAD_MANAGEMENT_ATTACK_TEXT", accepted, "GENERIC_CANCEL_CAPS");

    void OpenList(string type)
    {
        squadContent.UpdateSelectSlotState(tab: type);
        if (openList == type)
            return;
        openList = type;
        if (type == PlatoonSlotType.Hero)
        {
            squadBuilderContentController.LoadContent(
                "heroes", new HeroCardListControllerHeroCardListPayload(false, Data.WarDepot?.MinimumHeroLevel ?? 0, OnClickHero));
            return;
        }
        var list = squadBuilderContentController.LoadContentLegacy<TroopCardListController>(
            type == TroopDefinition.FrontTroop ? "troops" : "support")!;
        list.Load(type, (name, level, tier) => squadContent.SelectTroop(name, level, tier), updateTroopCount);
    }

    void OnClickHero(string heroDefKey)
    {
        if (FindHero(heroDefKey) is not { State: HeroState.Idle } hero)
            return;
        if (hero.NormalizedHP <= 0)
            PopupSystem.Instance.ShowStandardPopup(
                "ATTACK_SQUAD_REPAIR_HERO_TITLE_POPUP_TEXT", "ATTACK_SQUAD_REPAIR_HERO_BODY_POPUP_TEXT", dualAction: false);
        else
            squadContent.SelectHero(hero);
    }

    /// <summary>The strongest in each place, so that nobody has to begin with an empty field.</summary>
    void FillSquad()
    {
        var heroes = new Queue<PlayerHeroData>(Player.PlayerHeroes.AllHeroes
            .Where(hero => hero.State == HeroState.Idle && hero.NormalizedHP > LowHealth)
            .OrderByDescending(hero => HeroStats.GetHeroStats(hero).HeroPower));
        var left = Player.PlayerTroopContracts.TroopContracts.Values.ToDictionary(troop => troop.TroopId, troop => troop.Count);
        foreach (var slot in arenaDef.OffenseSlots.Values)
        {
            if (slot.Type == PlatoonSlotType.Hero)
            {
                if (!heroes.TryDequeue(out var hero))
                    continue;
                squadContent.OnSlotClicked(slot.Slot);
                squadContent.SelectHero(hero);
                continue;
            }
            var best = Player.PlayerTroopContracts.TroopContracts.Values
                .Where(troop => left[troop.TroopId] > 0 && FindTroop(troop.TroopId) is { } found
                    && !found.Definition.DefenseOnly && slot.Type.Contains(found.Definition.BattleSlotType, StringComparison.Ordinal))
                .MaxBy(troop => FindTroop(troop.TroopId)!.Value.Stats.TroopPower);
            if (best is null)
                continue;
            left[best.TroopId]--;
            squadContent.SelectTroop(best.TroopName, best.Level, best.Tier, slot.Slot);
        }
    }

    static PlayerHeroData? FindHero(string key) => Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key);

    static (TroopDefinition Definition, TroopStats Stats)? FindTroop(string key)
    {
        TroopContract.FromTroopKey(key, out var name, out var level, out var tier);
        return Definitions.GetTroopDefinition(name) is { } troop ? (troop, TroopStats.GetTroopStats(troop, level, tier)) : null;
    }

    float GetPower() => squadContent.SelectedDataSlots.Values.Sum(key => FindHero(key) is { } hero
        ? HeroStats.GetHeroStats(hero).HeroPower
        : FindTroop(key)?.Stats.TroopPower ?? 0);

    void ShowPower() => balance.Show(GetPower(), Data.DefensePower);

    void LoadArmy()
    {
        var (heroes, platoons) = (new OrderedDictionary<string, PlatoonData>(), new OrderedDictionary<string, PlatoonData>());
        foreach (var (key, slot) in arenaDef.OffenseSlots)
        {
            if (!squadContent.SelectedDataSlots.TryGetValue(key, out var held))
                continue;
            if (slot.Type == PlatoonSlotType.Hero && FindHero(held) is { } hero)
                heroes.Add(key, PlatoonData.FromHeroInstance(hero, slot.Layer));
            else if (FindTroop(held) is { } troop && slot.Type.Contains(troop.Definition.BattleSlotType, StringComparison.Ordinal))
                platoons.Add(key, PlatoonData.FromTroopStats(troop.Stats, troop.Definition, slot.Layer));
        }
        Data.SetAttackerData(
            heroes.Values.Concat(platoons.Values).Sum(platoon => (int)platoon.Stats.Power),
            heroes,
            platoons,
            arenaDef.OffenseSlots.ToDictionary(slot => slot.Key, slot => new System.Numerics.Vector3(slot.Value.PosX, 0, slot.Value.PosY)));
    }
}
