namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>What the ranks of a ranking are rewarded with.</summary>
public sealed class LeaderboardsTiersDefinition(Row row)
{
    public string Key { get; } = row.Key;

    public IReadOnlyList<LeaderboardsTier> Tiers { get; } = [.. row["tiers"].Items.Select(tier => new LeaderboardsTier(
        tier.Link("reward", "recipes"), tier.Int("rank_min"), tier.Int("rank_max")))];

    /// <summary>The first tier that a rank is in.</summary>
    public LeaderboardsTier? Find(int rank) => Tiers.FirstOrDefault(tier => tier.Holds(rank));
}

/// <param name="Reward">The recipe that brings it.</param>
/// <param name="RankMax">Below <paramref name="RankMin"/> when the tier has no end.</param>
public sealed record LeaderboardsTier(string Reward, int RankMin, int RankMax)
{
    public bool IsOpen => RankMax < RankMin;

    public bool Holds(int rank) => rank >= RankMin && (IsOpen || rank <= RankMax);

    public string GetRank() => RankMin == RankMax
        ? string.Create(CultureInfo.InvariantCulture, $"#{RankMin}")
        : string.Create(CultureInfo.InvariantCulture, $"#{RankMin}{(IsOpen ? "+" : $" - {RankMax}")}");
}
