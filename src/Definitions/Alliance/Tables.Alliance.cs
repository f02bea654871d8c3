namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    /// <summary>Loaded by itself, as it has a package of its own.</summary>
    public GuildDefinitions Guild { get; } = new();

    public GuildReputationTable GuildReputations { get; } = new();

    public AllianceRoleTable AllianceRoles { get; } = new();

    /// <summary>
    /// How much of a tree's bonuses reaches a player, by his name in his alliance; none for a tree that isn't the alliance's.
    /// </summary>
    public float? GetShareOfResearch(string treeKey, long reputation) => treeKey == Guild.TuningGuild.GuildResearchTreeKey
        ? GuildReputations.GetTuningGuildReputation(reputation)?.GuildBonusPercent ?? 0
        : null;
}
