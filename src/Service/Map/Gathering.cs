namespace Kelvarn.Service.Map;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>Sends trucks to the fields of the map, and empties them when they are back.</summary>
sealed class Gathering(Marches marches, Land land, Claims claims, Rules rules) : IScripts, ITraveller, IBeginning
{
    public IReadOnlyList<string> Types => [Journey.Gathering];

    /// <summary>Each truck that the player owns has its place in his yard.</summary>
    public void Begin(Turn turn)
    {
        var trucks = turn.Player.Get<TruckPool>().Trucks;
        var missing = TrucksOf(turn).Where(id => !trucks.ContainsKey(id)).ToList();
        if (missing.Count > 0)
            turn.Player.Set(new TruckPool(missing.Aggregate(trucks, (all, id) => all.With(id, new ResourceTruck(id, "")))));
    }

    static IEnumerable<string> TrucksOf(Turn turn) => Enumerable
        .Range(1, TruckRules.CountTrucks(turn.Tables, TruckRules.GetBonuses(turn.Tables, turn.GetBonuses())))
        .Select(number => number.ToString(CultureInfo.InvariantCulture));

    public Answer<string> Send(Turn turn, SendMobilization order)
    {
        var (player, tables, _) = turn;
        if (player.Get<Places>().Locations.FirstOrDefault() is not { Key: { } area, Value: { } home })
            return new Refused("no_home");
        if (!tables.Allows(player, MapZoneGroupDefinition.RESOURCE_GATHERING))
            return new Refused("not_from_this_zone");
        if (land.At(area, order.Target.X, order.Target.Y) is not { Type: AreaEntityType.ELEMENT } site || ReadField(site) is null)
            return new Refused("no_field");
        var trucks = player.Get<TruckPool>().Trucks;
        var free = TrucksOf(turn).FirstOrDefault(id => trucks.GetValueOrDefault(id) is not { MobilizationId.Length: > 0 });
        if (free is null)
            return new Refused("no_trucks");
        if (Marches.Of(player).Any(other => other.Journey.Type == Journey.Gathering
            && other.Journey.TargetX == order.Target.X && other.Journey.TargetY == order.Target.Y))
            return new Refused("already_gathering");
        if (SendTo(turn, area, new Coord(home.X, home.Y), site) is not { } journey)
            return new Refused("field_taken");
        player.Set(new TruckPool(trucks.With(free, new ResourceTruck(free, journey))));
        return journey;
    }

    /// <summary>Has somebody gather, whether or not he has trucks.</summary>
    /// <param name="most">He takes no more than that.</param>
    /// <returns>The id of the journey; nothing when others have taken all that there is.</returns>
    public string? SendTo(Turn turn, string area, Coord home, Landmark site, int most = int.MaxValue)
    {
        var (player, tables, now) = turn;
        if (ReadField(site) is not { } field || tables.ResourceTiles.Find(field.TuningId) is not { } kind)
            return null;
        var bonuses = TruckRules.GetBonuses(tables, turn.GetBonuses(), kind);
        var capacity = TruckRules.GetCapacity(tables, kind, bonuses);
        var load = Math.Min(Math.Min(capacity, most), field.Amount - field.Timeline.Sum(truck => truck.Amount));
        if (load < 1)
            return null;
        var tile = new Coord(site.Place.X, site.Place.Y);
        var way = Math.Max(1, (long)TruckRules.GetTravelTime(tables, home, tile, bonuses));
        var loading = Math.Max(1, (long)TruckRules.GetGatherTime(tables, kind, field.Amount, field.GatherTime, bonuses));
        var (arrival, departure) = (now + way, now + way + loading);
        var rate = load / (float)loading;
        var journey = new Journey(
            Journey.Gathering, player.Key, site.Key, home.X, home.Y, tile.X, tile.Y,
            [
                TimedState.Begin("1", Journey.ToTile, now, way),
                TimedState.Begin("2", Journey.AtTile, arrival, loading),
                TimedState.Begin("3", Journey.ToHome, departure, way),
            ]).Carrying(new TruckCargo(capacity, field.TuningId, rate, site.Key, load));
        var id = marches.Begin(player, area, journey);
        Keep(site, field with
        {
            Timeline = [.. field.Timeline, new GatheringOnMap(NameOf(player, id), load, arrival, departure, rate)],
            Convoys = field.Convoys.With(
                Journey.Gathering, [.. field.Convoys.GetValueOrDefault(Journey.Gathering) ?? [], journey.NameOnMap(player.Key, id)]),
        });
        return id;
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpMobilization order)
    {
        var (player, _, now) = turn;
        if (Marches.Find(player, order.MobilizationId) is not { Type: Journey.Gathering } journey || journey.IsOver(now))
            return new Refused("not_travelling");
        if (turn.TakeSpeedUps(InventoryItemDefinition.All, order.SpeedUps, order.Buy, out var saved) is { } refused)
            return refused;
        var faster = journey with { States = journey.States.Shorten(saved, now), Version = journey.Version + 1 };
        marches.Change(player, order.MobilizationId, faster);
        // Others see when he leaves the field to them. Whoever was called back has left it already.
        if (faster.States is [_, var loading, _] && FindField(journey) is var (site, field))
        {
            var name = NameOf(player, order.MobilizationId);
            Keep(site, field with
            {
                Timeline =
                [
                    .. field.Timeline.Select(truck =>
                        truck.ConvoyId == name ? truck with { Begin = loading.InitialTime, End = loading.FinalTime } : truck),
                ],
                Convoys = field.Convoys.With(Journey.Gathering,
                [
                    .. field.Convoys.GetValueOrDefault(Journey.Gathering, []).Select(other =>
                        other == journey.NameOnMap(player.Key, order.MobilizationId)
                            ? faster.NameOnMap(player.Key, order.MobilizationId)
                            : other),
                ]),
            });
        }
        return "ok";
    }

    /// <summary>Whoever has fetched crates is told what was in them.</summary>
    public Answer<MsgPackValue> Collect(Turn turn, CollectTruckResources order) =>
        FindReturned(turn, order.InstanceId, out var id) is { } refused ? refused
            : Unload(turn, order.InstanceId, id, out var crate) is { } full ? full
            : new MsgPackValue(crate is null ? "ok" : Document.ReadValue(Document.ToBytes(crate)));

    public Answer<string> Receive(Turn turn, ReceiveMobilization order)
    {
        var truck = turn.Player.Get<TruckPool>().Trucks.Values.FirstOrDefault(truck => truck.MobilizationId == order.MobilizationId);
        return FindReturned(turn, truck?.InstanceId ?? "", out var id) is { } refused
            ? refused
            : Unload(turn, truck!.InstanceId, id, out _) is { } full ? full : "ok";
    }

    public Answer<string> Discard(Turn turn, DiscardTruckResources order)
    {
        if (FindReturned(turn, order.InstanceId, out var id) is { } refused)
            return refused;
        Free(turn.Player, order.InstanceId, id);
        return "ok";
    }

    /// <summary>A truck that has not reached its field comes back as long as it was away, with nothing.</summary>
    public Answer<string> Cancel(Turn turn, CancelMobilization order)
    {
        var (player, _, now) = turn;
        var (_, id, journey) = Marches.Of(player).FirstOrDefault(other =>
            other.Journey.Type == Journey.Gathering && other.Journey.TargetX == order.X && other.Journey.TargetY == order.Y);
        // Who is called back twice isn't home at once.
        if (journey?.States.ElementAtOrDefault(journey.Passed)?.Name != Journey.ToTile)
            return new Refused("not_travelling");
        Leave(player, id, journey, taken: 0);
        var back = TimedState.Begin("3", Journey.ToHome, now, Math.Max(1, now - journey.States[0].InitialTime));
        marches.Change(player, id, (journey with { States = [back], Version = journey.Version + 1 })
            .Carrying(journey.GetCargo<TruckCargo>() with { Rate = 0, Load = 0 }));
        return "ok";
    }

    /// <summary>When a truck leaves a field, that is poorer by its load. What nobody plays empties itself at home.</summary>
    void ITraveller.Pass(Player player, string id, Journey journey, string phase)
    {
        if (phase == Journey.AtTile)
            Leave(player, id, journey, journey.GetCargo<TruckCargo>().Load);
        else if (phase == Journey.ToHome && !player.Get<TruckPool>().Trucks.Values.Any(truck => truck.MobilizationId == id))
            marches.End(player, id);
    }

    static Refused? FindReturned(Turn turn, string truck, out string id)
    {
        id = turn.Player.Get<TruckPool>().Trucks.GetValueOrDefault(truck)?.MobilizationId ?? "";
        return Marches.Find(turn.Player, id) is not { } journey ? new Refused("nothing_to_collect")
            : journey.HasArrived ? null
            : new Refused("not_back");
    }

    /// <summary>All of it is his, unless his stores are full: then it waits on the truck.</summary>
    /// <param name="crate">What was in crates, if he has fetched any.</param>
    Refused? Unload(Turn turn, string truck, string id, out Crate? crate)
    {
        crate = null;
        var cargo = Marches.Find(turn.Player, id)!.GetCargo<TruckCargo>();
        if (turn.Tables.ResourceTiles.Find(cargo.Field) is { } field && cargo.Load > 0)
        {
            if (field.HoldsCrates)
                crate = claims.Give(turn, ResourceTileDefinition.Crate, cargo.Load * field.Tier);
            else if (turn.Player.Inventory.Room(field.Type) == 0)
                return new Refused(BaseRefusals.StorageFull);
            else
                turn.Player.Inventory.Add(field.Type, cargo.Load);
            turn.Player.Count(Deeds.TrucksUnloaded);
        }
        Free(turn.Player, truck, id);
        return null;
    }

    void Free(Player player, string truck, string id)
    {
        marches.End(player, id);
        player.Set(new TruckPool(player.Get<TruckPool>().Trucks.With(truck, new ResourceTruck(truck, ""))));
    }

    /// <summary>The field is free of the truck, and gone when nothing is left in it.</summary>
    void Leave(Player player, string id, Journey journey, int taken)
    {
        if (FindField(journey) is not var (site, field))
            return;
        var rest = field with
        {
            Amount = field.Amount - taken,
            LastUpdate = journey.States[0].FinalTime,
            Timeline = [.. field.Timeline.Where(truck => truck.ConvoyId != NameOf(player, id))],
            Convoys = field.Convoys.With(Journey.Gathering,
                [.. field.Convoys.GetValueOrDefault(Journey.Gathering, []).Where(name => name != journey.NameOnMap(player.Key, id))]),
        };
        if (rest.Amount < 1)
            land.Remove(site);
        else
            Keep(site, rest);
    }

    static string NameOf(Player player, string id) => $"{player.Key}_{id}";

    (Landmark Site, ResourceOnMap Field)? FindField(Journey journey) =>
        land.Find(AreaEntityType.ELEMENT, journey.GetCargo<TruckCargo>().FieldKey) is { } site && ReadField(site) is { } field
            ? (site, field)
            : null;

    ResourceOnMap? ReadField(Landmark site) => Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Resource
        && Document.Read<ResourceOnMap>(site.Card) is var field && rules.Tables.ResourceTiles.Find(field.TuningId) is not null
            ? field
            : null;

    void Keep(Landmark site, ResourceOnMap field) => land.Put(site with { Card = Document.ToBytes(field) });
}
