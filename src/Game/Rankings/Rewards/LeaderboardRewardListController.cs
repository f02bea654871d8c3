namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What the ranks of a ranking bring, in short.</summary>
public sealed class LeaderboardRewardListController : Holder
{
    readonly ScrollList<LeaderboardsTier> list;

    public LeaderboardRewardListController()
    {
        Place = Place.Fill;
        AddChildren(list = new ScrollList<LeaderboardsTier>
        {
            Rows = { { () => new LeaderboardRewardContentController(), (row, tier) => row.Load(tier) } },
        });
    }

    /// <param name="tierType">The key of the rewards.</param>
    public void Load(string tierType) => list.Items = DefinitionSystem.Instance.Tables.LeaderboardsTiers.Find(tierType)?.Tiers ?? [];
}

/// <summary>Some ranks with the first few things that they bring.</summary>
public sealed class LeaderboardRewardContentController : Element
{
    const int Most = 3;

    readonly Label rank;
    readonly RewardTiles rewards;

    public LeaderboardRewardContentController()
    {
        Height = 100;
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        AddChildren(
            rank = new Label("", TextKind.Button) { Place = Place.Left, Position = new(14, 0), Size = new(130, 40) },
            rewards = new RewardTiles { Place = Place.FillMiddle, Position = new(68, 0), Size = new(-156, 84) });
    }

    public void Load(LeaderboardsTier tier)
    {
        rank.Value = tier.GetRank();
        rewards.LoadRank(tier.Reward, Most);
    }
}
