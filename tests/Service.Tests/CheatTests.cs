namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Service.Scripts;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>What players try who want more than is theirs, or who want to spoil the game for others.</summary>
public class CheatTests : ServiceFixture
{
    public CheatTests() => Rules = WorldRules.Make();

    [Fact]
    public async Task A_mail_brings_its_gift_once_even_to_who_forgets_that_he_read_it()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new PackParcel("gold", 5));
        var gold = ann.Welcome!.Player!.Base!.Meta!.Value;
        var key = (await ann.Await<MsgMailboxUpdate>()).MailKey;
        for (var i = 0; i < 3; i++)
        {
            await ann.Ask<RspMailExecute>(new ReqMailExecute(key));
            await ann.Run(new OpenMails([], [key]));
            await ann.Run(new DeleteMailFromCache(key.ToString()));
        }
        var everything = Message.Read<PayloadPlayer>((await ann.Ask<RspPlayerProfile>(new ReqPlayerProfile())).Data!);
        Assert.Equal(gold + 5, everything.Base!.Meta);
    }

    [Fact]
    public async Task A_letter_full_of_nonsense_keeps_no_gift_from_who_opens_all_his_mail()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var eve = await Caller.LogIn(service.Address, "eve");
        await eve.Ask<RspMailSend>(new ReqMailSend(ann.Key, "Look!", Data: [0xDB, 0xFF]));
        await ann.Run(new PackParcel("oil_pack", 1));
        var keys = (await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.Select(mail => mail.MailKey).ToList();
        Assert.Equal([true, false], (await ann.Run(new OpenMails([], keys))).Values.Select(content => content.ToObject() is null));
    }

    [Fact]
    public async Task Nobody_acts_for_another_by_saying_so()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var eve = await Caller.Connect(service.Address);
        Assert.Equal(Error.INVALID_STATE, (await eve.Ask<RspMailSend>(new ReqMailSend(ann.Key, "too early"))).Results);
        var account = await Caller.Ask(service.Address, "create", new { type = 0, name = "eve", pass = "secret" });
        Assert.Equal(Error.INVALID_TOKEN, (await eve.Ask<RspPlayerLogin>(new ReqPlayerLogin(1, ann.Key, account[0]))).Results);
        // The token was good for one attempt.
        Assert.Equal(
            Error.INVALID_TOKEN,
            (await eve.Ask<RspPlayerLogin>(new ReqPlayerLogin(1, long.Parse(account[3]), account[0]))).Results);

        using var real = await Caller.LogIn(service.Address, "real");
        await ann.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Ann"));
        Assert.Equal(Error.REJECTED, (await real.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Ann"))).Results);
        var forged = new ChatPrivateMessage(PKeySender: ann.Key, PNameSender: "ann", PKeyReceiver: ann.Key, Text: "me");
        await real.Send(new ReqChatPrivateSendMessage(forged), 1);
        var line = (await ann.Await<MsgChatPrivateMessages>()).Messages![0];
        Assert.Equal((real.Key, "NOT SET"), (line.PKeySender, line.PNameSender));
    }

    [Fact]
    public async Task A_player_who_came_back_elsewhere_does_nothing_more_in_the_old_place()
    {
        await using var service = await Start();
        using var old = await Caller.LogIn(service.Address, "ann");
        using var next = await Caller.LogIn(service.Address, "ann");
        // He hasn't read yet that it is over.
        await old.Send(new ReqPlayerNameSet("Ghost"), 1);
        while (await old.Hear() is var (frame, _))
            Assert.NotEqual(CommType.RSP_PLAYER_NAME_SET, frame.Type);
        await next.Ask<RspPlayerProfile>(new ReqPlayerProfile());
        using var last = await Caller.LogIn(service.Address, "ann");
        Assert.Equal("NOT SET", last.Welcome!.Player!.Base!.Name);
    }

    [Fact]
    public async Task Nobody_can_say_so_much_that_others_are_cut_off()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var eve = await Caller.LogIn(service.Address, "eve");
        var (text, data) = (new string('x', 900_000), new byte[900_000]);
        var marks = "Ann" + new string('\u0301', 100_000);
        ReqMailSend[] mails = [new(ann.Key, text), new(ann.Key, "", Tags: [text]), new(ann.Key, "", Data: data)];
        foreach (var mail in mails)
            Assert.Equal(Error.INVALID_DATA, (await eve.Ask<RspMailSend>(mail)).Results);
        var whisper = new ReqChatPrivateSendMessage(new ChatPrivateMessage(PKeyReceiver: ann.Key, Text: "", Data: data));
        Assert.Equal(Error.INVALID_DATA, (await eve.Ask<RspChatPrivateSendMessage>(whisper)).Result);
        var call = new ReqChatChannelSendMessage(new ChatChannelMessage(Channel: "chat_1", IsRoom: true, Text: "", Data: data));
        Assert.Equal(Error.INVALID_DATA, (await eve.Ask<RspChatChannelSendMessage>(call)).Result);
        Assert.Equal(Error.REJECTED, (await eve.Ask<RspPlayerNameSet>(new ReqPlayerNameSet(marks))).Results);
        Assert.Equal("unfit_country", await eve.WhyNot(new CreateGuild("Noise", "TAG", "", 0, text, "1", true)));
    }

    [Fact]
    public async Task A_new_alliance_inherits_neither_the_talk_nor_the_guests_of_one_that_ended()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        async Task<string> Found(Caller founder) =>
            (await founder.Run(new CreateGuild("Closed", "TAG", "", 1, "US", "1", false))).Id;
        var first = await Found(ann);
        var invitation = Document.ToBytes(new GuildScript(new InvitePlayer(bob.Key)));
        Assert.Equal(
            Error.NONE,
            (await ann.Ask<RspGroupRequest>(new ReqGroupRequest(first, GuildScript.Name, invitation))).Results);
        await ann.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(first));

        Assert.NotEqual(first, await Found(ann));
        Assert.Equal(Error.GROUP_DOES_NOT_EXISTS, (await bob.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(first))).Results);
    }

    [Fact]
    public async Task Documents_that_promise_more_than_they_hold_are_refused()
    {
        using var log = Log.Capture();
        await using var service = await Start();
        using var eve = await Caller.LogIn(service.Address, "eve");
        var deep = new byte[900_000];
        Array.Fill(deep, (byte)0x91);
        foreach (var document in new byte[][] { deep, [0xDF, 0x7F, 0xFF, 0xFF, 0xFF, 0xA1, 0x61], [0xC1], [] })
        {
            var reply = await eve.Ask<RspPlayerRequest>(new ReqPlayerRequest("create_guild", document));
            Assert.Equal("invalid_arguments", ((MsgPackMap)Document.ReadValue(reply.Data!)!).GetValue("response"));
        }
    }
}
