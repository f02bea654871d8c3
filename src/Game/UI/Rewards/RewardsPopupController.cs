namespace Kelvarn.UI;

using Lingrel;

/// <summary>What the player has bought or taken from a battle, one thing after the other.</summary>
public sealed class RewardsPopupController : Popup<RewardsPopupPayload>
{
    readonly Panel panel;
    readonly RewardsListController list;

    public RewardsPopupController() => Children =
    [
        panel = new Panel
        {
            Children =
            [
                list = new RewardsListController { Height = 540, OnCompleteAnimationItems = () => { } },
                new ActionButton
                {
                    Name = "Claim", Label = Phrase.Key("REWARDSPOPUP_CLAIM_BUTTON"), Height = 72, Clicked = OnClaimButtonClicked,
                },
            ],
        },
    ];

    public override void StartPopup()
    {
        panel.Title = Data.CrateSource switch
        {
            RewardsPopupPayload.Source.PvE or RewardsPopupPayload.Source.PvP => Phrase.Key("REWARDSPOPUP_BATTLE_LABEL"),
            RewardsPopupPayload.Source.Store when Data.Title.Length > 0 => Phrase.Key(Data.Title),
            RewardsPopupPayload.Source.DailyReward => Phrase.Key("REWARDSPOPUP_DAILY_LABEL"),
            _ => Phrase.Key("REWARDSPOPUP_OTHER_LABEL"),
        };
        list.Load(Data.Rewards);
    }

    public override void OnShow() => list.Reveal();

    public void OnClaimButtonClicked()
    {
        Data.OnClaimAction?.Invoke();
        Complete();
    }
}
