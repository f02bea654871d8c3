namespace Kelvarn.DailyReward;

using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// What the player gets today for coming back, and what waits for him if he comes again. Opening it has today's reward sent; he
/// takes it here.
/// </summary>
public sealed class DailyLoginPopupController : Popup
{
    readonly DailyLoginContentController today;
    readonly RewardInfoContentController streak;
    bool isClaiming;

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
                        ToggleAction = () => Show(isWhole: true), ClaimAction = Claim, Close = Complete,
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

    public override void StartPopup()
    {
        if (Player.PlayerDailyReward.IsRewardAvailable() && Player.PlayerDailyReward.GetDailyReward() is { } asked)
            RequestSystem.Existing?.DailyLoginRewardsClaim(
                () => AnalyticsSystem.Existing?.DailyLoginClaimed(asked),
                error => Log.Error($"Daily login reward claim error: {error}"));
    }

    void Show(bool isWhole) => (today.Active, streak.Active) = (!isWhole, isWhole);

    /// <summary>The reward lies in a mail; it is opened once, however often the player taps.</summary>
    void Claim()
    {
        var (id, day) = Player.PlayerDailyReward.GetShownDay();
        if (isClaiming || Player.PlayerMails.FindDailyLoginRewardMail(id, day) is not { } mail)
            return;
        isClaiming = true;
        RequestSystem.Instance.ClaimMail(
            mail.MailKey,
            rewards =>
            {
                isClaiming = false;
                if (IsAlive)
                    Complete();
                new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.DailyReward).Open();
            },
            error =>
            {
                isClaiming = false;
                Refusal.Show(error, "open_mails");
            });
    }
}
