namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Kelvarn.WarFactory;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <param name="IsConquest">Others hold the factory.</param>
public sealed record WarFactorySquadFullscreenInfo(WarFactory Factory, bool IsConquest);

/// <summary>Where the player chooses the heroes whom he sends to a war factory. The best trained troops go along.</summary>
public sealed class WarFactorySquadFullscreenController : Fullscreen<WarFactorySquadFullscreenInfo>
{
    readonly SquadBoard board;
    readonly SquadButton send;
    SquadSelectionContent squadContent = null!;
    BattleArenaDefinition arena = null!;
    Dictionary<string, string> troops = [];

    public WarFactorySquadFullscreenController() => Children =
    [
        new ScreenFrame
        {
            Icon = "factory",
            Title = Phrase.Key("WAR_FACTORY"),
            Close = OnCloseClicked,
            Foot = [send = new SquadButton("Send", "reinforce", Phrase.Key("TILE_OPTION_POPUP_REINFORCE"), OnSendClicked)],
            Children = [board = new SquadBoard(500, 500) { Note = new Paragraph(Phrase.Key("WAR_FACTORY_CHOOSE")) { Place = Place.Fill } }],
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
        squadContent.OnHeroSlotClicked = () => squadContent.UpdateSelectSlotState(tab: PlatoonSlotType.Hero);
        squadContent.Load();
        troops = Escort.Choose(
            definitions.Tables, arena, Player.PlayerTroopContracts.TroopContracts.Values.ToDictionary(troop => troop.TroopId, troop => troop.Count));
        foreach (var (place, troop) in troops)
        {
            var (name, troopLevel, tier) = TroopKey.Parse(troop);
            squadContent.SelectTroop(name, troopLevel, tier, place);
        }
        squadContent.UpdateSelectSlotState(tab: PlatoonSlotType.Hero);
        board.Lists.LoadContent("heroes", new HeroCardListControllerHeroCardListPayload(false, 0, OnHeroClicked));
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
        if (Data.IsConquest)
            RequestSystem.Instance.SendWarfactoryConquest(Data.Factory.Id, [], [.. heroes.Select(hero => (long)LevelKey.Number(hero))], Tell);
        else
            RequestSystem.Instance.SendWarfactoryReinforce(Data.Factory.Id, [.. troops.Values], heroes);
        Close();
    }

    static void Tell(string result) => PopupSystem.Instance.ShowStandardPopup(
        $"WAR_FACTORY_{result.ToUpperInvariant()}_TITLE", $"WAR_FACTORY_{result.ToUpperInvariant()}_BODY", dualAction: false);

    void OnHeroClicked(string heroDefKey)
    {
        if (Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroDefKey) is not { } hero)
            return;
        if (hero is { State: HeroState.Idle, NormalizedHP: > 0 })
            squadContent.SelectHero(hero);
        else
            Refusal.Show(hero.NormalizedHP > 0 ? "hero_busy" : "hero_damaged");
    }
}
