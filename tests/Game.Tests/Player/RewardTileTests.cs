/*
 * Compares the counts on reward tiles with what the definitions promise. Crates must show their
 * contents unscaled, leaderboard ranks must be multiplied by the player's reward scaling, and a
 * tile that counts up must not pass through zero.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.UI;

/// <summary>What a reward shows is what the player gets.</summary>
public sealed class RewardTileTests : HeroGame
{
    [Fact]
    public void A_crate_holds_the_same_for_everybody_and_a_rank_brings_more_on_a_higher_level()
    {
        var times = Player.PlayerPower.RewardScaling;
        // With a factor of 1, scaled and unscaled counts would be equal and the test would prove
        // nothing.
        Assert.True(times > 1);
        Popups.ShowCustomPopup(
            new RewardItemInspectorPopupController(), new RewardItemInspectorPopupData(new RecipeComponent("officer", RecipeComponent.Key_type_crate, 2)));
        Wait(Arrival);
        // The first 2 is the crates themselves. Their contents follow, each doubled for two crates
        // but without the player's factor.
        Assert.Equal([2, .. Tables.GetContents("officer").Select(item => item.Count * 2)], CountsIn(Find<RewardItemInspectorPopupController>().Single()));

        var tier = Tables.LeaderboardsTiers.Get("week_players")!.Tiers[0];
        var row = new LeaderboardRewardContentController();
        Stage.Instantiate(() => new Canvas { Children = [row] });
        row.Load(tier);
        // The row shows the first three rewards at most.
        Assert.Equal(Tables.GetContents(tier.Reward).Take(3).Select(item => item.Count * times), CountsIn(row));

        // What a tap on a tile tells is the same as the tile.
        static IEnumerable<long> CountsIn(Element screen) => screen.Object.FindAll<RewardItemUI>().Select(tile => tile.Inspected!.Recipe!.Count);
    }

    [Fact]
    public void What_is_won_is_never_nothing_while_it_counts_up()
    {
        var tile = new RewardItemUI();
        Stage.Instantiate(() => new Canvas { Children = [tile] });
        tile.Load(new RecipeComponent("gold", RecipeComponent.Key_type_item, 40));
        tile.CountUp(40, 1);
        var seen = new HashSet<string>();
        // 25 frames of 0.05 make 1.25, more than the 1 given to CountUp, so the end is seen too.
        for (var i = 0; i < 25; i++)
        {
            Frames(1, 0.05);
            seen.Add(tile.Object.FindAll<Label>().Single(label => label.Name == "Count").Value);
        }
        // The brackets around the number keep 10 or 40 from matching as a zero.
        Assert.DoesNotContain(seen, text => text.Contains(">0<", StringComparison.Ordinal));
        Assert.Contains(seen, text => text.Contains(">40<", StringComparison.Ordinal));
    }
}
