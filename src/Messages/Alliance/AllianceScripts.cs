namespace Kelvarn.Alliance;

using Kelvarn.Documents;
using Kelvarn.Player;

// What players ask about alliances that aren't theirs.

/// <summary>Asks whether an alliance could have this name.</summary>
[Script("alliance_name_check")]
public sealed partial record CheckAllianceName([Key("alliance_name")] string Name) : IScript<string>;

/// <summary>Finds alliances by a part of their name or by their tag. The answer has their ids.</summary>
[Script("guild_search")]
public sealed partial record SearchGuilds([Key("search_string")] string Text) : IScript<IReadOnlyList<string>>;

/// <summary>The strongest alliances, from one rank to another.</summary>
[Script("get_available_guilds")]
public sealed partial record GetAvailableGuilds([Key("rank_start")] int First, [Key("rank_end")] int Last)
    : IScript<IReadOnlyList<LeaderboardEntry>>;

[Script("get_group_summary")]
public sealed partial record GetGuildSummary([Key("alliance_name")] string GuildId) : IScript<AllianceSummary>;

/// <summary>A page of all alliances, from 1.</summary>
[Script("getGuildsPage")]
public sealed partial record GetGuildsPage([Key("page")] int Page, [Key("pageSize")] int PageSize) : IScript<GuildsPage>;

/// <summary>
/// What else players ask about alliances. It comes under the name of <see cref="GuildScript"/>, but answers as other scripts do.
/// </summary>
/// <param name="Command">So far always <see cref="OtherPlayersAlliance"/>.</param>
[Script(GuildScript.Name)]
public sealed partial record GuildQuestion([Key("command")] string Command, [Key("other_pKey")] long PlayerKey) : IScript<string>
{
    /// <summary>Asks what the alliance of a player is called; nothing when he has none.</summary>
    public const string OtherPlayersAlliance = "getOtherPlayerAllianceName";
}

// What members give each other.

[Script("donate_troops")]
public sealed partial record DonateTroops(
    [Key("requester_id")] long RequesterKey, [Key("unit_name")] string Unit, [Key("reset_time")] long ResetTime) : IScript<string>;

[Script("request_blueprint_donation")]
public sealed partial record RequestBlueprints([Key("blueprint_id")] string Blueprint, [Key("blueprint_level")] long Level) : IScript<string>;

[Script("donate_blueprints")]
public sealed partial record DonateBlueprints(
    [Key("requester_id")] long RequesterKey, [Key("blueprint_id")] string Blueprint, [Key("reset_time")] long ResetTime) : IScript<string>;

/// <summary>Asks a closed alliance to be let in. It takes the place of any earlier application.</summary>
[Script("submit_application")]
public sealed partial record SubmitApplication([Key("guild_id")] string GuildId) : IScript<string>;

[Script("remove_application")]
public sealed partial record RemoveApplication : IScript<string>;

/// <summary>Declines an invitation.</summary>
[Script("uninvite")]
public sealed partial record DeclineInvitation([Key("guild_name")] string GuildId) : IScript<string>;

// Gifts are claimed and put away with commands of the player, not of his alliance.

[Script("claim_all")]
public sealed partial record ClaimAllGifts : IScript<IReadOnlyList<Crate>>;

[Script("claim_guild_gift")]
public sealed partial record ClaimGift([Key("gift_key")] long GiftKey) : IScript<Crate>;

[Script("remove_guild_gift")]
public sealed partial record RemoveGift([Key("gift_key")] long GiftKey) : IScript<string>;

/// <summary>Puts away all gifts that were claimed or have expired.</summary>
[Script("clear_all_gifts")]
public sealed partial record ClearGifts : IScript<string>;

// More commands of an alliance.

/// <summary>Buys a bonus for all members.</summary>
[Script("purchase_guild_bonus")]
public sealed partial record PurchaseGuildBonus(
    [Key("tree_key")] string TreeKey,
    [Key("skill_position")] string SkillPosition,
    [Key("building_type")] string BuildingType) : IScript<string>;

/// <summary>Gives a member a certain role below the leader's.</summary>
[Script("update_role")]
public sealed partial record ChangeRole([Key("tar")] long PlayerKey, [Key("new_rank")] string Role) : IScript<string>;

[Script("invite")]
public sealed partial record InvitePlayer([Key("tar")] long PlayerKey) : IScript<string>;

[Script("accept_application")]
public sealed partial record AcceptApplication([Key("tar")] long PlayerKey) : IScript<string>;

[Script("reject_application")]
public sealed partial record RejectApplication([Key("tar")] long PlayerKey) : IScript<string>;

/// <summary>Changes what the alliance tells of itself and how it takes in players.</summary>
[Script("edit")]
public sealed partial record EditGuild(
    [Key("guild_name")] string Name,
    [Key("guild_tag")] string Tag,
    [Key("guild_profile_message")] string Message,
    [Key("guild_recruitment_type")] int Recruitment,
    [Key("guild_language")] string Country) : IScript<string>;

/// <summary>Ends the alliance.</summary>
[Script("disband")]
public sealed partial record DisbandGuild : IScript<string>;
