/*
 * Answers requests about the map: which areas there are, what lies in a part of one, and where the
 * player's base enters, leaves or moves. Views remembers what a session watches. Watch sets such a
 * view, Move with a listener request shifts it, and Look describes a part without remembering it.
 * Enter settles a player without a home, while Exit and the other Move hand their work to Change,
 * which does the common checks and takes back what was refused.
 */
namespace Kelvarn.Service.Map;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.People;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Shows players the map where they look, and gives their bases a place on it.</summary>
sealed class AreaRequests(
    Land land,
    Views views,
    Settlement settlement,
    Relocations relocations,
    Roster players,
    Crowd crowd,
    World world,
    Rules rules,
    TimeProvider time) : IRequests
{
    public RspAreas List(Session session, ReqAreas request) => new(Error.NONE, [.. land.Areas.Select(area => area.Name)]);

    public RspAreaListenerRegister Watch(Session session, ReqAreaListenerRegister request)
    {
        if (Read(request.Area, request.Options, out var view) is var error && error != Error.NONE)
            return new RspAreaListenerRegister(error, request.Area);
        views.Set(session, view);
        return new RspAreaListenerRegister(Error.NONE, request.Area, Describe(view));
    }

    /// <summary>
    /// The answer is the same whether or not the session was watching the area.
    /// </summary>
    public RspAreaListenerUnregister Unwatch(Session session, ReqAreaListenerUnregister request)
    {
        views.Remove(session, request.Area);
        return new RspAreaListenerUnregister(Error.NONE, request.Area);
    }

    /// <summary>The player looks elsewhere, and hears what he sees there and what he doesn't see any more.</summary>
    public RspAreaListenerUpdate Move(Session session, ReqAreaListenerUpdate request)
    {
        // There has to be a view from Watch, since the request brings a new corner and nothing
        // else about the part shown.
        if (views.Find(session, request.Area) is not { } before)
            return new RspAreaListenerUpdate(Error.INVALID_AREA);
        if (ReadTile(request.Info) is not { } corner)
            return new RspAreaListenerUpdate(Error.INVALID_LOCATION_FORMAT);
        // X and Y are replaced, and the other two numbers of the rectangle stay as they were
        // registered.
        var after = before with { Tiles = before.Tiles with { X = corner.X, Y = corner.Y } };
        views.Set(session, after);
        // The same question is asked both ways round: the new view against the old one gives what
        // comes into sight, the old against the new what goes out of it. The player is sent this
        // before the request is answered.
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
        // Somebody with a home in another area isn't settled a second time. He skips this block
        // and is rejected below, when he has no place in the area he asked for.
        if (player.Areas.Count == 0)
        {
            // The place is looked for after the crowd is complete, and the arrival follows once
            // Welcome has been given that place.
            crowd.Complete();
            settlement.Welcome(player, area, settlement.FindAmongOthers(area));
            relocations.Arrive(new Turn(player, rules.Tables, time.Now), area);
        }
        if (!player.Get<Places>().Locations.TryGetValue(area.Name, out var home))
            return new RspAreaEnter(Error.REJECTED);
        return new RspAreaEnter(
            Error.NONE,
            player.TakeNewsAndPlaces(),
            Document.ToBytes(new EnteredArea(new Tile(home.X, home.Y), area.Map)));
    }

    /// <summary>Whoever gives up his home can enter any area as newcomers do.</summary>
    public RspAreaExit Exit(Session session, ReqAreaExit request)
    {
        // The player comes back through the out parameter, and his news is taken only when the
        // change went through.
        var refused = Change(session, request.Name, request.Layer, relocations.Leave, out var player);
        return refused == Error.NONE ? new RspAreaExit(refused, player.TakeNewsAndPlaces()) : new RspAreaExit(refused);
    }

    /// <summary>Moves the player's base, as an item does that he has to have.</summary>
    public RspAreaMove Move(Session session, ReqAreaMove request)
    {
        if (ReadTile(request.Loc) is not { } tile)
            return new RspAreaMove(Error.INVALID_LOCATION_FORMAT);
        // Relocate's answer is reduced to its refusal, which is null when the base has moved. That
        // is the form Change expects.
        var refused = Change(
            session, request.Name, request.Layer, turn => relocations.Relocate(turn, new TargetedRelocate(tile)).Refusal, out var player);
        // The requested tile can be sent back as the new home because nothing was refused. The
        // area can't be null here, as Change has already found it.
        return refused == Error.NONE
            ? new RspAreaMove(refused, player.TakeNewsAndPlaces(), Document.ToBytes(new EnteredArea(tile, land.FindArea(request.Name)!.Map)))
            : new RspAreaMove(refused);
    }

    /// <summary>Has something done with the player's base in this area. What is refused has changed nothing.</summary>
    Error Change(Session session, string name, sbyte layer, Func<Turn, Refused?> change, out Player player)
    {
        // Set before the first check, so the out parameter has its value on the ways that end in
        // an error, too.
        player = players.Get(session.Player!.Value);
        if (land.FindArea(name) is null)
            return Error.INVALID_AREA;
        if (layer != Region.Homes)
            return Error.INVALID_LAYER;
        // Exit and Move need a base that is already in this area. Getting one is up to Enter.
        if (!player.Areas.Contains(name))
            return Error.KEY_NOT_IN_LAYER;
        if (change(new Turn(player, rules.Tables, time.Now)) is not { } refusal)
            return Error.NONE;
        // The change may have begun its work before it refused, so the whole piece of work is
        // undone. Callers should not go on with the player after an error.
        world.TakeBack();
        return refusal.Code;
    }

    /// <summary>Places come as points, or as documents behind a byte of their own.</summary>
    static Tile? ReadTile(byte[]? place) => Point.Deserialize(place) is Point2i point ? new Tile(point.X, point.Y)
        : place is [0, _, ..] && Document.TryRead<Tile>(place[1..], out var tile) ? tile
        : null;

    /// <summary>
    /// Turns a name and optional bounds into a view. The view means something only when the result
    /// is Error.NONE; otherwise it is the default one, whose fields must not be used.
    /// </summary>
    Error Read(string name, byte[]? bounds, out View view)
    {
        view = default;
        if (land.FindArea(name) is not { } area)
            return Error.INVALID_AREA;
        // No bounds at all mean the whole land. Bytes that hold something other than a Point4i
        // become null and are refused below.
        var tiles = bounds is null ? new Point4i(0, 0, Land.Size, Land.Size) : Point.Deserialize(bounds) as Point4i;
        if (tiles is null)
            return Error.INVALID_LOCATION_FORMAT;
        view = new View(area.Name, tiles);
        return Error.NONE;
    }

    /// <summary>
    /// The area is certain to be found, because the views passed here come from Read, which has
    /// looked it up by the same name.
    /// </summary>
    PayloadArea Describe(View view) => land.FindArea(view.Area)!.Describe() with { Incoming = land.In(view) };
}
