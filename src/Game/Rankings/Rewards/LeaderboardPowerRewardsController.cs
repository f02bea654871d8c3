namespace Kelvarn.Rankings;

using Kelvarn.UI;

/// <param name="LeaderboardKeys">Of rankings that run all year.</param>
public sealed record LeaderboardPowerRewardsPayload(IReadOnlyList<string> LeaderboardKeys);

/// <summary>What the ranks bring when the week is over.</summary>
public sealed class LeaderboardPowerRewardsController : Content<LeaderboardPowerRewardsPayload>
{
    readonly RankRewardList list = new();

    public LeaderboardPowerRewardsController() => AddChildren(list);

    public override void Load(LeaderboardPowerRewardsPayload payload) => list.LoadData(payload.LeaderboardKeys);
}
