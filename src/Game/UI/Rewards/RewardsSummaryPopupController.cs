namespace Kelvarn.UI;

using Kelv.Systems;
using Lingrel;

/// <summary>All that the player has won at once.</summary>
/// <example><c>new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Missions).Open()</c></example>
public sealed class RewardsSummaryPopupController : Popup<RewardsPopupPayload>
{
    /// <summary>By which lessons know that it is open.</summary>
    const string UIName = "RewardsSummary";

    readonly Panel panel;
    readonly Encounter encounter;
    readonly RewardSummary summary;
    bool isClaimed;

    public RewardsSummaryPopupController() => Children =
    [
        panel = new Panel
        {
            Close = OnCloseClicked,
            Children =
            [
                encounter = new Encounter(),
                new Scroller { Children = [summary = new RewardSummary()] },
                new ActionButton
                {
                    Name = "Claim",
                    Label = Phrase.Key("REWARDSPOPUP_CLAIM_BUTTON"),
                    Height = 72,
                    Clicked = OnClaimButtonClicked,
                },
            ],
        },
    ];

    public override void StartPopup()
    {
        TutorialSystem.Existing?.ActiveUI = UIName;
        var homecoming = encounter.Load(Data.ConvoyPayload);
        panel.Title = Phrase.Key(Data.CrateSource switch
        {
            RewardsPopupPayload.Source.Other when homecoming is not null => homecoming,
            _ when Data.Title.Length > 0 => Data.Title,
            RewardsPopupPayload.Source.DailyReward => "REWARD_SUMMARY_DAILY_REWARD_TEXT",
            RewardsPopupPayload.Source.Objectives => "REWARD_SUMMARY_OBJETIVES_REWARD_TEXT",
            RewardsPopupPayload.Source.Missions => "REWARD_SUMMARY_MISSIONS_REWARD_TEXT",
            _ => "REWARD_SUMMARY_REWARD_TEXT",
        });
        summary.Load(Data.Rewards.Stack());
    }

    public override void OnShow() => summary.CountUp();

    public void OnClaimButtonClicked()
    {
        CallClaimAction();
        Complete();
    }

    public void OnCloseClicked() => OnClaimButtonClicked();

    public override void OnDismiss() => CallClaimAction();

    protected override void Destroyed()
    {
        if (TutorialSystem.Existing is { ActiveUI: UIName } lessons)
            lessons.ActiveUI = "";
    }

    void CallClaimAction()
    {
        if (isClaimed)
            return;
        isClaimed = true;
        summary.FlyToCounter();
        Data.OnClaimAction?.Invoke();
    }
}
