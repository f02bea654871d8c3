namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What the screen of the base's defenders is opened with.</summary>
/// <param name="Coord">Where the base lies on the map, for those who come from there.</param>
/// <param name="Building">The gate, for those who come from its popup.</param>
public sealed record DefenseSquadManagementControllerData(
    DefenseSquadManagementController.SourceType Source, PlayerBuilding? Building = null, Vector2 Coord = default);

/// <summary>
/// The screen on which the player chooses the heroes who defend his base. The troops come with the gate, and so do heroes for the
/// places that he leaves free.
/// </summary>
public sealed class DefenseSquadManagementController : Fullscreen<DefenseSquadManagementControllerData>
{
    readonly SquadBoard board;
    readonly Label powerText;
    readonly Label withoutGate;
    SquadSelectionContent squadContent = null!;
    BattleArenaDefinition arenaDef = null!;
    IReadOnlyList<string> defenseHeroes = [];
    bool heroesContentVisible;

    public DefenseSquadManagementController() => Children =
    [
        new ScreenFrame
        {
            Icon = "defend",
            Title = Phrase.Key("DEFENSE_SQUAD_TITLE"),
            Close = OnCloseClicked,
            Back = OnBackClicked,
            Foot = [new SquadButton("Defend", "defend", Phrase.Key("DEFENSE_SQUAD_SAVE").InCapitals, OnActionClicked)],
            Children =
            [
                board = new SquadBoard
                {
                    Court =
                    [
                        new ReadingLine
                        {
                            Name = "Power",
                            Place = Place.FillTop,
                            Height = 54,
                            Padding = new Edges(16, 0),
                            Spacing = 8,
                            Children =
                            [
                                new Sign("power", 34) { Colour = Palette.Amber },
                                powerText = new Label("", TextKind.Title) { HasEdge = true },
                                withoutGate = new Label(Phrase.Key("DEFENSE_SQUAD_WITHOUT_GATE")) { HasEdge = true, Grow = new(1, 0) },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public enum SourceType
    {
        BuildingInteraction,
        LOD2,
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    IEnumerable<PlatoonSlot> HeroSlots => arenaDef.DefenseSlots.Values.Where(slot => slot.Type == PlatoonSlotType.Hero);

    public override void StartFullScreen()
    {
        arenaDef = Definitions.GetBattleArenaDefinition(
            Definitions.GetGameConfigDefinition().Get<string>(GameConfigKey.pvp_arena) ?? "")!;
        LoadSquadSelection();
        defenseHeroes = [.. Player.PlayerDefense.GetDefenseHeroes().OrderByDescending(GetPower)];
        PlaceTroops();
        var saved = Player.PlayerDefense.GetPlayerDefenseSquad().DefenseHeroes;
        foreach (var slot in HeroSlots)
        {
            if (saved.TryGetValue(slot.Slot, out var platoon)
                && Player.PlayerHeroes.GetHeroDataByInstanceId(platoon.PlatoonId) is { } hero)
                PutHero(slot.Slot, hero);
        }
        DefenseHero();
        OnHeroesClicked();

        int GetPower(string hero) => HeroStats.GetHeroStats(Player.PlayerDefense.CreateDefenseHero(hero)).HeroPower;
    }

    /// <summary>What the player has begun to choose stays.</summary>
    public override void Reload(DefenseSquadManagementControllerData newData) { }

    public void OnCloseClicked() => Close();

    public void OnBackClicked()
    {
        Close();
        if (Data is { Source: SourceType.BuildingInteraction, Building: { } building })
            BuildingInteractionPopupController.Open(building);
        else if (Data is { Source: SourceType.LOD2 } data)
            PopupSystem.Instance.ShowCustomPopup(new PlayerBaseDefensePopup(), new TileOptionPayload(data.Coord, static () => { }));
    }

    public void OnActionClicked()
    {
        SetDefenses();
        Close();
    }

    public void OnHeroesClicked()
    {
        if (heroesContentVisible)
            return;
        heroesContentVisible = true;
        squadContent.UpdateSelectSlotState(tab: PlatoonSlotType.Hero);
        board.Lists.LoadContent("heroes", new HeroCardListControllerHeroCardListPayload(true, 0, OnHeroClicked));
        ChooseSlot();
    }

    void LoadSquadSelection()
    {
        squadContent = board.LoadSquad();
        squadContent.OnHeroSlotClicked = OnHeroesClicked;
        squadContent.UpdateHeroPower = squadContent.UpdateTroopPower = (_, _) => ShowPower();
        squadContent.Load();
        ShowPower();
    }

    void PlaceTroops()
    {
        var level = Math.Max(0, Player.PlayerHomebase.GetGateLevel());
        foreach (var (place, troop) in Garrison.GetTroops(Definitions.Tables, arenaDef))
        {
            var tier = Player.PlayerTroopContracts.GetMaxUnlockedTierForTroopContract(troop.TroopName);
            squadContent.SelectTroop(troop.TroopName, level, tier, place.Slot);
        }
    }

    void PutHero(string slot, PlayerHeroData hero)
    {
        squadContent.OnSlotClicked(slot);
        squadContent.SelectHero(hero);
    }

    /// <summary>Places without a hero of the player's get one from the gate, the strongest first.</summary>
    void DefenseHero()
    {
        var left = new Queue<string>(defenseHeroes);
        foreach (var slot in HeroSlots)
        {
            var held = squadContent.SelectedDataSlots.GetValueOrDefault(slot.Slot);
            if ((held is not null && !defenseHeroes.Contains(held)) || !left.TryDequeue(out var key))
                continue;
            if (held != key)
                PutHero(slot.Slot, Player.PlayerDefense.CreateDefenseHero(key));
        }
        ChooseSlot();
    }

    /// <summary>A hero whom the player picks always has somewhere to go: first to where the gate has to help out.</summary>
    void ChooseSlot()
    {
        var held = squadContent.SelectedDataSlots;
        if (heroesContentVisible
            && HeroSlots.FirstOrDefault(slot => !held.TryGetValue(slot.Slot, out var hero) || defenseHeroes.Contains(hero)) is { } slot)
            squadContent.UpdateSelectSlotState(slot: slot.Slot);
    }

    void OnHeroClicked(string heroDefKey)
    {
        if (Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroDefKey) is { } hero)
            squadContent.PickHero(hero, DefenseHero);
    }

    /// <summary>
    /// The sum of all who stand there now. Heroes of the gate count only in battle, so the map shows more; where there are some, that
    /// is said. They also stand in for those who are away.
    /// </summary>
    void ShowPower()
    {
        var (power, isHelped) = (0f, false);
        foreach (var (slot, key) in squadContent.SelectedDataSlots)
        {
            if (Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key) is { } hero)
            {
                if (hero.State == HeroState.Idle && hero.CanFight())
                    power += HeroStats.GetHeroStats(hero).HeroPower;
                else
                    isHelped = true;
            }
            else if (arenaDef.DefenseSlots.GetValueOrDefault(slot)?.Type != PlatoonSlotType.Hero && TroopStats.FindTroop(key) is { } troop)
            {
                power += troop.Stats.TroopPower;
            }
        }
        powerText.Value = StringUtility.FancyFormat((long)power);
        withoutGate.Active = isHelped || squadContent.SelectedDataSlots.Values.Any(defenseHeroes.Contains);
    }

    void SetDefenses()
    {
        var squad = squadContent.GetPlatoons(arenaDef.DefenseSlots).ToLookup(platoon => platoon.Slot.Type == PlatoonSlotType.Hero);
        // Without a callback of its own, a refusal is told to the player.
        RequestSystem.Instance.SelectDefense(
            squad[true].ToDictionary(hero => hero.Slot.Slot, hero => hero.Platoon),
            squad[false].ToDictionary(troop => troop.Slot.Slot, troop => troop.Platoon));
    }
}
