namespace Kelvarn.Definitions;

/// <summary>The rules that all alliances have.</summary>
public sealed class GuildDefinitions
{
    /// <summary>They come in a package of their own.</summary>
    public const string TuningGuildPackage = "guild";

    public const string TuningGuildAsset = "guild";

    public TuningGuild TuningGuild { get; private set; } = new();

    /// <summary>None when alliances know no help.</summary>
    public TuningGuildHelp? TuningGuildHelp { get; private set; }

    public IReadOnlyDictionary<string, TuningGuildPermission> Permissions { get; private set; } =
        new Dictionary<string, TuningGuildPermission>();

    /// <summary>From the leader down.</summary>
    public IReadOnlyDictionary<string, TuningGuildRole> Roles { get; private set; } = new Dictionary<string, TuningGuildRole>();

    /// <param name="package">Reads <see cref="TuningGuildPackage"/>.</param>
    public void Load(TuningReader package)
    {
        var guild = package.Read(TuningGuildAsset);
        TuningGuild = TuningGuild.Read(guild);
        Permissions = guild.Find("permissions_meta").EntriesOrNone
            .ToDictionary(row => row.Key, row => new TuningGuildPermission(row));
        var roles = new OrderedDictionary<string, TuningGuildRole>();
        foreach (var row in guild.Find("roles").ItemsOrNone)
            roles[row.Text("id")] = new TuningGuildRole(row);
        Roles = roles;
        if (guild.Find("help") is { IsMap: true } help)
            TuningGuildHelp = TuningGuildHelp.Read(help);
    }
}

/// <summary>What an alliance can have and how long things in it last.</summary>
/// <param name="MaxSize">The most members.</param>
/// <param name="HighestNonOwnerRole">What a leader becomes who hands his alliance over.</param>
/// <param name="DefaultRole">What a new member is.</param>
/// <param name="ExpirationDays">How long invitations and applications last.</param>
/// <param name="GuildResearchTreeKey">What alliances research together.</param>
/// <param name="RejoinCooldownDays">How long somebody who left can't come back.</param>
public sealed record TuningGuild(
    int MaxSize = 0,
    string LeaderRole = "",
    string HighestNonOwnerRole = "",
    string DefaultRole = "",
    int MaxActiveInvitations = 0,
    int ExpirationDays = 0,
    string GuildResearchTreeKey = "",
    int GiftExpirationDays = 0,
    int RejoinCooldownDays = 0)
{
    internal static TuningGuild Read(Row row) => new(
        row.Int("maxSize"),
        row.Link("ownerRole", "guild/guild /roles/id"),
        row.Link("highestNonOwnerRole", "guild/guild /roles/id"),
        row.Link("defaultRole", "guild/guild /roles/id"),
        row.Int("max_active_guild_invitations"),
        row.Int("guild_invitation_expiration_days"),
        row.Link("guild_research_tree_key", "research_trees"),
        row.Int("guild_gift_expiration_days"),
        row.Int("guild_rejoin_cooldown_days"));
}

/// <summary>What it brings to help another member.</summary>
public sealed record TuningGuildHelp(
    float PercentReduction,
    int ExtraAmount,
    int MinRemainingTimeMinutes,
    int HonorReward,
    int MaxHonorReward,
    int HonorRewardRefreshHours,
    int ReputationReward)
{
    internal static TuningGuildHelp Read(Row row) => new(
        row.Float("percent_reduction"),
        row.Int("extra_amount"),
        row.Int("min_remaining_time_minutes"),
        row.Int("honor_reward"),
        row.Int("max_honor_reward"),
        row.Int("honor_reward_refresh_hours"),
        row.Int("reputation_reward"));
}
