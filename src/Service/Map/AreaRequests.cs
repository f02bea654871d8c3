namespace Kelvarn.Service.Map;

using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.People;
using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Shows players the map where they look, and gives their bases a place on it.</summary>
sealed class AreaRequests(Land land, Views views, Settlement settlement, Roster players, Crowd crowd) : IRequests
{
    public RspAreas List(Session session, ReqAreas request) => new(Error.NONE, [.. land.Areas.Select(area => area.Name)]);

    public RspAreaListenerRegister Watch(Session session, ReqAreaListenerRegister request)
    {
        if (Read(request.Area, request.Options, out var view) is var error && error != Error.NONE)
            return new RspAreaListenerRegister(error, request.Area);
        views.Set(session, view);
        return new RspAreaListenerRegister(Error.NONE, request.Area, Describe(view));
    }

    public RspAreaListenerUnregister Unwatch(Session session, ReqAreaListenerUnregister request)
    {
        views.Remove(session, request.Area);
        return new RspAreaListenerUnregister(Error.NONE, request.Area);
    }

    /// <summary>The player looks elsewhere, and hears what he sees there and what he doesn't see any more.</summary>
    public RspAreaListenerUpdate Move(Session session, ReqAreaListenerUpdate request)
    {
        if (views.Find(session, request.Area) is not { } before)
            return new RspAreaListenerUpdate(Error.INVALID_AREA);
        if (Point.Deserialize(request.Info) is not Point2i corner)
            return new RspAreaListenerUpdate(Error.INVALID_LOCATION_FORMAT);
        var after = before with { Tiles = before.Tiles with { X = corner.X, Y = corner.Y } };
        views.Set(session, after);
        session.Push(new MsgAreaListenerUpdate(
            request.Area, new PayloadArea(Incoming: land.In(after, before), Outgoing: land.In(before, after))));
        return new RspAreaListenerUpdate(Error.NONE);
    }

    public RspAreaSync Look(Session session, ReqAreaSync request) =>
        Read(request.Area, request.Data, out var view) is var error && error != Error.NONE
            ? new RspAreaSync(error, request.Area)
            : new RspAreaSync(Error.NONE, request.Area, Describe(view));

    /// <summary>A player who has no home yet gets one. Whoever has one hears where it is.</summary>
    public RspAreaEnter Enter(Session session, ReqAreaEnter request)
    {
        if (land.FindArea(request.Name) is not { } area)
            return new RspAreaEnter(Error.INVALID_AREA);
        var player = players.Get(session.Player!.Value);
        if (player.Areas.Count == 0)
        {
            crowd.Complete();
            settlement.Welcome(player, area, settlement.FindAmongOthers(area));
        }
        if (!player.Get<Places>().Locations.TryGetValue(area.Name, out var home))
            return new RspAreaEnter(Error.REJECTED);
        return new RspAreaEnter(
            Error.NONE,
            (player.TakeNews() ?? new PayloadPlayer()) with { Areas = player.Areas },
            Document.ToBytes(new EnteredArea(new Tile(home.X, home.Y), area.Map)));
    }

    Error Read(string name, byte[]? bounds, out View view)
    {
        view = default;
        if (land.FindArea(name) is not { } area)
            return Error.INVALID_AREA;
        var tiles = bounds is null ? new Point4i(0, 0, Land.Size, Land.Size) : Point.Deserialize(bounds) as Point4i;
        if (tiles is null)
            return Error.INVALID_LOCATION_FORMAT;
        view = new View(area.Name, tiles);
        return Error.NONE;
    }

    PayloadArea Describe(View view)
    {
        var area = land.FindArea(view.Area)!;
        return new PayloadArea(
            new InfoArea(area.Name, area.Map, AreaCategory.GRID_SQUARE, "open", 1),
            Document.ToBytes(new AreaFacts(area.Title, area.Map)),
            Incoming: land.In(view));
    }
}
