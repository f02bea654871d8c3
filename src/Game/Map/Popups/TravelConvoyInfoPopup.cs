namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the player's squads on its way home: who is in it, how far it is and what it brings.</summary>
public sealed class TravelConvoyInfoPopup : TileOptionPopup<Convoy>, IUpdated
{
    readonly CommanderRow commander = new();
    readonly SquadCards squad = new();
    readonly WaitBar progress = new();
    readonly ResourcesPopupContent resources = new(Phrase.Key("TRAVEL_CARGO"));

    /// <summary>As it is now; the one that was tapped may have been made faster since.</summary>
    Convoy? playerConvoy;

    public TravelConvoyInfoPopup()
    {
        Panel.Title = Phrase.Key("TRAVEL_TITLE");
        Panel.AddChildren(
            commander,
            squad,
            progress,
            resources,
            new ActionButton
            {
                Name = "SpeedUp", Height = 68, Icon = "speed_up", Label = Phrase.Key("TILE_OPTION_POPUP_SPEED_UP"), Clicked = OnSpeedupClicked,
            });
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void StartPopup()
    {
        LoadConvoyData();
        Player.PlayerChangedEvent.Subscribe(this, _ => LoadConvoyData());
    }

    public void Update()
    {
        if (playerConvoy?.StateAt(Quorvel.App.Manager.ServerNowUtc)?.IsExpired() != false)
            Complete();
    }

    public void OnSpeedupClicked()
    {
        if (Player.FindActivity(ActivityKind.Convoy, Data.Id) is not { } journey)
            return;
        Complete();
        journey.OpenSpeedUp();
    }

    void LoadConvoyData()
    {
        playerConvoy = Player.PlayerConvoys.Convoys.GetValueOrDefault(Data.Id);
        if (playerConvoy is null)
        {
            Complete();
            return;
        }
        commander.Load(Combatant.Player);
        progress.Timer = playerConvoy.StateAt(Quorvel.App.Manager.ServerNowUtc);
        switch (playerConvoy.ConvoyPayload)
        {
            case BattleConvoyPayload battle:
                squad.Load(battle.HeroSlots.Values, battle.PlatoonSlots.Values);
                resources.Load(battle.LootItems, battle.BattleReward);
                break;
            case WarDepotConvoyPayload depot:
                squad.Load(depot.HeroSlots.Values, depot.TroopSlots.Values);
                resources.Load(depot.LootItems);
                break;
        }
    }
}
