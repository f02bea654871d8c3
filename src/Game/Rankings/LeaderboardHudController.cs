/*
 * Shows the button to the rankings and, while a ranking's reward waits in the mail, a gift that
 * opens the inbox. Each change of the player runs PlayerUpdate, which decides whether the button
 * is there and then has the mails checked for the gift.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Inbox;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The way to the rankings. Beside it a gift tells of a reward that waits in the mail.</summary>
public sealed class LeaderboardHudController : Holder
{
    const float AnimationTime = 1.5f;

    /// <summary>Where the gift comes from.</summary>
    const float Away = 160;

    readonly SquareButton leaderboardClaim;
    /// <summary>
    /// Whether the gift was there at the last check, so that it slides in only when it newly
    /// appears.
    /// </summary>
    bool showAnimation;

    public LeaderboardHudController()
    {
        Size = new(70);
        AddChildren(
            leaderboardClaim = new SquareButton("gift", Phrase.Key("HUD_RANK_REWARD"))
            {
                Name = "RankReward", Place = Place.Right, Active = false, Clicked = OnClaimClicked,
            },
            new SquareButton("ranking", Phrase.Key("HUD_RANKING")) { Name = "Ranking", Place = Place.Center, Clicked = OnLeaderboardClicked });
        leaderboardClaim.Sign.Colour = Palette.Amber;
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    public static void OnLeaderboardClicked()
    {
        AnalyticsSystem.Existing?.HudClicked(AnalyticsSystem.HudMenuLeaderboard, false, 0, true, false);
        Destinations.Leaderboards();
    }

    public static void OnClaimClicked()
    {
        var mails = Player.PlayerMails;
        // The report gets the sum of all three kinds of mail, not just those with rewards.
        var unread = mails.UnreadInfoMailCount + mails.UnreadReportMailCount + mails.UnreadRewardMailCount;
        AnalyticsSystem.Existing?.HudClicked("Message", false, unread, false, true);
        Kelv.Systems.FullscreenSystem.Instance?.ShowFullscreen(new InboxFullscreenController());
    }

    public void PlayerUpdate()
    {
        Active = DefinitionSystem.Instance.GetActiveLeaderboardDefinition().Count > 0;
        CheckMailRewards();
    }

    public void CheckMailRewards()
    {
        leaderboardClaim.Active = Player.PlayerMails.ExistInLeaderboardRewardMails();
        // Going from no reward to one slides the gift from 160 to -86 in 1.5 seconds. Further
        // updates leave it alone until the reward has gone and another comes.
        if (leaderboardClaim.Active && !showAnimation)
            Tweens.Value(leaderboardClaim, Away, -86, AnimationTime, x => leaderboardClaim.Position = new(x, 0));
        showAnimation = leaderboardClaim.Active;
    }

    protected override void Created()
    {
        HudRoom.Current.Add(leaderboardClaim);
        HudRoom.Current.Add(leaderboardClaim.Caption);
        Player.PlayerChangedEvent.Subscribe(this, _ => PlayerUpdate());
        // The event tells only of later changes, so the first state is set by hand.
        PlayerUpdate();
    }
}
