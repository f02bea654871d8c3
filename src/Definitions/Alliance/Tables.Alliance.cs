namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    /// <summary>Loaded by itself, as it has a package of its own.</summary>
    public GuildDefinitions Guild { get; } = new();

    public GuildReputationTable GuildReputations { get; } = new();

    public GuildReputationCooldownTable GuildReputationCooldowns { get; } = new();

    public AllianceRoleTable AllianceRoles { get; } = new();

    /// <summary>
    /// How much of a tree's bonuses reaches a player, by his name in his alliance; none for a tree that isn't the alliance's.
    /// </summary>
    public float? GetShareOfResearch(string treeKey, long reputation) => treeKey == Guild.TuningGuild.GuildResearchTreeKey
        ? GuildReputations.GetTuningGuildReputation(reputation)?.GuildBonusPercent ?? 0
        : null;

    /// <summary>How much reputation the next bonus brings and from when on, in milliseconds since 1970; none at a standing without any.</summary>
    /// <param name="earned">The player's reputation without the bonuses that he has got so far.</param>
    /// <param name="bonuses">These.</param>
    /// <param name="last">When the last one came.</param>
    public (int Bonus, long Due)? FindReputationBonus(int earned, int bonuses, long last)
    {
        if (GuildReputations.GetTuningGuildReputation(earned + bonuses) is not { } standing || (int)(earned * standing.ReputationBonus) is not (> 0 and var bonus))
            return null;
        var days = GuildReputationCooldowns.Find(standing.ReputationKey)?.CooldownDays ?? 0;
        return (bonus, last + days * (long)TimeSpan.FromDays(1).TotalMilliseconds);
    }
}
