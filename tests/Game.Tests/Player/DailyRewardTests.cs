/*
 * Plays daily logins, their mails and the reward popups through the real client against a running
 * service. A claim makes the service send a mail named by its streak and day, and the reward
 * reaches the inventory only when that mail is claimed, so Take does both steps and waits for the
 * mail in between. Later tests open popups on the stage, let frames pass for their transitions and
 * press buttons by name. The amounts asserted come from the streak "days" in HomeTables, and the
 * clock moves only as far as a test moves it.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Crates.Serialization;
using Kelvarn.DailyReward;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>
/// The player comes back day after day, against a real service. The first day brings three drums, the second twice a box with
/// five gold and two drums, and an oil.
/// </summary>
public sealed class DailyRewardTests : HomeGame
{
    const int Day = 86_400;

    [Fact]
    public void Every_day_brings_its_reward_once_however_often_it_is_asked_for()
    {
        Assert.Equal("drum 3", Take(0));
        Assert.Equal("refused: already_claimed", Claim());
        Assert.Equal(3, Player.PlayerInventory.GetItemCount("drum"));

        Clock.Advance(Day);
        // The day's recipe gift_box holds one box and one oil, and its streak_multiplier is 2. Two
        // boxes of 5 gold and 2 drums make 10 gold and 4 drums, and the oil becomes 2. On top of
        // the first 3 drums and the starting 200 gold this gives 7 and 210.
        Assert.Equal("oil 2, gold 10, drum 4", Take(1));
        Assert.Equal((7, 210), (Player.PlayerInventory.GetItemCount("drum"), Player.PlayerInventory.GetPremiumCurrency()));
        // The streak counts on to 2 while the day goes back to 0, because the table has only two
        // rewards.
        Assert.Equal((2, 0), (Player.PlayerDailyReward.GetDailyReward()!.LoginStreakCount, Player.PlayerDailyReward.GetCurrentDay()));
    }

    [Fact]
    public void Whoever_misses_a_day_begins_anew()
    {
        Take(0);
        Clock.Advance(3 * Day);
        Assert.Equal("drum 3", Take(0));
        Assert.Equal(1, Player.PlayerDailyReward.GetDailyReward()!.LoginStreakCount);
    }

    [Fact]
    public void A_day_of_the_calendar_brings_its_own_reward_while_others_wait()
    {
        Stage.Instantiate(() => new FullscreenSystem());
        Stage.Instantiate(() => new PopupSystem());
        Assert.Equal("ok", Claim());
        Until(() => Player.PlayerMails.ExistInDailyLoginRewardMails("days", 0));
        Clock.Advance(Day);
        Assert.Equal("ok", Claim());
        Until(() => Player.PlayerMails.ExistInDailyLoginRewardMails("days", 1));

        // Both mails are unread here. Claiming the first entry of the calendar must bring the
        // unread count to 1 and leave the mail of day 1 in place.
        DailyLoginPopupController.Open();
        Frames(10, seconds: 0.05);
        Find<Button>().Single(button => button.Name == "Calendar").Click();
        Frames(2, seconds: 0.05);
        Find<DailyRewardController>()[0].Object.FindAll<Button>().Single(button => button.Name == "Claim").Click();
        Until(() => Player.PlayerMails.Rewards.Unread.Count == 1);
        Assert.True(Player.PlayerMails.ExistInDailyLoginRewardMails("days", 1));
    }

    [Fact]
    public void Whoever_plays_next_has_days_of_his_own()
    {
        Take(0);
        Player.PlayerDailyMissions.AreNewUnseenMissions = true;
        // The switch has to come before ReloadLocalData, so that the reload is done for player 99
        // and not for the one who has just claimed.
        Manager.Instance.PlayAlone(new InfoPlayer(99, "99", "Somebody else", 1));
        Player.ReloadLocalData();
        Assert.Null(Player.PlayerDailyReward.GetDailyReward());
        Assert.False(Player.PlayerDailyMissions.AreNewUnseenMissions);
    }

    [Fact]
    public void Nobody_gets_what_he_has_not_won()
    {
        Assert.Equal("refused: nothing_to_claim", Ask((done, failed) => Requests.SendCrateRequest(
            new ClaimCrateByName("box", 1), crate => done(crate.CrateId), failed)));
        Assert.Equal(200, Player.PlayerInventory.GetPremiumCurrency());
    }

    [Fact]
    public void A_crate_left_before_it_opened_shows_all_that_was_in_it_and_is_over_once()
    {
        var popups = Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new EventManager());
        var over = 0;
        var crate = CrateRewards.Decode(new Crate("box", [new Reward("drum", 2, "item"), new Reward("oil", 5, "item")]));
        new RewardsPopupPayload(crate, OnClaimAction: () => over++).Open();
        Frames(10, seconds: 0.05);
        Assert.Single(Find<CrateScene>());
        // The crate scene is dismissed in the middle of its opening, half a second in. That must
        // lead on to the summary, where the drum is a tile and the oil, a resource, is a currency
        // row, and must not yet call OnClaimAction.
        popups.DismissCurrentPopup(PopupType.Generic);
        Frames(16, seconds: 0.05);
        Assert.Equal(["drum"], Find<RewardsItem>().Select(tile => tile.Name));
        Assert.Equal(["oil"], Find<CurrencyRewardItemController>().Select(row => row.Name));
        Find<Button>().Single(button => button.Name == "Claim").Click();
        Frames(16, seconds: 0.05);
        Assert.Equal((1, false), (over, popups.IsShowingPopup(PopupType.Generic)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_purchase_bursts_out_of_its_crate_until_the_player_taps_or_has_seen_it_and_then_he_reads_what_he_bought(bool taps)
    {
        var popups = Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new EventManager());
        var crate = CrateRewards.Decode(new Crate("box", [new Reward("drum", 2, "item"), new Reward("oil", 5, "item")]));
        new RewardsPopupPayload(crate, RewardsPopupPayload.Source.Store).Open();
        Until(() => Find<PurchaseFXController>().Count > 0);
        Frames(10, seconds: 0.05);
        if (taps)
        {
            // The button is looked up once and pressed twice, for a hasty player must still get a
            // single summary.
            var button = Find<Button>().Single(button => button.Name == "GoOn");
            button.Click();
            button.Click();
        }
        // After a tap half a second is enough; without one the effect needs time to play to its
        // end, so ten seconds pass.
        Frames(taps ? 10 : 200, seconds: 0.05);
        Assert.Empty(Find<FXPurchasingFullscreen>());
        Assert.Single(Find<RewardsSummaryPopupController>());
    }

    /// <summary>
    /// Searches the stage afresh at each call, so a result goes stale once frames have passed.
    /// </summary>
    List<T> Find<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];

    string Claim() => Ask((done, failed) => Requests.DailyLoginRewardsClaim(() => done("ok"), failed));

    /// <summary>Has the reward sent and takes it out of its mail, twice.</summary>
    string Take(int day)
    {
        Assert.Equal("ok", Claim());
        Until(() => Player.PlayerMails.ExistInDailyLoginRewardMails("days", day));
        var mail = Player.PlayerMails.FindDailyLoginRewardMail("days", day)!.MailKey;
        var rewards = Await<CrateRewards>(done => Requests.ClaimMail(mail, done));
        // The answer to the second claim is dropped. That it gave nothing shows in the inventory
        // counts of the calling test.
        Await<CrateRewards>(done => Requests.ClaimMail(mail, done));
        Assert.False(Player.PlayerMails.ExistInDailyLoginRewardMails("days", day));
        return string.Join(", ", rewards.Stack().Select(reward => $"{reward.RewardItem} {reward.Quantity}"));
    }
}
