namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>
/// What the player was given. A plain crate has a name and rewards; a crate with others in it has a key, and all that is in any
/// of them as a list of nodes.
/// </summary>
[Document]
public sealed partial record Crate(
    [Key("crate_name")] string? Name = null,
    [Key("rewards")] IReadOnlyList<Reward>? Rewards = null,
    [Key("crate_key")] string? Key = null,
    [Key("node_id")] string? NodeId = null,
    [Key("payload")] IReadOnlyList<CrateNode>? Nodes = null,
    // The objective that it is the reward for.
    [Key("meta_objective_key")] string? ObjectiveKey = null);

[Document]
public sealed partial record Reward([Key("id")] string Id, [Key("count")] long Count, [Key("type")] string Type);

/// <summary>A crate or a reward that lies in the crate whose id is the parent's.</summary>
[Document]
public sealed partial record CrateNode(
    // "crate", or the kind of the reward.
    [Key("type")] string Type,
    [Key("parent_node")] string ParentId,
    [Key("id")] string Id,
    [Key("count")] long Count = 0,
    [Key("node_id")] string? NodeId = null,
    // Present, whatever its value, when the crate has been opened.
    [Key("is_empty")] MsgPackValue? IsOpened = null);
