/*
 * Plays out requests and gifts between allies against a running service, with the clock moved by
 * hand. Found sets up two grown players in one alliance; the tests then ask, give and try what
 * must be refused, and compare the stocks of both sides through Count, Look and the local Troops.
 * Two further tests cover reading a stored request in an older shape and the weekly bonus on
 * reputation. Rewards given through the service reach all players in it, which the expected counts
 * take into account.
 */
namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Cheats;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Document]
public sealed partial record Belongings([OtherKeys] IReadOnlyDictionary<string, MsgPackValue>? All);

[Document]
public sealed partial record OldRequest(
    [Key("requester_id")] long RequesterId, [Key("unit_name")] string UnitName, [Key("request_max")] int RequestMax);

/// <summary>What allies give each other in the world as it ships.</summary>
public class DonationTests : ServiceFixture
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the rules are in place before a test starts its
    /// service.
    /// </summary>
    public DonationTests() => Rules = Rules.Load(Folder);

    /// <summary>
    /// Ann founds the alliance and bob joins it, so she has to be done first. Both callers stay
    /// open for the test, which must dispose of them. The tests that use this start the service
    /// with Architect among its scripts.
    /// </summary>
    async Task<(Caller Ann, Caller Bob, string Alliance)> Found(ServiceHost service)
    {
        var (ann, bob) = (await Caller.LogIn(service.Address, "ann"), await Caller.LogIn(service.Address, "bob"));
        foreach (var caller in new[] { ann, bob })
        {
            await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
            await caller.Run(new GrowUp());
        }
        var alliance = (await ann.Run(new CreateGuild("Open Hands", "OPH", "", 0, "ES", "1", true))).Id;
        Assert.Equal(Error.NONE, (await bob.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(alliance))).Results);
        return (ann, bob, alliance);
    }

    /// <summary>
    /// Items are stored under their name with inv_ in front, and Belongings gathers whatever keys
    /// there are. An item never owned has no key and counts as 0.
    /// </summary>
    static async Task<long> Count(Caller caller, string item) =>
        (await caller.Look<Belongings>()).All!.TryGetValue($"inv_{item}", out var count) ? count.Integer : 0;

    /// <summary>
    /// Reads the donations as a member receives them with the group, so it also shows that they are
    /// sent out to allies.
    /// </summary>
    static async Task<GuildDonations> Look(Caller caller, string alliance) =>
        Document.Read<GuildDonations>((await caller.Ask<RspGroupSync>(new ReqGroupSync(alliance))).Group!.Props!);

    [Fact]
    public async Task An_ally_gives_one_dog_tag_for_a_request_as_long_as_it_is_open()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Architect>());
        var (ann, bob, alliance) = await Found(service);
        // With using var the underscore is an ordinary variable and no discard, so the second
        // caller needs another name.
        using var _ = ann;
        using var __ = bob;
        var hero = (await ann.Look<HeroCamp>()).Heroes.Values.First().Type;
        var tag = Rules.Tables.Heroes.Find(hero)!.BlueprintId;
        // A tag for a hero other than ann's first one. The refusal below shows that one can only
        // ask for heroes one has.
        var other = Rules.Tables.Heroes.Collectible.Values.First(one => one.Key != hero).BlueprintId;
        var gift = new DonateBlueprints(ann.Key, tag, ResetTime: 0);
        Assert.Equal("unknown_hero", await ann.WhyNot(new RequestBlueprints(other, 1)));
        Assert.Equal("not_asked_for", await bob.WhyNot(gift));
        await ann.Run(new RequestBlueprints(tag, 99));
        Assert.Equal("already_asked", await ann.WhyNot(new RequestBlueprints(tag, 1)));
        Assert.Equal("not_enough_dog_tags", await bob.WhyNot(gift));
        // Both players get two tags, which is why ann ends with 2 + 1 = 3 and bob with 2 - 1 = 1.
        Assert.True(await service.Give(new Reward(tag, 2, "item")));
        // Ann now has tags to give, so the refusal is about giving to herself and not about an
        // empty stock.
        Assert.Equal("not_asked_for", await ann.WhyNot(gift));
        Assert.Equal("not_asked_for", await bob.WhyNot(gift with { Blueprint = other }));

        var before = (await bob.Look<GuildReputation>()).Reputation.Current;
        await bob.Run(gift);
        // Ann asked for far more than one and bob still has a tag, so what stops him is that an
        // ally gives once for a request.
        Assert.Equal("already_given", await bob.WhyNot(gift));
        Assert.Equal((3, 1), (await Count(ann, tag), await Count(bob, tag)));
        Assert.Equal(1, (await Look(ann, alliance)).Blueprints[$"{ann.Key}"].Given);
        Assert.True((await bob.Look<GuildReputation>()).Reputation.Current > before);

        // Whoever leaves takes his request along, and can't ask once more on the same day.
        await bob.Run(new RequestBlueprints(tag, 1));
        await bob.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(alliance));
        Assert.Equal("not_asked_for", await ann.WhyNot(gift with { RequesterKey = bob.Key }));
        Assert.Equal("not_in_an_alliance", await bob.WhyNot(gift));
        // Half a day later ann may ask again, though her earlier request was refused a successor
        // before.
        Clock.Set(Clock.GetUtcNow().AddHours(12));
        await ann.Run(new RequestBlueprints(tag, 1));
    }

    [Fact]
    public async Task Whoever_loses_a_raid_gets_troops_from_his_allies_while_he_has_room()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Architect>());
        var (ann, bob, alliance) = await Found(service);
        using var _ = ann;
        using var __ = bob;
        using var enemy = await Caller.Settle(service.Address, "enemy");
        Clock.Set(Clock.GetUtcNow().AddDays(10));
        // She needs at least two of the kind, as the first battle sends two of them out.
        var troop = (await ann.Look<HiredTroops>()).Troops.First(each => each.Value > 1).Key;
        Assert.True(await service.Give(new Reward(troop, 2, RecipeComponent.Key_type_troop)));
        // Only for the first battle of a day somebody asks.
        foreach (var places in new[] { new[] { "slot_2", "slot_3" }, ["slot_2"] })
        {
            var army = new Offence(new Dictionary<string, string>(), places.ToDictionary(place => place, _ => troop), "1", "map_0", 0, 0, 10, 50);
            var battle = (await ann.Run(new AttackBase(army, enemy.Key))).Id!;
            // Three minutes pass before the battle is reported as lost, with no details on units
            // or loot.
            Clock.Set(Clock.GetUtcNow().AddMinutes(3));
            await ann.Run(new EndAttackOnBase(new BattleCourse(
                battle, SettledBattle.Lose, "1", new Dictionary<string, UnitEnd>(), new Dictionary<string, UnitEnd>(),
                new Dictionary<string, int>(), new Dictionary<string, int>(), new Dictionary<string, int>())));
        }
        var request = Assert.Single((await Look(bob, alliance)).Troops.Values);
        Assert.Equal((ann.Key, troop, 2), (request.RequesterId, request.UnitName, request.RequestMax));

        var gift = new DonateTroops(ann.Key, troop, ResetTime: 0);
        // Both numbers are taken after the battles and the reward, so the gift alone accounts for
        // the difference of one on either side.
        var (own, others) = (await Troops(ann), await Troops(bob));
        await bob.Run(gift);
        Assert.Equal((own + 1, others - 1), (await Troops(ann), await Troops(bob)));
        Assert.Equal("already_given", await bob.WhyNot(gift));

        using var carl = await Caller.Settle(service.Address, "carl");
        await carl.Run(new GrowUp());
        await carl.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(alliance));
        // The request still has room, with one of two given, and carl has given nothing yet. Only
        // the 10,000 troops that fill ann's army can be the reason for ally_full.
        Assert.True(await service.Give(new Reward(troop, 10_000, RecipeComponent.Key_type_troop)));
        Assert.Equal("ally_full", await carl.WhyNot(gift));
        // A reward goes past the limit that holds for gifts: the 10,000 are all there, and carl's
        // refused troop is not.
        Assert.Equal(own + 1 + 10_000, await Troops(ann));

        async Task<int> Troops(Caller caller) => (await caller.Look<HiredTroops>()).Troops.GetValueOrDefault(troop);
    }

    [Fact]
    public void A_request_of_an_older_version_is_for_one_troop()
    {
        // The old shape is written with only three keys and an amount of 3, then read as the
        // present type. The 3 must not be taken over: the request counts for one troop.
        var old = Document.Read<TroopDonationRequest>(Document.ToBytes(new OldRequest(7, "Rifleman_3_1", 3)));
        Assert.Equal((7, "Rifleman_3_1", 1), (old.RequesterId, old.UnitName, old.RequestMax));
    }

    [Fact]
    public async Task A_good_name_brings_a_share_of_what_was_earned_once_a_week()
    {
        await using var service = await Start(parts => parts.AddSingleton(new DeveloperMode(IsOn: true)));
        using var ann = await Caller.LogIn(service.Address, "ann");
        // Each time she earns 500.
        foreach (var (days, bonuses) in new[] { (0, 50), (1, 50), (6, 50 + 150) })
        {
            Clock.Set(Clock.GetUtcNow().AddDays(days));
            await ann.Run(new Cheat("add_guild_reputation"));
            Assert.Equal(bonuses, (await ann.Look<GuildReputation>()).Reputation.Permanent);
        }
        // Three earnings, but only two bonuses, as the one on day 1 brought none.
        Assert.Equal(2, (await ann.Look<GuildReputation>()).Reputation.BonusCount);
    }
}
