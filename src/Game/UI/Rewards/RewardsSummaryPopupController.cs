namespace Kelvarn.UI;

using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Lingrel;

/// <summary>All that the player has won at once: goods and gold first, below them everything else.</summary>
/// <example><c>new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Missions).Open()</c></example>
public sealed class RewardsSummaryPopupController : Popup<RewardsPopupPayload>
{
    readonly Panel panel;
    readonly GridLayout currencyGrid = new() { Cell = new(0, 84), Spacing = 8 };
    readonly GridLayout itemGrid = new() { Spacing = 8 };
    readonly ItemList<CrateRewardItem> currencies;
    readonly ItemList<CrateRewardItem> items;
    readonly List<CurrencyRewardItemController> currencyRows = [];
    bool isClaimed;

    public RewardsSummaryPopupController() => Children =
    [
        panel = new Panel
        {
            Close = OnCloseClicked,
            Children =
            [
                new Scroller
                {
                    Children =
                    [
                        new VerticalLayout
                        {
                            Spacing = 10,
                            Children =
                            [
                                currencies = new ItemList<CrateRewardItem>(currencyGrid)
                                {
                                    KeyOf = reward => reward.RewardItem,
                                    Rows = { { MakeCurrency, (row, reward) => row.Load(reward) } },
                                },
                                items = new ItemList<CrateRewardItem>(itemGrid)
                                {
                                    KeyOf = reward => reward.RewardItem,
                                    Rows = { { MakeItem, (row, reward) => row.Load(reward) } },
                                },
                            ],
                        },
                    ],
                },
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
        panel.Title = Phrase.Key(Data.CrateSource switch
        {
            RewardsPopupPayload.Source.DailyReward => "REWARD_SUMMARY_DAILY_REWARD_TEXT",
            RewardsPopupPayload.Source.Objectives => "REWARD_SUMMARY_OBJETIVES_REWARD_TEXT",
            RewardsPopupPayload.Source.Missions => "REWARD_SUMMARY_MISSIONS_REWARD_TEXT",
            RewardsPopupPayload.Source.Marketing => "REWARD_SUMMARY_MARKETING_REWARD_TEXT",
            _ => "REWARD_SUMMARY_REWARD_TEXT",
        });
        var rewards = Data.Rewards.Stack().ToLookup(RewardSums.IsCurrency);
        var (goods, things) = (rewards[true].ToList(), rewards[false].ToList());
        var isAlone = goods.Count == 1 && things.Count == 0;
        (currencyGrid.Columns, currencyGrid.Cell) = (Math.Clamp(goods.Count, 1, 2), new(0, isAlone ? 200 : 84));
        (currencies.Items, currencies.Active) = (goods, goods.Count > 0);
        currencyRows.ForEach(row => row.IsAlone = isAlone);
        // Few things are shown large.
        var (columns, height) = things.Count switch
        {
            1 => (1, 290),
            2 or 4 => (2, 220),
            <= 9 => (3, 172),
            _ => (4, 140),
        };
        (itemGrid.Columns, itemGrid.Cell) = (columns, new(0, height));
        (items.Items, items.Active) = (things, things.Count > 0);
    }

    public override void OnShow() => currencyRows.ForEach(row => row.CountUp());

    public void OnClaimButtonClicked()
    {
        CallClaimAction();
        Complete();
    }

    public void OnCloseClicked() => OnClaimButtonClicked();

    public override void OnDismiss() => CallClaimAction();

    void CallClaimAction()
    {
        if (isClaimed)
            return;
        isClaimed = true;
        currencyRows.ForEach(row => row.FlyToCounter());
        Data.OnClaimAction?.Invoke();
    }

    static RewardsItem MakeItem()
    {
        var row = new RewardsItem();
        row.RevealWhenSeen();
        return row;
    }

    CurrencyRewardItemController MakeCurrency()
    {
        var row = new CurrencyRewardItemController();
        currencyRows.Add(row);
        return row;
    }
}
