/*
 * Sends scripts to a running service and checks both the answer and the changes that the client is
 * told of. Door lets the caller in and ties its session to a new player, on whose Fleet Harbour
 * then carries out RaiseFlag. The local Raise sends one script by name and gives back its response
 * beside the changed properties as text. The calls build on one another, because the fleet lives
 * on between them.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Document]
public sealed partial record Fleet([Key("ships")] int Ships, [Key("flag")] string? Flag = null);

[Script("raise_flag")]
public sealed partial record RaiseFlag([Key("flag")] string Flag) : IScript<int>;

public class ScriptTests : ServiceFixture
{
    /// <summary>Takes everybody in as a new player.</summary>
    sealed class Door(Roster players) : IRequests
    {
        [OpenToAll]
        public RspSysInfo LogIn(Session session, ReqSysInfo request)
        {
            session.Player = players.Add().Key;
            return new RspSysInfo(Error.NONE, "1");
        }
    }

    sealed class Harbour : IScripts
    {
        public Answer<int> Raise(Turn turn, RaiseFlag order)
        {
            var fleet = turn.Player.Get<Fleet>();
            // The fleet is set before the order is refused, so a refusal has something to undo.
            turn.Player.Set(fleet with { Ships = fleet.Ships + 1, Flag = order.Flag == "" ? null : order.Flag });
            return order.Flag == "skull" ? new Refused("no_piracy") : fleet.Ships + 1;
        }
    }

    [Fact]
    public async Task A_script_answers_and_tells_what_it_changed_and_one_that_refuses_changes_nothing()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts => parts.AddSingleton<IRequests, Door>().AddSingleton<IScripts, Harbour>());
        using var caller = await Caller.Connect(service.Address);
        await caller.Send(new ReqSysInfo("", ""), 1);
        await caller.Hear<RspSysInfo>();

        async Task<(object? Reply, string? Changes)> Raise(string script, byte[]? arguments)
        {
            await caller.Send(new ReqPlayerRequest(script, arguments), 2);
            var reply = await caller.Hear<RspPlayerRequest>();
            Assert.Equal((Error.NONE, script), (reply.Results, reply.Type));
            var data = (MsgPackMap)Document.ReadValue(reply.Data!)!;
            // Null stands for a reply without changes, which a refused script must give.
            var changes = reply.Player?.Props is { } props ? ((MsgPackMap)Document.ReadValue(props)!).PrettyPrint() : null;
            return (data.GetValue("response"), changes);
        }

        Assert.Equal((1, "ships => 1\nflag => red\n"), await Raise("raise_flag", Document.ToBytes(new RaiseFlag("red"))));
        Assert.Equal(("no_piracy", null), await Raise("raise_flag", Document.ToBytes(new RaiseFlag("skull"))));
        // Ships becomes 2 and not 3, which shows that the ship of the refused order was not kept.
        // The flag goes from red to null and so is no longer listed by its name.
        Assert.Equal((2, "NULL => NULL\nships => 2\n"), await Raise("raise_flag", Document.ToBytes(new RaiseFlag(""))));
        // The byte is a MessagePack number, from which no RaiseFlag can be read.
        Assert.Equal(("invalid_arguments", null), await Raise("raise_flag", [0x01]));
        Assert.Equal(("unknown_script", null), await Raise("sink_ships", null));
    }
}
