namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// The last step before a battle: the enemy above, the player's squad below, and the heroes and troops that he can put into it. It
/// begins with the strongest that he has.
/// </summary>
public sealed class AttackSquadManagementFullscreenController : Fullscreen<BattleData>
{
    const float FairShare = 0.9f, LowHealth = 0.5f;

    const string Context = "attack_squad_fullscreen";

    const float RowHeight = 154, InfoHeight = 62, FieldHeight = 290, CourtHeight = FieldHeight + 2 * (RowHeight + InfoHeight);

    readonly TargetHead target;
    readonly SquadBoard board;
    readonly DefenderCards enemies;
    readonly InfoRow enemyInfo = new() { Place = Place.FillTop, Position = new(0, -RowHeight), Height = InfoHeight };
    readonly InfoRow ownInfo = new() { Place = Place.FillBottom, Position = new(0, RowHeight), Height = InfoHeight };
    readonly SquadFieldView field = new() { Inset = new(0, RowHeight + InfoHeight) };
    readonly PowerBalance balance;
    readonly Event<(string TroopKey, bool IsAdd)> updateTroopCount = new();
    readonly AimPrediction prediction = new(new ArmyRules(DefinitionSystem.Instance.Tables));
    SquadSelectionContent squadContent = null!;
    BattleArenaDefinition arenaDef = null!;
    string openList = "";

    public AttackSquadManagementFullscreenController() => Children =
    [
        new ScreenFrame
        {
            Trail = target = new TargetHead { OnAvatarClicked = OnAvatarClicked },
            Info = OnRPSInfoClick,
            Close = OnCloseClicked,
            Foot = [new SquadButton("Attack", "missions", Phrase.Key("MISSION_ATTACK").InCapitals, OnAttackClicked)],
            Children =
            [
                board = new SquadBoard(CourtHeight, RowHeight, field)
                {
                    Court =
                    [
                        enemies = new DefenderCards
                        {
                            Name = "Enemies", Place = Place.FillTop, Height = RowHeight,
                            Padding = new Edges(SquadSelectionContent.Margin, 7), IsAsOnField = true,
                        },
                        enemyInfo,
                        ownInfo,
                    ],
                    Note = balance = new PowerBalance(),
                },
            ],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(Context);
        arenaDef = Definitions.GetBattleArenaDefinition(Data.ArenaId)!;
        enemies.Load(Data);
        target.Load(Data);
        squadContent = board.LoadSquad();
        squadContent.FieldBonuses = Data.WarDepot?.Bonuses;
        squadContent.OnHeroSlotClicked = () => OpenList(PlatoonSlotType.Hero);
        squadContent.OnTroopSlotClicked = OpenList;
        squadContent.UpdateHeroPower = (_, _) => ShowSquad();
        squadContent.UpdateTroopPower = (troop, isAdd) =>
        {
            updateTroopCount.Raise((troop, isAdd));
            ShowSquad();
        };
        squadContent.Load();
        ShowSquad();
        OpenList(PlatoonSlotType.Hero);
        FillSquad();
    }

    /// <summary>What the player has begun to choose stays.</summary>
    public override void Reload(BattleData newData) { }

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    public void OnCloseClicked() => Close();

    /// <summary>Shows who the other player is.</summary>
    public void OnAvatarClicked() => PlayerProfileFullscreenController.Open(Data.EnemyId);

    /// <summary>Explains who is strong against whom.</summary>
    public void OnRPSInfoClick() => PopupSystem.Instance.ShowCustomPopup(new RPSInfoPopup());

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

    void StartAttack() => DefenderCheck.Verify(Data, () =>
    {
        if (!IsAlive)
            return;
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
            board.Lists.LoadContent(
                "heroes", new HeroCardListControllerHeroCardListPayload(false, Data.WarDepot?.MinimumHeroLevel ?? 0, OnClickHero));
            return;
        }
        board.ListTroops(type, squadContent, updateTroopCount);
    }

    void OnClickHero(string heroDefKey)
    {
        if (FindHero(heroDefKey) is not { } hero)
            return;
        if (hero.State == HeroState.Traveling)
            Explain("ATTACK_SQUAD_TRAVELING_HERO_TITLE_POPUP_TEXT", "ATTACK_SQUAD_TRAVELING_HERO_BODY_POPUP_TEXT", () =>
                Destinations.QueueManager(QueueManagerDefinition.OstrennManager));
        else if (hero.State == HeroState.Idle && hero.NormalizedHP <= 0)
            Explain("ATTACK_SQUAD_REPAIR_HERO_TITLE_POPUP_TEXT", "ATTACK_SQUAD_REPAIR_HERO_BODY_POPUP_TEXT", Destinations.HeroRepair);
        else if (hero.State == HeroState.Idle)
            squadContent.SelectHero(hero);

        static void Explain(string title, string text, Action go) => PopupSystem.Instance.ShowStandardPopup(
            title, text, dualAction: false, "ATTACK_SQUAD_POPUP_GO_BUTTON_TEXT", go);
    }

    /// <summary>The strongest in each place, so that nobody has to begin with an empty field.</summary>
    void FillSquad()
    {
        var heroes = new Queue<PlayerHeroData>(Player.PlayerHeroes.AllHeroes
            .Where(hero => hero.State == HeroState.Idle && hero.NormalizedHP > LowHealth)
            .OrderByDescending(hero => HeroStats.GetHeroStats(hero, Data.WarDepot?.Bonuses).HeroPower));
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

    float GetPower() => squadContent.SelectedDataSlots.Values.Sum(key => FindHero(key) is { } hero
        ? HeroStats.GetHeroStats(hero, Data.WarDepot?.Bonuses).HeroPower
        : FindTroop(key)?.Stats.TroopPower ?? 0);

    (TroopDefinition Definition, TroopStats Stats)? FindTroop(string key) => TroopStats.FindTroop(key, Data.WarDepot?.Bonuses);

    void ShowSquad()
    {
        balance.Show(GetPower(), Data.DefensePower);
        var own = squadContent.GetPlatoons(arenaDef.OffenseSlots).ToDictionary(platoon => platoon.Slot.Slot, platoon => platoon.Platoon);
        var others = Data.DefenseHeroes.Concat(Data.DefensePlatoons).ToDictionary();
        List<Aim> lines = [];
        Show(arenaDef.OffenseSlots, own, ownInfo, arenaDef.DefenseSlots, others, isEnemy: false);
        Show(arenaDef.DefenseSlots, others, enemyInfo, arenaDef.OffenseSlots, own, isEnemy: true);
        field.Aim(lines);

        void Show(
            IReadOnlyDictionary<string, PlatoonSlot> slots,
            Dictionary<string, PlatoonData> side,
            InfoRow info,
            IReadOnlyDictionary<string, PlatoonSlot> otherSlots,
            Dictionary<string, PlatoonData> otherSide,
            bool isEnemy)
        {
            var columns = SquadSelectionContent.FromLeftToRight(otherSlots);
            foreach (var (column, slot) in SquadSelectionContent.FromLeftToRight(slots).Index())
            {
                var target = side.GetValueOrDefault(slot) is { } platoon ? prediction.FindTarget(platoon, otherSide.Values) : null;
                info.Load(column, side.GetValueOrDefault(slot), target);
                field.Stand((column + 0.5f) / slots.Count, isEnemy, side.GetValueOrDefault(slot));
                if (target is not null)
                {
                    var aimed = columns.IndexOf(otherSide.First(other => other.Value == target).Key);
                    lines.Add(new Aim((column + 0.5f) / slots.Count, (aimed + 0.5f) / columns.Count, isEnemy));
                }
            }
        }
    }

    void LoadArmy()
    {
        var army = squadContent.GetPlatoons(arenaDef.OffenseSlots).ToList();
        Data.SetAttackerData(
            army.Sum(platoon => (int)platoon.Platoon.Stats.Power),
            Take(isHero: true),
            Take(isHero: false),
            arenaDef.OffenseSlots.ToDictionary(slot => slot.Key, slot => new System.Numerics.Vector3(slot.Value.PosX, 0, slot.Value.PosY)));

        OrderedDictionary<string, PlatoonData> Take(bool isHero) => new(army
            .Where(platoon => platoon.Slot.Type == PlatoonSlotType.Hero == isHero)
            .Select(platoon => KeyValuePair.Create(platoon.Slot.Slot, platoon.Platoon)));
    }

    /// <summary>What each in a row is good for, and how much that helps him against whom he aims at.</summary>
    sealed class InfoRow : HorizontalLayout
    {
        readonly List<CardInfoController> cards = [];

        public InfoRow() => (Spacing, Padding) = (6, new Edges(SquadSelectionContent.Margin, 0));

        public void Load(int column, PlatoonData? platoon, PlatoonData? target)
        {
            while (cards.Count <= column)
            {
                cards.Add(new CardInfoController { Size = new(100, InfoHeight), Grow = new(1, 0) });
                AddChildren(cards[^1]);
            }
            cards[column].Load(platoon, target);
        }
    }
}
