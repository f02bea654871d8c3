namespace Kelvarn.Alliance;

using Kelvarn.Documents;

// Founding is a script of its own, whose answer says whether it worked.

/// <param name="Recruitment">0 for an alliance that anybody can join, 1 for one that he must be let in to.</param>
[Script("create_guild")]
public sealed partial record CreateGuild(
    [Key("guild_name")] string Name,
    [Key("guild_tag")] string Tag,
    [Key("guild_profile_message")] string Message,
    [Key("guild_recruitment_type")] int Recruitment,
    // The key of a country.
    [Key("guild_language")] string Language,
    // Where its founder lives.
    [Key("guild_area_id")] string AreaId,
    [Key("public")] bool IsPublic) : IScript<CreatedGuild>;

[Document]
public sealed partial record CreatedGuild([Key("guild_id")] string Id);

/// <summary>Asks for the id of the player's alliance; refused when he has none.</summary>
[Script("getGuildName")]
public sealed partial record GetGuildName : IScript<string>;

// What members do to others: commands of their alliance.

[Script("kick")]
public sealed partial record KickMember([Key("tar")] long PlayerKey) : IScript<string>;

[Script("promote")]
public sealed partial record PromoteMember([Key("tar")] long PlayerKey) : IScript<string>;

[Script("demote")]
public sealed partial record DemoteMember([Key("tar")] long PlayerKey) : IScript<string>;

/// <summary>Makes another member the owner.</summary>
[Script("transfer")]
public sealed partial record TransferOwnership([Key("tar")] long PlayerKey) : IScript<string>;
