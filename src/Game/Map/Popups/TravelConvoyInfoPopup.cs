namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the player's squads on its way home: on one page who is in it and how far it is, on the other what it brings.</summary>
public sealed class TravelConvoyInfoPopup : TileOptionPopup<Convoy>, IUpdated
{
    const string Squad = "squad", Resources = "resources";

    readonly CommanderRow commander = new();
    readonly ContentDirector contentController;

    /// <summary>As it is now; the one that was tapped may have been made faster since.</summary>
    Convoy? playerConvoy;

    public TravelConvoyInfoPopup()
    {
        Panel.Title = Phrase.Key("TRAVEL_TITLE");
        Panel.AddChildren(
            commander,
            new Holder
            {
                Height = 250,
                Children =
                [
                    contentController = new ContentDirector
                    {
                        Definitions = [new(Squad, () => new TravelSquadPopupContent()), new(Resources, () => new ConvoyResourcesPopupContent())],
                    },
                ],
            },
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

    /// <summary>The player stays on the page that he looks at.</summary>
    void LoadConvoyData()
    {
        playerConvoy = Player.PlayerConvoys.Convoys.GetValueOrDefault(Data.Id);
        if (playerConvoy is null)
        {
            Complete();
            return;
        }
        commander.Load(Combatant.Player);
        if (contentController.CurrentSelectionId == Resources)
            LoadResourcesView();
        else
            LoadSquadView();
    }

    void LoadSquadView() => contentController.LoadContent(Squad, new TravelSquadPayload(playerConvoy!, LoadResourcesView));

    void LoadResourcesView()
    {
        var cargo = playerConvoy!.ConvoyPayload switch
        {
            BattleConvoyPayload battle => (battle.BattleReward, battle.LootItems),
            WarDepotConvoyPayload depot => (CrateRewards.Decode(null), depot.LootItems),
            _ => default,
        };
        if (cargo.LootItems is not null)
            contentController.LoadContent(Resources, new ConvoyResourcesPayload(cargo.Item1, cargo.LootItems, LoadSquadView));
    }
}
