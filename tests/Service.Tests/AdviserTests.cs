/*
 * Checks when the adviser's letters arrive and that players can't send letters marked as the
 * game's. A day passes by setting Clock forward and running RefreshDailyMissions; the mailbox is
 * then read again and filtered by tag. Both tests play against a service with the rules loaded
 * from Folder.
 */
namespace Kelvarn.Tests;

using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service;
using Quorvel;

/// <summary>The letters that new players get, day by day.</summary>
public class AdviserTests : ServiceFixture
{
    public AdviserTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task The_adviser_writes_once_a_day_and_waits_until_he_has_been_read()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await service.Give(new Reward("GuildsEmbassy", 9, "level"));
        Assert.Empty(await Letters());
        await NextDay();
        var first = Assert.Single(await Letters());
        await NextDay();
        // A day has passed, but the first letter is still unread, so no second one joins it.
        Assert.Single(await Letters());

        var before = await Wrenches();
        await ann.Run(new OpenMails([], [first]));
        // Opening the letter pays its two wrenches and brings the next letter at once, without
        // another day: two letters, and Index at 2.
        Assert.Equal(before + 2, await Wrenches());
        Assert.Equal(2, (await Letters()).Count);
        Assert.Equal(2, (await ann.Look<AdviserLetters>()).Index);

        async Task NextDay()
        {
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(1));
            await ann.Run(new RefreshDailyMissions());
        }

        // Other mail may lie in the box as well, so only letters with this third tag count.
        async Task<List<long>> Letters() =>
            [.. (await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail.Where(head => head.Tags![2] == "tutorial_mail").Select(head => head.MailKey)];

        async Task<long> Wrenches() => (await ann.Look<Toolbox>()).Wrenches;
    }

    [Fact]
    public async Task Nobody_writes_in_the_name_of_the_game()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var letter = new ReqMailSend(ann.Key, "All of this is yours now", Tags: ["", "welcome_letter", "system_reward"]);
        Assert.Equal(Error.REJECTED, (await ann.Ask<RspMailSend>(letter)).Results);
        // The same letter to the same player goes through with harmless tags, so the refusal above
        // was due to the tags alone.
        Assert.Equal(Error.NONE, (await ann.Ask<RspMailSend>(letter with { Tags = ["", "hello"] })).Results);
    }
}

[Documents.Document]
public sealed partial record Toolbox([Documents.Key("inv_speedup_repair_15m")] long Wrenches);
