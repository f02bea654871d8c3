namespace Kelvarn.Definitions;

/// <summary>A standing that members of alliances reach with what they do for the others.</summary>
public sealed class TuningGuildReputation(Row row)
{
    public string ReputationKey { get; } = row.Key;

    /// <summary>The reputation at which it begins.</summary>
    public int Threshold { get; } = row.Int("Reputation_Needed");

    /// <summary>How much of the alliance's bonuses reaches him: 1 is all.</summary>
    public float GuildBonusPercent { get; } = row.Float("Guild_Bonus_Percent");

    /// <summary>The share of what he has earned that he gets once more from time to time.</summary>
    public float ReputationBonus { get; } = row.Float("Reputation_Bonus");
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string HtmlColor { get; } = row.Text("Color");
}

public sealed class GuildReputationTable()
    : Table<TuningGuildReputation>("guild_reputation", "GetTuningGuildReputation", row => new(row), "guild reputation")
{
    /// <summary>The highest standing that so much reputation reaches.</summary>
    public TuningGuildReputation? GetTuningGuildReputation(long reputation) =>
        Values.Where(standing => standing.Threshold <= reputation).MaxBy(standing => standing.Threshold);

    /// <summary>The one after it; none at the top.</summary>
    public TuningGuildReputation? GetNextTuningGuildReputation(long reputation) =>
        Values.Where(standing => standing.Threshold > reputation).MinBy(standing => standing.Threshold);
}

/// <summary>How long whoever has a certain standing waits from one bonus of reputation to the next.</summary>
public sealed class GuildReputationCooldown(Row row)
{
    /// <summary>The standing.</summary>
    public string ReputationBonusKey { get; } = row.Key;

    public int CooldownDays { get; } = row.Int("Cooldown_Days");
}

public sealed class GuildReputationCooldownTable()
    : Table<GuildReputationCooldown>("guild_reputation_cooldown", "GetGuildReputationCooldown", row => new(row));
