namespace Kelvarn.UI;

using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;

/// <summary>All of what the player has won at once: goods and gold first, below them everything else.</summary>
sealed class RewardSummary : VerticalLayout
{
    readonly GridLayout currencyGrid = new() { Cell = new(0, 84), Spacing = 8 };
    readonly GridLayout itemGrid = new() { Spacing = 8 };
    readonly ItemList<CrateRewardItem> currencies;
    readonly ItemList<CrateRewardItem> items;
    readonly List<CurrencyRewardItemController> currencyRows = [];

    public RewardSummary()
    {
        Spacing = 10;
        AddChildren(
            currencies = new ItemList<CrateRewardItem>(currencyGrid)
            {
                KeyOf = reward => reward.RewardItem,
                Rows = { { MakeCurrency, (row, reward) => row.Load(reward) } },
            },
            items = new ItemList<CrateRewardItem>(itemGrid)
            {
                KeyOf = reward => reward.RewardItem,
                Rows = { { MakeItem, (row, reward) => row.Load(reward) } },
            });
    }

    public void Load(IEnumerable<CrateRewardItem> won)
    {
        var rewards = won.ToLookup(RewardSums.IsCurrency);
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

    /// <summary>One after the other.</summary>
    public void CountUp()
    {
        foreach (var (index, row) in currencyRows.Index())
            Tweens.After(row, index * RewardSounds.Interval, row.CountUp);
    }

    /// <summary>Goods and gold go to where they are counted.</summary>
    public void FlyToCounter() => currencyRows.ForEach(row => row.FlyToCounter());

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
