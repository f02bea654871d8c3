namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>What the player has researched, and what he researches now.</summary>
[Document]
public sealed partial record Studies(
    // By the tree, and by the slot in it.
    [Key("inventory_researches")] IReadOnlyDictionary<string, IReadOnlyDictionary<string, StudiedSkill>> Trees,
    // By the building in which it happens.
    [Key("research_queue")] IReadOnlyDictionary<string, Study> Queue);

/// <summary>The level of a research that a slot holds. One that is still in the queue stands here already.</summary>
[Document]
public sealed partial record StudiedSkill([Key("skill_key")] string SkillKey);

[Document]
public sealed partial record Study(
    [Key("tree_key")] string TreeKey, [Key("skill_key")] string SkillKey, [Key("state")] TimedState? State = null);

/// <summary>Until when the player is a VIP, in milliseconds since 1970, and his points when he last looked.</summary>
[Document]
public sealed partial record VIPStatus([Key("vip_ts")] long Expiration = 0, [Key("vip_pp")] long PreviousPoints = 0);

/// <summary>
/// When the player's present time as a VIP began, and when the one before it had ended, in milliseconds since 1970. More time that
/// follows what is left belongs to the same.
/// </summary>
[Document]
public sealed partial record VIPTerm([Key("vip_since")] long Begin = 0, [Key("vip_before")] long Before = 0);
