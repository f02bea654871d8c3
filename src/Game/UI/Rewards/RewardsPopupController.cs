namespace Kelvarn.UI;

using Kelvarn.Analytics;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;

/// <summary>
/// What the player has bought or taken from a battle, one thing after the other. After a battle he chooses how his army comes home.
/// </summary>
public sealed class RewardsPopupController : Popup<RewardsPopupPayload>
{
    readonly Panel panel;
    readonly RewardsListController list;
    readonly ActionButton claimActions;
    readonly WayHome wayHome = new() { Active = false };
    readonly HorizontalLayout battleActions;
    readonly ActionButton instantButton;

    public RewardsPopupController()
    {
        Children =
        [
            panel = new Panel
            {
                Children =
                [
                    list = new RewardsListController { Height = 540, OnCompleteAnimationItems = OnCompleteAnimationItems },
                    wayHome,
                    battleActions = new HorizontalLayout
                    {
                        Name = "Return",
                        Height = 72,
                        Spacing = 8,
                        Active = false,
                        Children =
                        [
                            instantButton = new ActionButton(Tone.Grey)
                            {
                                Name = "HomeNow", Icon = "gold", Grow = new(0.6f, 0), Clicked = OnInstantReturnToHome,
                            },
                            new ActionButton
                            {
                                Name = "TravelHome", Label = Phrase.Key("BATTLE_CONTINUE"), Icon = "map", Grow = new(1, 0), Clicked = OnReturnToHome,
                            },
                        ],
                    },
                    claimActions = new ActionButton
                    {
                        Name = "Claim", Label = Phrase.Key("REWARDSPOPUP_CLAIM_BUTTON"), Height = 72, Clicked = OnClaimButtonClicked,
                    },
                ],
            },
        ];
        wayHome.Changed = ShowPrice;
    }

    bool IsBattleReward => Data.CrateSource is RewardsPopupPayload.Source.PvE or RewardsPopupPayload.Source.PvP;

    public override void StartPopup()
    {
        panel.Title = Data.CrateSource switch
        {
            _ when IsBattleReward => Phrase.Key("REWARDSPOPUP_BATTLE_LABEL"),
            RewardsPopupPayload.Source.Store when Data.Title.Length > 0 => Phrase.Key(Data.Title),
            RewardsPopupPayload.Source.DailyReward => Phrase.Key("REWARDSPOPUP_DAILY_LABEL"),
            _ => Phrase.Key("REWARDSPOPUP_OTHER_LABEL"),
        };
        claimActions.Active = !IsBattleReward;
        list.Load(Data.Rewards);
    }

    public override void OnShow() => list.Reveal();

    public void OnClaimButtonClicked()
    {
        Data.OnClaimAction?.Invoke();
        Complete();
    }

    public void OnReturnToHome()
    {
        AnalyticsSystem.Existing?.BattleConvoyReturn(wayHome.Price, false, wayHome.Remaining);
        OnClaimButtonClicked();
    }

    /// <summary>Pays for the army to be at home at once.</summary>
    public void OnInstantReturnToHome()
    {
        if (wayHome.Convoy is not { } convoy)
        {
            OnClaimButtonClicked();
            return;
        }
        var (price, left) = (wayHome.Price, wayHome.Remaining);
        battleActions.Active = false;
        RequestSystem.Instance.InstantClaimConvoy(convoy.AreaId, convoy.Id, _ =>
        {
            AnalyticsSystem.Existing?.BattleConvoyReturn(price, true, left);
            OnClaimButtonClicked();
        }, _ => battleActions.Active = true);
    }

    /// <summary>He sees all that he has won before he decides.</summary>
    void OnCompleteAnimationItems()
    {
        if (!IsBattleReward)
            return;
        wayHome.Active = battleActions.Active = true;
        wayHome.Follow(BattleSystem.Existing?.CurrentBattleData);
    }

    void ShowPrice()
    {
        instantButton.Label = Phrase.Key("BATTLE_HOME_NOW", wayHome.Price.ToString("N0"));
        instantButton.IsInteractable = wayHome.CanBeShortened;
        instantButton.Active = wayHome.Remaining > 0;
    }
}
