/*
 * Sends Cheat options to a running service and reads the player's documents back to see what they
 * did. With DeveloperMode on, one player goes through a long chain of options in a single test;
 * without it, the cheat script is not even known. The steps share that player's state, so several
 * expected numbers rest on what earlier steps left behind, and their order matters.
 */
namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Cheats;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>What a service does for those who build the game, and for nobody else.</summary>
public class DeveloperTests : ServiceFixture
{
    [Fact]
    public async Task Players_cannot_cheat()
    {
        await using var service = await Start();
        using var eve = await Caller.LogIn(service.Address, "eve");
        Assert.Equal("unknown_script", await eve.WhyNot(new Cheat("im_rich")));
    }

    [Fact]
    public async Task Developers_give_themselves_what_the_menu_says()
    {
        // The tables have to be read after this change, since the expectations below are worked
        // out from them and must match what the service runs on.
        Rules.Change(Rules.Load(Folder));
        var tables = Rules.Tables;
        await using var service = await Start(parts => parts.AddSingleton(new DeveloperMode(IsOn: true)));
        using var ann = await Caller.Settle(service.Address, "ann");
        // Here the script exists and only the option is refused, unlike the unknown_script that
        // ordinary players get.
        Assert.Equal("unknown_option", await ann.WhyNot(new Cheat("fly")));

        // Stores are emptied and gold comes to exactly 1000, which gives the next round a known
        // start to compare with.
        await Cheat("im_poor", "gold_rush");
        Assert.Equal((1000, new Stores(0, 0, 0)), (await Gold(), await ann.Look<Stores>()));
        await Cheat("im_rich", "speedy", "engineering_master", "add_all_heroes_parts");
        Assert.True(await Gold() > 1000);
        Assert.Equal(new Stores(1_000_000, 10, 1000), await ann.Look<Stores>());
        Assert.Equal(tables.HeroParts.Keys.Order(), (await ann.Look<PartStock>()).Parts.Keys.Order());

        await Cheat("level_up_player", "level_up_player");
        Assert.Equal(3, (await ann.Look<Progress>()).Level);
        await Cheat("einstein");
        var skills = (await ann.Look<Studies>()).Trees.Values.SelectMany(tree => tree.Values).ToList();
        // Assert.All passes on an empty list, so this makes sure there are skills to check.
        Assert.NotEmpty(skills);
        // Each skill must be the highest of its own research group, looked up by way of the
        // skill's group in the tables.
        Assert.All(skills, skill => Assert.Equal(
            tables.Research.Highest.Find(tables.Research.Find(skill.SkillKey)!.ResearchGroup)!.Key, skill.SkillKey));

        await Cheat("unlock_all_heroes");
        var heroes = (await ann.Look<HeroCamp>()).Heroes;
        // Heroes that only defend are left out of the count, as the cheat does not hand them out.
        Assert.Equal(tables.Heroes.Collectible.Values.Count(hero => !hero.DefenseOnly), heroes.Count);
        await Cheat("repair_all_heroes", "reset_heroes_level", "reset_heroes_tier");
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal((1, 0), (hero.Health, hero.XP)));

        // Counted before the cheat, as the number to add to now and to come back to after the
        // reset.
        var troops = (await ann.Look<HiredTroops>()).Troops.Values.Sum();
        await Cheat("instantly_train_troops");
        var army = (await ann.Look<HiredTroops>()).Troops;
        // One of each trainable kind is added: with 5 troops before and 12 trainable kinds, the
        // sum would be 17.
        Assert.Equal(troops + tables.Troops.Values.Count(troop => troop.Trainable), army.Values.Sum());
        // Some can't be trained without research, and have no tier before it.
        Assert.All(army.Keys, key => Assert.True(TroopKey.Parse(key).Tier > 0, key));
        await Cheat("reset_inventory_troops");
        Assert.Equal(troops, (await ann.Look<HiredTroops>()).Troops.Values.Sum());

        // What nobody can have isn't given, and the service goes on.
        foreach (var (building, levels) in new[] { ("Moon", 1), ("CommandCenter", 500) })
            Assert.False(await service.Give(new Reward(building, levels, "level")));
        Assert.True(await service.Give(new Reward("CommandCenter", 9, "level")));
        await ann.Run(new CreateGuild("Makers", "TAG", "", 0, "US", "1", false));
        await Cheat("add_guild_reputation", "add_guild_resources");
        Assert.Equal(500, (await ann.Look<GuildReputation>()).Reputation.Current);

        // The clock stands still here, so it is the enabling option that lets ann claim a second
        // time on the same day.
        await Cheat("daily_login_increase_streak_count", "daily_login_reward_enable_reward");
        Assert.Equal(1, (await ann.Look<DailyLogins>()).State!.LoginStreakCount);
        await ann.Run(new ClaimDailyLogin());
        await Cheat("daily_login_clear_streak", "daily_login_reward_enable_reward");
        Assert.Equal(0, (await ann.Look<DailyLogins>()).State!.LoginStreakCount);
        await ann.Run(new ClaimDailyLogin());

        await Cheat("send_next_tutorial_mail", "send_next_tutorial_mail");
        Assert.Equal(2, (await ann.Look<AdviserLetters>()).Index);
        await Cheat("tutorial_mail_reset");
        Assert.Equal(0, (await ann.Look<AdviserLetters>()).Index);

        await Cheat("complete_zone_mastery_objectives");
        // The category with the lowest order is taken, and its objectives are collected one by one
        // before the reward for the whole zone.
        var zone = tables.Objectives.ZoneMasteryCategories.MinBy(category => tables.ObjectiveCategories.Find(category)!.Order)!;
        foreach (var objective in tables.Objectives.ByCategory.Find(zone)!)
            await ann.Run(new CollectObjective(objective.Name));
        await ann.Run(new CollectZoneMastery(zone));
        await Cheat("reset_zone_mastery_objectives");
        Assert.DoesNotContain(zone, (await ann.Look<ReachedObjectives>()).All!.Keys);

        await Cheat("complete_all_campaings", "add_points_to_active_events");
        // The cheat claims the campaigns as well as completing them, so even the last one in the
        // tables has nothing left to claim.
        Assert.Equal("already_claimed", await ann.WhyNot(new ClaimCampaign(tables.Campaigns.Keys[^1])));

        // Options run one after the other, each awaited, so a later one sees what an earlier one
        // did, and a refused one stops the test.
        async Task Cheat(params string[] options)
        {
            foreach (var option in options)
                await ann.Run(new Cheat(option));
        }

        // Gold is read from the player's profile as the client gets it, not from a document. If it
        // is missing, the result is null, and both comparisons above fail rather than pass.
        async Task<int?> Gold() =>
            Message.Read<PayloadPlayer>((await ann.Ask<RspPlayerProfile>(new ReqPlayerProfile())).Data!).Base!.Meta;
    }
}

[Document]
public sealed partial record Stores(
    [Key("inv_oil")] long Oil, [Key("inv_speedup_5m")] long SpeedUps, [Key("inv_BPTank_Vesper")] long DogTags);
