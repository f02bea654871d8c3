/*
 * Tests the mailbox and the chat without a service: a Peer takes its place at the other end of the
 * transport. Say with a number answers the request that bore it, and Say without one is news
 * nobody asked for. What the listeners are told goes into a list, which Hears empties before each
 * step and then compares in order.
 */
namespace Kelvarn.Tests;

using Quorvel;
using Quorvel.App;
using IChatDelegate = Quorvel.App.IChatDelegate;
using IMailboxDelegate = Quorvel.App.IMailboxDelegate;

public class MailAndChatTests : GameFixture
{
    readonly Peer peer = new();
    readonly List<string> heard = [];

    public MailAndChatTests()
    {
        var transport = new Quorvel.Transport.Manager(peer);
        transport.Launch(_ => { });
        // Mailbox and chat must both get this transport before a test uses them, or their requests
        // wouldn't reach the peer.
        Manager.Instance.ProtoMailbox.TransManager = Manager.Instance.ProtoChat.TransManager = transport;
    }

    /// <summary>
    /// The time received grows with the key, so the order of keys is also the order of arrival.
    /// </summary>
    static InfoMailHead Head(long key) => new(key, 7, 8, Received: key * 1000, $"mail {key}");

    void Hears(Action happens, params string[] expected)
    {
        heard.Clear();
        happens();
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void A_mail_is_gone_once_it_is_used_and_back_in_its_place_when_that_fails()
    {
        var box = new Mailbox(new InfoMailbox(7, [Head(1), Head(2), Head(3), Head(4)]));
        List<string> answers = [];
        foreach (var (key, result) in new[]
        {
            (2, Error.REJECTED), (3, Error.REJECTED), (1, Error.NOT_FOUND), (4, Error.NONE),
        })
        {
            // The list is written down inside the answer, so a refused mail must be back in place
            // before the caller hears of it.
            box.Execute<object>(key, (data, err) =>
                answers.Add($"{data} {err} {string.Join(' ', box.Info.Mail.Select(head => head.MailKey))}"));
            // The mail is gone before the peer has answered.
            Assert.Null(box.GetMail(key));
            peer.Say(new RspMailExecute(result, key, [5]), peer.Numbers.Last());
        }
        // NOT_FOUND doesn't bring a mail back, as the service no longer has it. Without data the
        // line starts with a space.
        Assert.Equal([" REJECTED 1 2 3 4", " REJECTED 1 2 3 4", " NOT_FOUND 2 3 4", "5 NONE 2 3"], answers);

        box.Execute(2);
        box.Execute(3);
        // Both requests are still open when the line breaks. Their mails return in the old order.
        peer.Break(Error.NONE);
        Assert.Equal([2, 3], box.Info.Mail.Select(head => head.MailKey));
    }

    [Fact]
    public void The_mailbox_follows_what_the_service_says()
    {
        var box = new Mailbox(new InfoMailbox(7, [Head(1)]));
        box.Register(Ear.Make<IMailboxDelegate>(heard));
        Hears(() => peer.Say(new MsgMailboxUpdate(2, Head: Head(2))), "OnMailReceived InfoMailHead");
        Hears(() => peer.Say(new MsgMailboxUpdate(1, MailboxUpdateType.EXPIRED)), "OnMailRemoved 1");
        Hears(() =>
        {
            // Unlike Execute, Delete tells of the removal only after the service has agreed, and
            // the caller hears before the listeners do. A refusal removes nothing.
            box.Delete(2, err => heard.Add($"deleted {err}"));
            peer.Say(new RspMailDelete(Error.REJECTED, 2), peer.Numbers.Last());
        }, "deleted REJECTED");

        Mail? opened = null;
        box.Read(2, (mail, _) => opened = mail);
        peer.Say(new RspMailBody(Error.NONE, new InfoMailBody("Привет", [5])), peer.Numbers.Last());
        // The subject comes from the head already in the box, the text and data from the answer.
        Assert.Equal(("mail 2", "Привет", 5), (opened!.Subject, opened.Message, opened.Data));
        Hears(() =>
        {
            box.Delete(2, err => heard.Add($"deleted {err}"));
            peer.Say(new RspMailDelete(Error.NONE, 2), peer.Numbers.Last());
        }, "deleted NONE", "OnMailRemoved 2");
        Assert.Empty(box.Info.Mail);
    }

    [Fact]
    public void Chat_is_told_by_its_place_and_a_private_line_shows_at_once()
    {
        Manager.LocalChat.Register(Ear.Make<IChatDelegate>(heard));
        // One message carries both lines, and IsRoom decides which method each of them reaches.
        Hears(() => peer.Say(new MsgChatChannelMessages(
            [
                new ChatChannelMessage(PName: "Zoë", Channel: "all", Text: "Hi", Timestamp: 5),
                new ChatChannelMessage(PName: "Ann", Channel: "wolves", IsRoom: true, Text: "Ho", Timestamp: 6),
            ])),
            "OnChatChannelMessage all Zoë: Hi at 5", "OnChatRoomMessage wolves Ann: Ho at 6");
        Hears(() => peer.Say(new MsgChatChannelJoin("wolves", 8, "Ann", true)), "OnChatRoomJoin wolves Ann");
        Hears(() => peer.Say(new MsgChatChannelDestroy("all")), "OnChatChannelDestroy all");
        Hears(
            () => Chat.Player.Message(8, "Psst", null, 0, err => heard.Add($"sent {err}")),
            $"OnChatPrivateMessage : Psst at {Manager.ServerNowUtc}");
        // A refusal reaches the sender's callback, but the line already shown isn't taken back.
        Hears(() => peer.Say(new RspChatPrivateSendMessage(Error.REJECTED), peer.Numbers.Last()), "sent REJECTED");
    }
}
