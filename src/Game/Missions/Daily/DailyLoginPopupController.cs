namespace Kelvarn.DailyReward;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Inbox;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// What the player gets today for coming back, and what waits for him if he comes again. Opening it has today's reward sent to him.
/// </summary>
public sealed class DailyLoginPopupController : Popup
{
    readonly DailyLoginContentController today;
    readonly RewardInfoContentController streak;

    public DailyLoginPopupController()
    {
        Frame.Padding = new Edges(16, 30);
        Children =
        [
            new Panel
            {
                Padding = 0,
                Children =
                [
                    today = new DailyLoginContentController
                    {
                        ToggleAction = () => Show(isWhole: true), ClaimAction = ClaimToday, Close = Complete,
                    },
                    streak = new RewardInfoContentController
                    {
                        ToggleAction = () => Show(isWhole: false), ClaimAction = Claim, Close = Complete, Active = false,
                    },
                ],
            },
        ];
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Today's reward is on its way already, though the player's own state may not tell yet.</summary>
    public bool IsClaimed { get; init; }

    public static void Open() => PopupSystem.Instance.ShowCustomPopup(new DailyLoginPopupController());

    /// <summary>Has today's reward sent to the player.</summary>
    public static void Claim(Action? sent = null)
    {
        if (Player.PlayerDailyReward.GetDailyReward() is not { } asked)
            return;
        RequestSystem.Existing?.DailyLoginRewardsClaim(
            () =>
            {
                AnalyticsSystem.Existing?.DailyLoginClaimed(asked);
                sent?.Invoke();
            },
            error => Log.Error($"Daily login reward claim error: {error}"));
    }

    public override void StartPopup()
    {
        if (!IsClaimed && Player.PlayerDailyReward.IsRewardAvailable())
            Claim();
    }

    void Show(bool isWhole) => (today.Active, streak.Active) = (!isWhole, isWhole);

    void ClaimToday()
    {
        var (id, day) = Player.PlayerDailyReward.GetShownDay();
        if (Player.PlayerMails.FindDailyLoginRewardMail(id, day) is { } mail)
            Claim(mail);
    }

    /// <summary>The reward lies in a mail, and is the player's as soon as that opens.</summary>
    void Claim(Mail mail)
    {
        var inbox = new InboxFullscreenController();
        FullscreenSystem.Instance?.ShowFullscreen(inbox);
        inbox.ShowRewardsMail();
        inbox.ShowDetails(mail);
        Complete();
    }
}
