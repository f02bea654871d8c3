/*
 * Carries what a client and the service say about groups: creating one, inviting a player,
 * fetching documents, running scripts and watching for changes. Requests address a group by its
 * name, and a reply that names it lets the receiver tell which group it concerns. State travels as
 * PayloadGroup, in the replies to a sync, a script request or a listener registration and in the
 * update pushed later, so one merge routine can serve them all. Creating a group or running its
 * script can also change the player, hence the PayloadPlayer in those replies. Joining and leaving
 * are player messages instead.
 */
namespace Quorvel;

using Kelvarn.Wire;

/// <summary>
/// Optional wherever a message holds it, because null and OPEN mean different things: in a
/// PayloadGroup, null leaves the mode as it was, while OPEN sets it. A payload has two places for
/// it, its own Mode and the one inside Base, so code that reads only one can miss a value.
/// ReqGroupCreate has no field for it.
/// </summary>
public enum GroupMode
{
    /// <summary>
    /// As 0 this is also the enum's default, so turning an absent mode into a plain GroupMode with
    /// GetValueOrDefault would make "unchanged" look like "open".
    /// </summary>
    OPEN = 0,
    /// <summary>
    /// Has to be sent explicitly to take effect: a payload with Mode 1 closes an open group, one
    /// without Mode leaves it open.
    /// </summary>
    CLOSED = 1,
}

[Message]
public sealed partial record InfoGroup(
    [Field(1)] string Id,
    [Field(2)] string Vsn,
    [Field(3)] string Name,
    [Field(4)] string Type,
    [Field(5)] int Rank,
    [Field(6)] string? Status = null,
    [Field(7)] IReadOnlyList<long>? Members = null,
    [Field(8)] GroupMode? Mode = null);

/// <summary>What changed about a group. What is absent stays as it was.</summary>
[Message]
public sealed partial record PayloadGroup(
    [Field(1)] InfoGroup? Base = null,
    [Field(2)] byte[]? Props = null,
    [Field(3)] byte[]? Profile = null,
    [Field(4)] string? Type = null,
    [Field(5)] GroupMode? Mode = null);

[Message(CommType.REQ_GROUP_CREATE)]
public sealed partial record ReqGroupCreate(
    [Field(1)] string Name,
    [Field(2)] string? Type = "default",
    [Field(3)] byte[]? Data = null,
    [Field(4)] bool? Join = null);

[Message(CommType.RSP_GROUP_CREATE)]
public sealed partial record RspGroupCreate(
    [Field(1)] Error Results,
    [Field(2)] string? Name = null,
    [Field(3)] byte[]? Data = null,
    [Field(4)] PayloadPlayer? Player = null);

[Message(CommType.REQ_GROUP_INVITE)]
public sealed partial record ReqGroupInvite(
    [Field(1)] string Name,
    [Field(2)] long PKey,
    [Field(3)] byte[]? Data = null);

[Message(CommType.RSP_GROUP_INVITE)]
public sealed partial record RspGroupInvite([Field(1)] Error Results, [Field(2)] string Name);

/// <summary>Asks for a document about a group.</summary>
[Message(CommType.REQ_GROUP_PROFILE)]
public sealed partial record ReqGroupProfile([Field(1)] string? Name = null, [Field(2)] string? Type = null);

[Message(CommType.RSP_GROUP_PROFILE)]
public sealed partial record RspGroupProfile(
    [Field(1)] Error Results,
    [Field(2)] string? Name = null,
    [Field(3)] string? Type = null,
    [Field(4)] byte[]? Data = null);

/// <summary>Runs a script of a group and waits for its reply.</summary>
[Message(CommType.REQ_GROUP_REQUEST)]
public sealed partial record ReqGroupRequest(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null);

[Message(CommType.RSP_GROUP_REQUEST)]
public sealed partial record RspGroupRequest(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] string Type,
    [Field(4)] byte[]? Data = null,
    [Field(5)] PayloadGroup? Group = null,
    [Field(6)] PayloadPlayer? Player = null);

/// <summary>Runs a script of a group whose reply nobody reads.</summary>
[Message(CommType.REQ_GROUP_MESSAGE)]
public sealed partial record ReqGroupMessage(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null);

[Message(CommType.RSP_GROUP_MESSAGE)]
public sealed partial record RspGroupMessage(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] string Type);

/// <summary>Asks how a group looks now.</summary>
[Message(CommType.REQ_GROUP_SYNC)]
public sealed partial record ReqGroupSync([Field(1)] string Name);

[Message(CommType.RSP_GROUP_SYNC)]
public sealed partial record RspGroupSync(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] PayloadGroup? Group = null);

/// <summary>Asks to be told when the group changes.</summary>
[Message(CommType.REQ_GROUP_LISTENER_REGISTER)]
public sealed partial record ReqGroupListenerRegister([Field(1)] string Name);

[Message(CommType.RSP_GROUP_LISTENER_REGISTER)]
public sealed partial record RspGroupListenerRegister(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] PayloadGroup? Group = null);

[Message(CommType.REQ_GROUP_LISTENER_UNREGISTER)]
public sealed partial record ReqGroupListenerUnregister([Field(1)] string Name);

[Message(CommType.RSP_GROUP_LISTENER_UNREGISTER)]
public sealed partial record RspGroupListenerUnregister([Field(1)] Error Results, [Field(2)] string Name);

[Message(CommType.MSG_GROUP_UPDATE)]
public sealed partial record MsgGroupUpdate([Field(1)] string Name, [Field(2)] PayloadGroup? Group = null);

/// <summary>An event that a script of the group sends.</summary>
[Message(CommType.MSG_GROUP_DISPATCH)]
public sealed partial record MsgGroupDispatch(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null);
