/*
 * Checks, through callers logged in to a running service, how a player gets his name and which of
 * his own reports about himself are believed. Each test starts its own service under the loaded
 * rules and sends requests and commands in order, since later answers depend on what earlier ones
 * spent or claimed. Commands that should work go through Run; those that should be refused go
 * through WhyNot, whose answer is compared with the reason.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Wire;
using Quorvel;

/// <summary>What a player says of himself.</summary>
public class NameTests : ServiceFixture
{
    public NameTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task The_first_name_is_free_and_every_other_has_its_price_and_one_owner()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        Assert.Equal(Error.NONE, (await ann.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Anne"))).Results);
        // The plain request works only once; after that the name changes through SetPlayerName,
        // which costs an item or its price.
        Assert.Equal(Error.REJECTED, (await ann.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Ann"))).Results);
        Assert.Equal("not_enough_items", await ann.WhyNot(Call("Ann", buy: false)));
        // The spaces around the name are dropped: the profile shows "Ann", and Bob is refused
        // exactly that. The purchase also leaves Ann too poor for "Anna".
        await ann.Run(Call(" Ann ", buy: true));
        var known = await ann.Ask<RspPlayerProfile>(new ReqPlayerProfile(ann.Key, "player_profile"));
        Assert.Equal("Ann", Document.Read<PlayerProfile>(known.Data!).Basics.PlayerName);
        Assert.Equal("not_enough_gold", await ann.WhyNot(Call("Anna", buy: true)));
        Assert.Equal("player_name_taken", await bob.WhyNot(Call("Ann", buy: true)));
        Assert.Equal("unfit_player_name", await bob.WhyNot(Call("B", buy: true)));
    }

    [Fact]
    public async Task A_player_can_tell_which_conversations_he_has_heard_but_not_what_he_has_done()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var mission = Rules!.Tables.CampaignMissions.Values.First(one => one.Bookmarks.Values.Any(dialog => dialog.Length > 0));
        // A conversation is named by mission and bookmark, joined with an asterisk; bookmarks with
        // empty dialogs are passed over.
        var heard = $"{mission.CampaignMissionId}*{mission.Bookmarks.First(moment => moment.Value.Length > 0).Key}";
        await ann.Run(new TrackPlayerEvents(new Dictionary<string, int>
        {
            [heard] = 7, ["lesson_welcome"] = 1, ["battles"] = 100, [mission.CampaignMissionId] = 1, [$"{mission.CampaignMissionId}*reward"] = 1,
        }));
        var everything = Message.Read<PayloadPlayer>((await ann.Ask<RspPlayerProfile>(new ReqPlayerProfile())).Data!);
        var counts = (MsgPackMap)Document.ReadValue(everything.Profile!)!;
        // Seven was reported, but a conversation is either heard or not, so the count is 1.
        Assert.Equal(1, counts.GetInt($"tracking_{heard}", 0));
        Assert.Equal(1, counts.GetInt("tracking_lesson_welcome", 0));
        Assert.DoesNotContain(counts, count => count.Key is "tracking_battles" || count.Key == $"tracking_{mission.CampaignMissionId}"
            || count.Key.EndsWith("*reward", StringComparison.Ordinal));
    }

    static SetPlayerName Call(string name, bool buy) => new(name, "rename_item", buy);
}
