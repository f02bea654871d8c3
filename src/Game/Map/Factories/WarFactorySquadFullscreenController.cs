namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Kelvarn.WarFactory;
using Lingrel;

/// <param name="IsConquest">Others hold the factory.</param>
public sealed record WarFactorySquadFullscreenInfo(WarFactory Factory, bool IsConquest);

/// <summary>Where the player chooses whom he sends to a war factory. The best trained troops stand there already.</summary>
public sealed class WarFactorySquadFullscreenController : Fullscreen<WarFactorySquadFullscreenInfo>
{
    readonly SquadBoard board;
    readonly SquadButton send;
    readonly Event<(string TroopKey, bool IsAdd)> troopUsed = new();
    SquadSelectionContent squadContent = null!;
    BattleArenaDefinition arena = null!;
    string openList = "";

    public WarFactorySquadFullscreenController() => Children =
    [
        new ScreenFrame
        {
            Icon = "factory",
            Title = Phrase.Key("WAR_FACTORY"),
            Close = OnCloseClicked,
            Foot = [send = new SquadButton("Send", "reinforce", Phrase.Key("TILE_OPTION_POPUP_REINFORCE"), OnSendClicked)],
            Children = [board = new SquadBoard { Note = new Paragraph(Phrase.Key("WAR_FACTORY_CHOOSE")) { Place = Place.Fill } }],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void StartFullScreen()
    {
        var definitions = DefinitionSystem.Instance;
        arena = definitions.GetBattleArenaDefinition(definitions.GetGameConfigDefinition().Get<string>(GameConfigKey.pvp_arena) ?? "")!;
        if (Data.IsConquest)
            (send.Icon, send.Label) = ("attack", Phrase.Key("SQUAD_MANAGEMENT_ATTACK_TEXT").InCapitals);
        squadContent = board.LoadSquad();
        squadContent.OnHeroSlotClicked = () => OpenList(PlatoonSlotType.Hero);
        squadContent.OnTroopSlotClicked = OpenList;
        squadContent.UpdateTroopPower = (troop, isAdd) => troopUsed.Raise((troop, isAdd));
        squadContent.Load();
        var troops = Escort.Choose(
            definitions.Tables, arena, Player.PlayerTroopContracts.TroopContracts.Values.ToDictionary(troop => troop.TroopId, troop => troop.Count));
        foreach (var (place, troop) in troops)
        {
            var (name, troopLevel, tier) = TroopKey.Parse(troop);
            squadContent.SelectTroop(name, troopLevel, tier, place);
        }
        OpenList(PlatoonSlotType.Hero);
    }

    /// <summary>What the player has begun to choose stays.</summary>
    public override void Reload(WarFactorySquadFullscreenInfo newData) { }

    public void OnCloseClicked() => Close();

    public void OnSendClicked()
    {
        var heroes = squadContent.GetPlatoons(arena.OffenseSlots)
            .Where(platoon => platoon.Slot.Type == PlatoonSlotType.Hero).Select(platoon => platoon.Platoon.PlatoonId).ToList();
        if (heroes.Count == 0)
        {
            Refusal.Show("no_heroes");
            return;
        }
        List<string> troops =
        [
            .. arena.OffenseSlots.Where(place => place.Value.Type != PlatoonSlotType.Hero)
                .Select(place => squadContent.SelectedDataSlots.GetValueOrDefault(place.Key)).OfType<string>(),
        ];
        if (Data.IsConquest)
        {
            var tables = DefinitionSystem.Instance.Tables;
            RequestSystem.Instance.SendWarfactoryConquest(
                Data.Factory.Id, troops.ConvertAll(troop => TroopKey.Parse(troop).ToNumber(tables)),
                heroes.ConvertAll(hero => (long)LevelKey.Number(hero)), Tell);
        }
        else
        {
            RequestSystem.Instance.SendWarfactoryReinforce(Data.Factory.Id, troops, heroes);
        }
        Close();
    }

    static void Tell(string result) => PopupSystem.Instance.ShowStandardPopup(
        $"WAR_FACTORY_{result.ToUpperInvariant()}_TITLE", $"WAR_FACTORY_{result.ToUpperInvariant()}_BODY", dualAction: false);

    void OpenList(string type)
    {
        squadContent.UpdateSelectSlotState(tab: type);
        if (openList == type)
            return;
        openList = type;
        if (type == PlatoonSlotType.Hero)
            board.Lists.LoadContent("heroes", new HeroCardListControllerHeroCardListPayload(false, 0, OnHeroClicked));
        else
            board.Lists.ListTroops(type, squadContent, troopUsed);
    }

    void OnHeroClicked(string heroDefKey)
    {
        if (Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroDefKey) is { } hero)
            squadContent.PickHero(hero);
    }
}
