namespace Kelvarn.Definitions;

/// <summary>What counts more than usual in a ranking. No ranking has such a thing yet.</summary>
public sealed class LeaderboardsBonusesDefinition(Row row)
{
    public string Key { get; } = row.Key;

    public IReadOnlyList<LeaderboardBonusDefinition> Bonuses { get; } =
        [.. row["bonuses"].Items.Select(bonus => new LeaderboardBonusDefinition(bonus.Text("type"), bonus.Float("multiplier")))];
}

public sealed record LeaderboardBonusDefinition(string Type, float Multiplier);
