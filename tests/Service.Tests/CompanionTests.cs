namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Service.People;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class CompanionTests : ServiceFixture
{
    public CompanionTests() => Rules = WorldRules.Make();

    [Theory]
    [InlineData("hola, ¿alguien tiene acero?", "es", "steel")]
    [InlineData("Привет всем", "ru", "hello")]
    [InlineData("شكرا يا أصدقاء", "ar", "thanks")]
    [InlineData("high walls, no tyres", "en", "talk")]
    [InlineData("meet at x:12 y:34", "en", "place")]
    [InlineData("ok", null, "talk")]
    [InlineData("why?", "en", "question")]
    public void People_understand_what_is_said(string text, string? language, string occasion)
    {
        var heard = Hearing.Of(text);
        Assert.Equal((language, occasion), (heard.Language, heard.Occasion));
    }

    [Fact]
    public async Task Whoever_joins_an_alliance_is_greeted_by_one_of_them()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        for (var second = 0; second < 40; second++)
            await Wait(ann, TimeSpan.FromSeconds(1));
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        var alliance = "";
        foreach (var each in await ann.Run(new GetAvailableGuilds(1, 100)))
            alliance = await ann.Run(new GetGuildSummary(each.Key)) is { Recruitment: 1 } ? each.Key : alliance;
        await ann.Run(new SubmitApplication(alliance));
        await Wait(ann, TimeSpan.FromMinutes(3));
        Assert.Equal(alliance, await ann.Run(new GetGuildName()));
        await Wait(ann, TimeSpan.FromSeconds(26));
        var said = (await ann.Ask<RspChatChannelMessages>(new ReqChatChannelMessages($"Guild_{alliance}", -1, -1, false))).Messages!;
        // Without a name of her own she is called by what she does.
        string[] names = ["commander", "comandante", "командир"];
        Assert.Single(said, line => names.Any(name => line.Text!.Contains($" {name}", StringComparison.Ordinal)));
    }

    async Task Wait(Caller caller, TimeSpan time)
    {
        Clock.Set(Clock.GetUtcNow() + time);
        await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
    }

    [Fact]
    public async Task Whoever_is_spoken_to_answers_once_and_in_the_players_language()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        for (var second = 0; second < 40; second++)
            await Wait(ann, TimeSpan.FromSeconds(1));
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        await Wait(ann, TimeSpan.FromSeconds(1));
        var before = await Read();

        foreach (var said in new[] { "привет", "у меня кончилась сталь" })
            await ann.Ask<RspChatChannelSendMessage>(new ReqChatChannelSendMessage(
                new ChatChannelMessage(Channel: "chat_1", IsRoom: true, Text: $"/commanderKey a /message {said}")));
        await Wait(ann, TimeSpan.FromSeconds(12));
        var answers = (await Read()).Except(before).Where(line => line.PKey != ann.Key).ToList();
        Assert.Contains("стал", Assert.Single(answers).Text, StringComparison.OrdinalIgnoreCase);

        async Task<List<ChatChannelMessage>> Read() =>
            [.. (await ann.Ask<RspChatChannelMessages>(new ReqChatChannelMessages("chat_1", -1, 20, true))).Messages!];
    }
}
