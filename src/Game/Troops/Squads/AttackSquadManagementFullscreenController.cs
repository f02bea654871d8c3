/*
 * Lets the player put together a squad against the enemy in a BattleData and start the attack.
 * StartFullScreen loads arena, target and squad content, puts in a suggested squad and connects
 * the callbacks through which later changes reach ShowSquad. The selection lives in squadContent,
 * from which the power, the checks and the final army are read. An attack goes through
 * OnAttackClicked, CheckDamagedHeroes and StartAttack, which may refuse or ask first; then
 * LoadArmy writes the army into Data and BattleSystem begins.
 */
namespace Kelvarn.Troops;

using Kelv.Systems;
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
/// The last step before a battle: both squads on the field, and below it the heroes and troops that the player can put into his. It
/// begins with the strongest that he has.
/// </summary>
public sealed class AttackSquadManagementFullscreenController : Fullscreen<BattleData>
{
    /// <summary>
    /// Compared inclusively with NormalizedHP, so a hero at exactly 0.5 brings up the warning too.
    /// </summary>
    const float LowHealth = 0.5f;

    const string Context = "attack_squad_fullscreen";

    /// <summary>A row of cards under its name.</summary>
    const float ListHeight = CardRow.TitleHeight + 140;

    static readonly Plate shade = new() { Top = Palette.Shade(62), Bottom = Colour.Clear };

    readonly TargetHead target;
    readonly SquadFieldView field;
    readonly ContentDirector squad;
    readonly SquadLists lists = new(isRow: true);
    readonly PowerBalance balance;
    /// <summary>
    /// Raised at each troop change and handed to the troop list by OpenList, so that an open list
    /// can follow the selection.
    /// </summary>
    readonly Event<(string TroopKey, bool IsAdd)> updateTroopCount = new();
    SquadSelectionContent squadContent = null!;
    BattleArenaDefinition arenaDef = null!;
    /// <summary>
    /// Slot type whose cards are showing. It is empty at first, so that the first OpenList call
    /// loads a list.
    /// </summary>
    string openList = "";

    public AttackSquadManagementFullscreenController()
    {
        var foot = new VerticalLayout
        {
            Spacing = 8,
            Padding = new Edges(0, 0, 0, 12),
            Children =
            [
                new Holder { Height = ListHeight, Children = [lists] },
                new Holder { Height = 30, Children = [balance = new PowerBalance(isLine: true) { Inset = new(14, 0) }] },
                new HorizontalLayout
                {
                    Padding = new Edges(14, 0),
                    Children = [new SquadButton("Attack", "attack", Phrase.Key("MISSION_ATTACK").InCapitals, OnAttackClicked) { Height = 68 }],
                },
            ],
        };
        foot.Object.Add(new Image(Plates.Screen));
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Children =
                [
                    new Holder
                    {
                        Grow = new(0, 1),
                        Children =
                        [
                            field = new SquadFieldView { Inset = 0 },
                            squad = new ContentDirector
                            {
                                Inset = new(0, 92, 0, 0),
                                Definitions = [new("squad", () => new SquadSelectionContent(field.Load(arenaDef)))],
                            },
                            new Image(shade) { Place = Place.FillTop, Height = 120, TakesPointer = false },
                            new ReadingLine
                            {
                                Place = Place.FillTop,
                                Height = 92,
                                Padding = new Edges(10, 10),
                                Spacing = 12,
                                Children =
                                [
                                    target = new TargetHead { Grow = new(1, 0), OnAvatarClicked = OnAvatarClicked },
                                    new CornerButton("question") { Name = "Info", Clicked = OnRPSInfoClick },
                                    new CornerButton("close") { Name = "Close", Clicked = OnCloseClicked },
                                ],
                            },
                        ],
                    },
                    foot,
                ],
            },
        ];
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(Context);
        // Has to be set before the squad content is loaded, because the factory in the constructor
        // passes arenaDef to field.Load when it runs.
        arenaDef = Definitions.GetBattleArenaDefinition(Data.ArenaId)!;
        target.Load(Data);
        squadContent = squad.LoadContentLegacy<SquadSelectionContent>("squad")!;
        lists.Squad = squadContent;
        squadContent.FieldBonuses = Data.WarDepot?.Bonuses;
        squadContent.OnHeroSlotClicked = () => OpenList(PlatoonSlotType.Hero);
        squadContent.OnTroopSlotClicked = OpenList;
        squadContent.HeroLevelRequired(Data.WarDepot?.MinimumHeroLevel ?? 0);
        squadContent.Load();
        // An active tutorial that names default troops decides the squad. Without one, or with an
        // empty list, BestSquad.Find chooses.
        foreach (var (slot, key) in TutorialSystem.Existing is { IsActive: true, DefaultTroops: { Count: > 0 } named }
            ? BestSquad.Fill(Data, named)
            : BestSquad.Find(Data))
            squadContent.Put(slot, key);
        // The two power callbacks are connected only after the suggested squad is in, so its Put
        // calls can't reach them. The single ShowSquad below then shows the whole squad at once.
        squadContent.UpdateHeroPower = (_, _) => ShowSquad();
        squadContent.UpdateTroopPower = (troop, isAdd) =>
        {
            updateTroopCount.Raise((troop, isAdd));
            ShowSquad();
        };
        ShowSquad();
        OpenList(PlatoonSlotType.Hero);
    }

    /// <summary>What the player has begun to choose stays.</summary>
    public override void Reload(BattleData newData) { }

    /// <summary>
    /// Closes the context that StartFullScreen selected, so both have to use the same key.
    /// </summary>
    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    public void OnCloseClicked() => Close();

    /// <summary>Shows who the other player is.</summary>
    public void OnAvatarClicked() => PlayerProfileFullscreenController.Open(Data.EnemyId);

    /// <summary>Explains who is strong against whom.</summary>
    public void OnRPSInfoClick() => PopupSystem.Instance.ShowCustomPopup(new RPSInfoPopup());

    /// <summary>Warns whoever sends too few, or heroes who are half broken.</summary>
    public void OnAttackClicked()
    {
        // An empty squad is refused before anything is compared or asked.
        if (squadContent.SelectedDataSlots.Count == 0)
        {
            Refusal.Show("no_army");
            return;
        }
        if (IsOutdated())
            return;
        // Power of 800 against 1000 gives 0.8, and the question comes only if that is below
        // FairShare. A defence power of 0 brings no warning, as floating-point division then gives
        // infinity or NaN and doesn't throw. Accepting goes on to the health check, so the player
        // may be asked twice.
        if (GetPower() / Data.DefensePower < PowerBalance.FairShare)
            Ask("ATTACK_SQUAD_LOW_POWER_TITLE_POPUP_TEXT", "ATTACK_SQUAD_LOW_POWER_DESCRIPTION_POPUP_TEXT", CheckDamagedHeroes);
        else
            CheckDamagedHeroes();
    }

    void CheckDamagedHeroes()
    {
        // Tests the keys of all slots without looking at their type: a key that isn't among the
        // player's heroes gives null, which fails the pattern.
        if (squadContent.SelectedDataSlots.Values.Any(key => FindHero(key) is { NormalizedHP: <= LowHealth }))
            Ask("ATTACK_SQUAD_LOW_HEALTH_TITLE_POPUP_TEXT", "ATTACK_SQUAD_LOW_HEALTH_DESCRIPTION_POPUP_TEXT", StartAttack);
        else
            StartAttack();
    }

    void StartAttack()
    {
        // Checked a second time, since the player's heroes and troops may have changed while a
        // question was open.
        if (IsOutdated())
            return;
        DefenderCheck.Verify(Data, () =>
        {
            // The callback may run after the screen has gone, and then no attack must start.
            if (!IsAlive)
                return;
            // Comes before StartAttack, which is given the same Data and needs the attacker's side
            // in it.
            LoadArmy();
            BattleSystem.Instance.StartAttack(Data);
            Close();
        });
    }

    /// <summary>While he was choosing, heroes may have left, and troops may have been used up elsewhere.</summary>
    bool IsOutdated()
    {
        // One call reports one fault, even if several slots are outdated. The result true tells
        // the caller to stop, as the player has already been told why.
        if (SquadFault.Find(squadContent.SelectedDataSlots, Data.WarDepot?.MinimumHeroLevel ?? 0) is not { } fault)
            return false;
        squadContent.OnSlotClicked(fault.Slot);
        // The slot's type in capitals completes the phrase key, so a type "abc" looks up
        // SLOT_TYPE_ABC. The invariant form keeps the key the same whatever the device's language.
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("SQUAD_OUTDATED_TITLE"),
            Phrase.Key("SQUAD_OUTDATED_BODY", Phrase.Key($"SLOT_TYPE_{arenaDef.OffenseSlots[fault.Slot].Type.ToUpperInvariant()}"), fault.Name, fault.Reason),
            dualAction: false, Phrase.Key("GENERIC_OK_CAPS"));
        return true;
    }

    /// <summary>
    /// Only accepting has an action. Cancelling runs nothing, so the attack ends there and the
    /// squad stays as chosen.
    /// </summary>
    static void Ask(string title, string text, Action accepted) => PopupSystem.Instance.ShowStandardPopup(
        title, text, dualAction: true, "SQUAD_MANAGEMENT_ATTACK_TEXT", accepted, "GENERIC_CANCEL_CAPS");

    /// <summary>
    /// The slot state is updated on each call, but the cards are loaded only when the type changes,
    /// so tapping another slot of the same type keeps the list that is open.
    /// </summary>
    void OpenList(string type)
    {
        squadContent.UpdateSelectSlotState(tab: type);
        if (openList == type)
            return;
        openList = type;
        if (type == PlatoonSlotType.Hero)
            lists.LoadContent("heroes", new HeroCardListControllerHeroCardListPayload(false, Data.WarDepot?.MinimumHeroLevel ?? 0, OnClickHero));
        else
            lists.ListTroops(type, squadContent, updateTroopCount);
    }

    void OnClickHero(string heroDefKey)
    {
        // A hero whom the player no longer has is passed over without a message.
        if (FindHero(heroDefKey) is { } hero)
            squadContent.PickHero(hero);
    }

    static PlayerHeroData? FindHero(string key) => Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key);

    /// <summary>
    /// Summed from the current selection on each call, with nothing cached; an empty squad gives 0.
    /// </summary>
    float GetPower() => squadContent.GetPlatoons(arenaDef.OffenseSlots).Sum(platoon => platoon.Platoon.Stats.Power);

    /// <summary>
    /// Has to run after each change to the selection, as the balance and the field keep only what
    /// they were last shown. Enemy heroes and platoons are joined into one dictionary, so their
    /// slot keys must not overlap, or ToDictionary throws.
    /// </summary>
    void ShowSquad()
    {
        balance.Show(GetPower(), Data.DefensePower);
        field.Show(
            squadContent.GetPlatoons(arenaDef.OffenseSlots).ToDictionary(platoon => platoon.Slot.Slot, platoon => platoon.Platoon),
            Data.DefenseHeroes.Concat(Data.DefensePlatoons).ToDictionary());
    }

    void LoadArmy()
    {
        // Turned into a list once, so that the power, the heroes and the troops all come from the
        // same platoons.
        var army = squadContent.GetPlatoons(arenaDef.OffenseSlots).ToList();
        // Each platoon's power is cut to a whole number before adding: 10.6 and 10.6 give 20,
        // while GetPower gives 21.2. Positions are passed for all offense slots, empty ones too,
        // with PosY as the third coordinate and 0 as the height.
        Data.SetAttackerData(
            army.Sum(platoon => (int)platoon.Platoon.Stats.Power),
            Take(isHero: true),
            Take(isHero: false),
            arenaDef.OffenseSlots.ToDictionary(slot => slot.Key, slot => new System.Numerics.Vector3(slot.Value.PosX, 0, slot.Value.PosY)));

        // The comparison reads from left to right: whether the slot is a hero's, and whether that
        // equals isHero. So true takes the heroes and false takes all the others, and no platoon
        // is in both.
        OrderedDictionary<string, PlatoonData> Take(bool isHero) => new(army
            .Where(platoon => platoon.Slot.Type == PlatoonSlotType.Hero == isHero)
            .Select(platoon => KeyValuePair.Create(platoon.Slot.Slot, platoon.Platoon)));
    }

    /// <summary>A sign over the field.</summary>
    sealed class CornerButton : SignButton
    {
        public CornerButton(string icon) : base(icon)
        {
            Size = new(56);
            Object.Add(new Image(Plates.Card));
        }
    }
}
