/*
 * Plays two games in one process against one service and checks that what one player does reaches
 * the listeners of the other. The test's own game registers delegates that write into heard, and a
 * Neighbour acts as the second player. Hears ties the two together: it empties the list, lets
 * something happen and runs frames until a line arrives. This player logs in, enters the area and
 * joins the room before the other does, so that he is there to hear it.
 */
namespace Kelvarn.Tests;

using Kelvarn.Player;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;
using IChatDelegate = Quorvel.App.IChatDelegate;
using IMailboxDelegate = Quorvel.App.IMailboxDelegate;

public class NeighbourTests : SessionGame
{
    const string Home = "1", Room = "chat_1";

    readonly List<string> heard = [];

    public NeighbourTests() => Serve(parts => parts
        .AddSingleton(new CrowdSettings(IsWanted: false))
        .AddSingleton<IBeginning, Luggage>());

    /// <summary>
    /// Puts the item into the inventory when a player begins, so the neighbour has it by the time
    /// he calls the script of the same name.
    /// </summary>
    sealed class Luggage : IBeginning
    {
        public void Begin(Turn turn) => turn.Player.Inventory.Add("random_relocate", 1);
    }

    /// <summary>
    /// Looks up LocalPlayer when it is called, so it moves whichever player's game is current: this
    /// one under Await, the neighbour under other.Await.
    /// </summary>
    static void Settle(ReqDel done) => Manager.LocalPlayer!.AreaEnter(Home, 0, null, null, (_, err) => done(err));

    /// <summary>
    /// Exactly one line may arrive; a second one fails the test. The expected text is a beginning
    /// because the ends hold changing values such as times.
    /// </summary>
    void Hears(Action happens, string expected)
    {
        // Cleared before the action, since the action may itself run frames and the line may
        // already have come when it returns.
        heard.Clear();
        happens();
        Until(() => heard.Count > 0);
        Assert.StartsWith(expected, Assert.Single(heard));
    }

    [Fact]
    public void Two_players_see_each_others_moves_lines_and_mails()
    {
        LogIn();
        using var other = new Neighbour(this);
        var name = Manager.LocalPlayer!.Name;
        var key = other.Do(() => Manager.LocalPlayer!.Key);
        Assert.Equal(Error.NONE, Await(Settle));
        Assert.Equal(Error.NONE, Await(done => Area.RegisterListener(Home, new Point4i(0, 0, 2000, 2000), (area, err) =>
        {
            area?.Register(Ear.Make<IAreaEntityDelegate>(heard));
            done(err);
        })));
        Assert.StartsWith($"OnAreaEntityEnter 1 0 ", Assert.Single(heard));
        Hears(() => Assert.Equal(Error.NONE, other.Await(Settle)), "OnAreaEntityEnter 1 0 ");
        Assert.Contains($" PLAYER {key} ", heard[0]);
        Hears(() => other.Await(done => Manager.LocalPlayer!.ScriptRequest<MsgPackMap>(
            "random_relocate", new RandomRelocate(), (_, _, err) => done(err))), "OnAreaEntityMove 1 0 ");

        Manager.LocalChat.Register(Ear.Make<IChatDelegate>(heard));
        Assert.Equal(Error.NONE, Await(done => Chat.Room.Join(Room, done)));
        Hears(() => other.Await(done => Chat.Room.Join(Room, done)), $"OnChatRoomJoin {Room} {name}");
        // The name was read from this player although the other one speaks: neither has set a
        // name, and the check relies on both bearing the same. The key in the history below tells
        // them apart.
        Hears(
            () => other.Await(done => Chat.Room.Message(Room, "Привет", null, done)),
            $"OnChatRoomMessage {Room} {name}: Привет at ");
        ChatMsg[]? history = null;
        Await(done => Chat.Room.LastMessages(Room, 20, (lines, err) =>
        {
            history = lines;
            done(err);
        }));
        // The pattern with var matches whatever it is given; it just names the single line inside
        // the expression.
        Assert.Equal((key, "Привет"), Assert.Single(history!) is var line ? (line.Player.Key, line.Text) : default);

        var self = Manager.LocalPlayer.Key;
        Manager.LocalMailbox!.Register(Ear.Make<IMailboxDelegate>(heard));
        Hears(
            () => other.Await(done => Manager.LocalMailbox!.Send(self, "War", "Come!", null, -1, null, done)),
            "OnMailReceived");
        // Letters with sender key 0 are passed over, so the mailbox may hold some besides the
        // neighbour's.
        var mail = Assert.Single(Manager.LocalMailbox.Info.Mail, letter => letter.FromKey != 0);
        Assert.Equal((key, "War"), (mail.FromKey, mail.Title));
        Hears(() => Await(done => Manager.LocalMailbox.Delete(mail.MailKey, done)), $"OnMailRemoved {mail.MailKey}");
    }
}
