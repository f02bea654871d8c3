namespace Kelvarn.Map;

using System.Globalization;
using System.Numerics;
using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.ResourceArea;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <param name="CollectAction">Called when the player wants to have the load.</param>
/// <param name="DeselectAction">Takes the mark off the tile.</param>
public sealed record ConvoyPopupData(
    Vector2 TilePosition, string ResourceTileDefinitionId, Action? CollectAction = null, Action? DeselectAction = null);

/// <summary>
/// A field of the map, or the player's truck there: what he could get, then how far the truck is, then its load. It goes on from one
/// to the next by itself.
/// </summary>
public sealed class ConvoyPopup : TileOptionPopup<ConvoyPopupData>, IUpdated
{
    readonly Holder picture;
    readonly Paragraph story;
    readonly WaitBar progress;
    readonly HorizontalLayout numbers;
    readonly Cell goods;
    readonly Cell capacity;
    readonly Cell trucks;
    readonly Cell rivals;
    readonly Obstacle noTrucks;
    readonly DefaultPopupPromp prompt;
    Coord gameCoord;
    ResourceTileDefinition definition = null!;
    ResourceTruck? resourceTruck;
    Convoy? convoy;
    State<ConvoyState>? convoyState;
    ConvoyPopupState popupState;

    public enum ConvoyPopupState
    {
        None = 0,
        Depleted = 1,
        Send = 2,
        Traveling = 3,
        Gathering = 4,
        Returning = 5,
        ReadyToCollect = 6,
    }

    public ConvoyPopup()
    {
        Panel.AddChildren(
            new ReadingLine
            {
                Spacing = 16,
                Children = [picture = new Holder { Size = new(196, 132) }, story = new Paragraph { Grow = new(1, 0) }],
            },
            progress = new WaitBar { Active = false },
            numbers = new HorizontalLayout
            {
                Spacing = 6,
                Children =
                [
                    goods = new Cell { Name = "Goods" },
                    capacity = new Cell("convoy") { Name = "Capacity" },
                    trucks = new Cell("truck") { Name = "Trucks" },
                    rivals = new Cell("alliance") { Name = "Rivals" },
                ],
            },
            noTrucks = new Obstacle { Picture = { Sprite = Sign.Find("truck") }, Way = OnManageClicked },
            prompt = new DefaultPopupPromp { Height = 68 });
    }

    protected override float Shown => 0.66f;

    static PlayerSystem Player => PlayerSystem.Instance;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>None when the field is used up, or lies beyond what the player is told of.</summary>
    ResourceInfo? Field => MapSystem.Instance.GetResouceInfo(gameCoord);

    /// <summary>Others are loading all that is left: a truck would drive for nothing.</summary>
    bool IsTaken => Field?.Unclaimed < 1;

    string GoodsName => NameGoods(definition);

    /// <summary>What trucks bring from there, as it stands within a sentence.</summary>
    public static string NameGoods(ResourceTileDefinition field) => field.HoldsCrates ? Localization.Get("FIELD_CRATES") : Localization.Get(
        Tables.InventoryItems.Find(field.Type.ToLowerInvariant())?.LocalizationKey ?? field.LocalizationKey)
        .ToLower(CultureInfo.CurrentCulture);

    public override void StartPopup()
    {
        gameCoord = new Coord((int)Data.TilePosition.X, (int)Data.TilePosition.Y);
        if (Tables.ResourceTiles.Find(Data.ResourceTileDefinitionId) is not { } known)
        {
            Complete();
            return;
        }
        definition = known;
        Panel.Title = Phrase.Key(definition.LocalizationKey);
        picture.AddChildren(new TruckPicture(definition.Type) { Inset = 0 });
        (goods.Icon, goods.IconColour) = (Goods.SignOf(definition.Type), Goods.ColourOf(definition.Type));
        LoadCoordBox(Data.TilePosition);
        UpdateConvoyState();
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateConvoyState());
    }

    public void Update()
    {
        if (convoyState?.IsExpired() == true || (popupState == ConvoyPopupState.Send && Field?.IsDepleted != false))
            UpdateConvoyState();
        else if (popupState == ConvoyPopupState.Send && prompt.IsInteractable == IsTaken)
            ShowSendConvoyPopup();
    }

    protected override void Destroyed() => Data?.DeselectAction?.Invoke();

    /// <summary>Finds the player's truck for this field, and shows how far it is.</summary>
    void UpdateConvoyState()
    {
        (resourceTruck, convoy, convoyState) = (null, null, null);
        foreach (var truck in Player.PlayerResourceTrucks.ActiveResourceTrucks)
        {
            if (Player.PlayerConvoys.Convoys.GetValueOrDefault(truck.MobilizationId) is { } journey && journey.Target == gameCoord)
                (resourceTruck, convoy, convoyState) = (truck, journey, journey.StateAt(Manager.ServerNowUtc));
        }
        if (convoy is null && Field?.IsDepleted != false)
        {
            Complete();
            return;
        }
        progress.Timer = convoyState;
        var state = convoy is null ? ConvoyPopupState.Send : convoyState switch
        {
            null => ConvoyPopupState.ReadyToCollect,
            { Name: ConvoyState.travel_to_tile } => ConvoyPopupState.Traveling,
            { Name: ConvoyState.gathering } => ConvoyPopupState.Gathering,
            { Name: ConvoyState.travel_to_home } when convoyState.IsExpired() => ConvoyPopupState.ReadyToCollect,
            _ => ConvoyPopupState.Returning,
        };
        if (state != popupState)
            Show(popupState = state);
        else if (state == ConvoyPopupState.Gathering)
            ShowField(Field?.Amount ?? 0);
    }

    void Show(ConvoyPopupState state)
    {
        (noTrucks.Active, prompt.Active, prompt.IsInteractable) = (false, true, true);
        progress.Active = state is not (ConvoyPopupState.Send or ConvoyPopupState.ReadyToCollect);
        capacity.Active = trucks.Active = state == ConvoyPopupState.Send;
        rivals.Active = state is ConvoyPopupState.Send or ConvoyPopupState.Gathering;
        numbers.Active = state != ConvoyPopupState.Traveling;
        switch (state)
        {
            case ConvoyPopupState.Send:
                ShowSendConvoyPopup();
                break;
            case ConvoyPopupState.Traveling:
                story.Phrase = Phrase.Key("TILE_OPTION_POPUP_CONVOY_TRAVELING_BODY");
                OfferSpeedUp();
                break;
            case ConvoyPopupState.Gathering:
                story.Phrase = Phrase.Key("TILE_OPTION_POPUP_CONVOY_GATHERING_BODY", GoodsName);
                ShowField(Field?.Amount ?? 0);
                OfferSpeedUp();
                break;
            case ConvoyPopupState.Returning:
                story.Phrase = Phrase.Key("TILE_OPTION_POPUP_CONVOY_RETURNING_BODY");
                ShowLoad();
                OfferSpeedUp();
                break;
            case ConvoyPopupState.ReadyToCollect:
                story.Phrase = Phrase.Key("TILE_OPTION_POPUP_CONVOY_RETURNED_BODY");
                ShowLoad();
                prompt.Load(Phrase.Key("TILE_OPTION_POPUP_COLLECT"), OnCollectClicked, "crate");
                break;
        }
    }

    void ShowSendConvoyPopup()
    {
        var field = Field!;
        var home = MapSystem.Instance.LocalPlayerLocation ?? Player.PlayerLocation.HomeLocation;
        var bonuses = TruckRules.GetBonuses(Tables, Player.PlayerBonuses.Bonuses, definition);
        var travel = TruckRules.GetTravelTime(Tables, home, gameCoord, bonuses);
        var gather = TruckRules.GetGatherTime(Tables, definition, field.Amount, field.GatherTime, bonuses);
        var time = TimeUtility.TimeToDisplayStringConverter((long)(travel + travel + gather), false);
        story.Phrase = IsTaken ? Phrase.Key("REFUSED_FIELD_TAKEN") : Phrase.Key("TILE_OPTION_POPUP_CONVOY_SEND_BODY", GoodsName);
        ShowField(field.Amount - field.CalculateConsumedResources());
        var load = Math.Clamp(field.Unclaimed, 0, TruckRules.GetCapacity(Tables, definition, bonuses));
        (capacity.Amount, capacity.Note) = (StringUtility.FancyFormat(load), Phrase.Key("CONVOY_POPUP_CAPACITY"));
        var free = Player.PlayerResourceTrucks.AvailableResourceTrucks;
        (trucks.Amount, trucks.Note) =
            ($"{Math.Max(free, 0)}/{TruckRules.CountTrucks(Tables, bonuses)}", Phrase.Key("CONVOY_POPUP_TRUCKS_FREE"));
        trucks.AmountColour = free > 0 ? Palette.Text : Palette.Red;
        (noTrucks.Active, prompt.Active, prompt.IsInteractable) = (free < 1, free > 0, !IsTaken);
        // One that is back is free once it is unloaded, and that can be done where the row leads.
        var isOneBack = Player.PlayerResourceTrucks.ActiveResourceTrucks.Any(QueueManagerUtility.IsBack);
        noTrucks.Need = Phrase.Key(isOneBack ? "TILE_OPTION_POPUP_CONVOY_RETURNED_BODY" : "TILE_OPTION_POPUP_NO_CONVOYS_AVAILABLE");
        prompt.Load(Phrase.Key("TILE_OPTION_POPUP_GATHER_TIME", time), OnGatherClicked, "convoy");
    }

    void ShowField(int left)
    {
        (goods.Amount, goods.Note) = (StringUtility.FancyFormat(left), Phrase.Key("CONVOY_POPUP_LEFT"));
        var others = Field?.Convoys.GetValueOrDefault(Journey.Gathering)?.Count(truck => !truck.IsPlayerOwnedConvoy()) ?? 0;
        (rivals.Amount, rivals.Note) = ($"{others}", Phrase.Key("CONVOY_POPUP_RIVALS"));
    }

    void ShowLoad() =>
        (goods.Amount, goods.Note) = (StringUtility.FancyFormat((long)convoy!.GetGatheredResources()), Phrase.Key("CONVOY_POPUP_LOAD"));

    void OfferSpeedUp() => prompt.Load(Phrase.Key("TILE_OPTION_POPUP_SPEED_UP"), OnSpeedUpMobilizationClicked, "speed_up");

    void OnGatherClicked()
    {
        if (ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.RESOURCE_GATHERING))
            return;
        // One tap is one truck.
        prompt.Clicked = null;
        RequestSystem.Instance.SendMobilization(gameCoord, ConvoySent, error =>
        {
            if (!IsAlive)
                return;
            prompt.Clicked = OnGatherClicked;
            Refusal.Show(error, "lod2_send_mobilization");
        });
    }

    void ConvoySent(string response)
    {
        if (Player.PlayerConvoys.Convoys.GetValueOrDefault(response) is { } sent)
            AnalyticsSystem.Existing?.ConvoyDeployed(sent);
    }

    void OnManageClicked()
    {
        Complete();
        LOD2HudController.Instance?.OnExplorationManagerTapped();
    }

    void OnSpeedUpMobilizationClicked()
    {
        if (convoy is not { } hastened)
            return;
        Complete();
        Player.FindActivity(ActivityKind.Convoy, hastened.Id)?.OpenSpeedUp();
    }

    void OnCollectClicked()
    {
        // Afterwards nobody knows the journey any more.
        if (resourceTruck is not { } truck || convoy is not { } journey)
            return;
        if (ResourceAreaController.Unload(truck, journey))
            Complete();
        Data.CollectAction?.Invoke();
    }
}

/// <summary>A truck with what it brings, on the road.</summary>
public sealed class TruckPicture : Holder
{
    public TruckPicture(string goods) => AddChildren(
        new Image(Rays.Sand) { Inset = 0, Cut = new(12), TakesPointer = false },
        new ModelWindow(JourneyArt.ModelOf(goods)) { Inset = 0, Distance = 0.9f, Background = Colour.Clear, Side = Palette.DarkBlue },
        new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
}
