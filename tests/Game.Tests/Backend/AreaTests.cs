namespace Kelvarn.Tests;

using Kelvarn.Documents;
using MessagePack;
using Quorvel;
using Quorvel.App;

public class AreaTests : GameFixture
{
    static readonly InfoArea info = new("map", "zone", AreaCategory.GRID_SQUARE, "open", 3);
    static readonly Point4i view = new(0, 0, 9, 9);

    readonly Peer peer = new();
    readonly List<string> heard = [];

    public AreaTests()
    {
        var transport = new Quorvel.Transport.Manager(peer);
        transport.Launch(_ => { });
        Manager.Instance.ProtoArea.TransManager = transport;
    }

    static AreaEntity Base(long key, int x, int y) =>
        new(key, AreaEntityType.PLAYER, new Point2i(x, y).Serialize(), Map(("name", "Zoë")));

    static byte[] Map(params (string Key, object? Value)[] entries) =>
        MessagePackSerializer.Serialize(entries.ToDictionary(entry => entry.Key, entry => entry.Value));

    Area Watch(PayloadArea payload)
    {
        Area.RegisterListener("map", view, (area, err) =>
        {
            heard.Add($"watched {err}");
            area?.Register(Ear.Make<IAreaDelegate>(heard));
            area?.Register(Ear.Make<IAreaEntityDelegate>(heard));
        });
        peer.Say(new RspAreaListenerRegister(Error.NONE, "map", payload), peer.Numbers.Last());
        return Area.Instance("map")!;
    }

    void Hears(Action happens, params string[] expected)
    {
        heard.Clear();
        happens();
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void Whoever_watches_an_area_hears_what_stands_in_it_and_whatever_changes()
    {
        var first = new PayloadArea(info, Map(("weather", "dry")), Incoming: [[Base(7, 1, 2)], [], [Base(8, 3, 4)]]);
        Hears(
            () => Watch(first),
            "watched NONE",
            "OnAreaEntityEnter map 0 (1 2) PLAYER 7 name => Zoë",
            "OnAreaEntityEnter map 2 (3 4) PLAYER 8 name => Zoë");
        Assert.Equal(("dry", 3), (Area.Instance("map")!.Property("weather"), Area.Instance("map")!.Layers));

        var change = new PayloadArea(
            Props: Map(("weather", null)),
            Incoming: [[Base(9, 5, 5)]],
            Outgoing: [[Base(7, 1, 2)]],
            Updated: [[], [Base(8, 3, 4)]]);
        Hears(
            () => peer.Say(new MsgAreaListenerUpdate("map", change)),
            "OnAreaUpdated map",
            "OnAreaEntityEnter map 0 (5 5) PLAYER 9 name => Zoë",
            "OnAreaEntityExit map 0 (1 2) PLAYER 7",
            "OnAreaEntityUpdated map 1 (3 4) PLAYER 8 name => Zoë");
        Hears(
            () => peer.Say(new MsgAreaEntityMove("map", 0, Base(9, 6, 5), new Point2i(5, 5).Serialize())),
            "OnAreaEntityMove map 0 (6 5) (5 5) PLAYER 9");
        Hears(
            () => peer.Say(new MsgAreaEntityUpdate("map", 0, new AreaEntity(1, AreaEntityType.ELEMENT, Data: [5]))),
            "OnAreaEntityUpdated map 0 - ELEMENT 1 5");
        Hears(() => peer.Say(new MsgAreaDispatch("map", "storm", [5])), "OnAreaDispatch map storm 05");
        Hears(() => peer.Say(new MsgAreaDispatch("elsewhere", "storm", [5])));
        Hears(() => peer.Say(new MsgAreaDestroy("map")), "OnAreaDestroyed map");
        Assert.Empty(Area.Instances);
    }

    [Fact]
    public void An_area_that_is_watched_anew_takes_the_place_of_the_old_one()
    {
        var old = Watch(new PayloadArea(info));
        var area = Watch(new PayloadArea(info));
        Assert.NotSame(old, area);
        Hears(() => peer.Say(new MsgAreaDispatch("map", "storm")), "OnAreaDispatch map storm -");

        Hears(() =>
        {
            area.Sync(view, err => heard.Add($"synced {err}"));
            peer.Say(new RspAreaSync(Error.NONE, "map", new PayloadArea(info, Incoming: [[Base(7, 1, 2)]])), peer.Numbers.Last());
        }, "OnAreaUpdated map", "OnAreaEntityEnter map 0 (1 2) PLAYER 7 name => Zoë", "synced NONE");

        Hears(() =>
        {
            area.UnregisterListener(err => heard.Add($"left {err}"));
            peer.Say(new RspAreaListenerUnregister(Error.REJECTED, "map"), peer.Numbers.Last());
            area.UnregisterListener(err => heard.Add($"left {err}"));
            peer.Say(new RspAreaListenerUnregister(Error.NONE, "map"), peer.Numbers.Last());
        }, "left REJECTED", "OnAreaDestroyed map", "left NONE");
        Assert.Empty(Area.Instances);
    }

    [Fact]
    public void Places_travel_as_points_documents_or_bytes()
    {
        var place = new Purse(3);
        Area.MoveListener("map", new Point2i(5, 7));
        Area.MoveListener("map", place);
        Area.MoveListener("map", new byte[] { 9 });
        Area.MoveListener("map", null);
        var sent = peer.Sent.Select(frame => Wire.Message.Read<ReqAreaListenerUpdate>(frame.AsSpan()[Body(frame)]).Info);
        Assert.Equal([new Point2i(5, 7).Serialize(), [0, .. Document.ToBytes(place)], [9], null], sent);

        static Range Body(byte[] frame)
        {
            Wire.Frame.Read(frame, out var body);
            return body;
        }
    }
}
