/*
 * Checks the profile screen while the service is away and the bonuses that a profile lists. The
 * first test opens the screen offline and follows the TryAgain button until the profile arrives;
 * the others hand a made-up profile straight to a StatsController and read the texts it shows.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;
using static Kelvarn.Tests.Tuning;

/// <summary>Who a player is, as the service tells it.</summary>
public sealed class ProfileTests : HomeGame
{
    /// <summary>
    /// Hidden buttons are left out, so an empty result means that the player sees none.
    /// </summary>
    IEnumerable<ActionButton> TryAgain =>
        Find<ActionButton>().Where(button => button.Name == "TryAgain" && button.Object.IsActive);

    [Fact]
    public void A_profile_that_does_not_come_is_missed_until_it_does()
    {
        Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new FullscreenSystem());
        KillService();
        // The screen must open after the connection is known to be lost, so that its first request
        // fails.
        Until(() => !Manager.IsOnline);
        PlayerProfileFullscreenController.Open();
        Until(() => TryAgain.Any());
        Assert.Empty(Find<ProfileController>());

        TryAgain.Single().Click();
        // The button goes while the new attempt runs and comes back when that fails too.
        Assert.Empty(TryAgain);
        Until(() => TryAgain.Any());

        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        // Nobody clicks after the reconnect: the open screen has to fetch the profile by itself.
        Until(() => Find<ProfileController>().Any());
        Assert.Empty(TryAgain);
    }

    [Theory]
    [InlineData(true, "35%")]
    // What the player's own alliance gives is nothing to a stranger.
    [InlineData(false, "10%")]
    public void A_player_reads_how_much_of_each_bonus_he_owes_to_his_alliance(bool isOwn, string total)
    {
        var tables = DefinitionSystem.Instance.Tables;
        tables.ResearchTrees.Load(Package(("research_trees", Map(("common", Map(("1_1_skill", "pumps")))))), tables);
        Tell(("inventory_researches", Map(("common", Map(("1_1_skill", Map(("skill_key", "pumps_1"))))))));
        var page = new StatsController();
        Stage.Instantiate(() => new Holder { Children = [page] });
        // The key decides whose profile it is. The base of 0.1 gives 10%; on the player's own
        // profile the research told above adds 25%, which makes 35%.
        page.Load(new PlayerProfileData(new PlayerProfile(
            new BasicInformation(isOwn ? Manager.LocalPlayer!.Key : 77, "Ann", "", 1, 0, 1, 0), 0, Base: new Dictionary<string, float> { ["pumps"] = 0.1f })));
        var texts = Find<BonusStatController>().Single().Object.FindAll<Text>().Where(text => text.IsRunning).Select(text => text.Value).ToList();
        // The total is the last of the running texts.
        Assert.Equal(total, texts[^1]);
        Assert.Equal(isOwn, texts.Any(text => text.Contains("25.0", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_bonus_of_a_half_on_building_is_told_as_half_again_as_fast()
    {
        var page = new StatsController();
        Stage.Instantiate(() => new Holder { Children = [page] });
        page.Load(new PlayerProfileData(new PlayerProfile(
            new BasicInformation(77, "Ann", "", 1, 0, 1, 0), 0, Base: new Dictionary<string, float> { ["building_speed"] = 0.5f })));
        // 0.5 is shown as 1 + 0.5. The "<" after it rules out longer numbers such as x1.55.
        Assert.Contains(Find<Text>(), text => text.Value.Contains("x1.5<", StringComparison.Ordinal));
    }

    /// <summary>
    /// Searches below all roots of the stage, wherever a screen was attached.
    /// </summary>
    IEnumerable<T> Find<T>() where T : class => Stage.Roots.SelectMany(root => root.FindAll<T>());
}
