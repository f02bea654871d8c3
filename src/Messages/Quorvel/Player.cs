namespace Quorvel;

using Kelvarn.Wire;

/// <summary>What everybody may know about a player.</summary>
[Message]
public sealed partial record InfoPlayer(
    [Field(1)] long PKey,
    [Field(2)] string Vsn,
    // "NOT SET" until the player has chosen one.
    [Field(3)] string Name,
    [Field(4)] int Rank,
    [Field(5)] int? Meta = null,
    [Field(6)] string? Status = null);

/// <summary>What changed about a player. What is absent stays as it was.</summary>
[Message]
public sealed partial record PayloadPlayer(
    [Field(1)] InfoPlayer? Base = null,
    // A document whose keys replace those that the player has; a nil removes one.
    [Field(2)] byte[]? Props = null,
    [Field(3)] byte[]? Profile = null,
    [Field(4)] string? Type = null,
    [Field(5)] IReadOnlyList<string>? Groups = null,
    [Field(6)] IReadOnlyList<string>? Areas = null);

[Message(CommType.REQ_PLAYER_LOGIN)]
public sealed partial record ReqPlayerLogin(
    [Field(1)] long GKey,
    [Field(2)] long PKey,
    [Field(3), Secret] string Token,
    [Field(4)] string? Timezone = null,
    [Field(5)] string? Account = null);

[Message(CommType.RSP_PLAYER_LOGIN)]
public sealed partial record RspPlayerLogin(
    [Field(1)] Error Results,
    [Field(2)] string? Reason = null,
    // The service's clock, in milliseconds since 1970.
    [Field(3)] long Time = 0,
    [Field(4)] string? Vsn = null,
    [Field(5)] long? Session = null,
    [Field(6)] PayloadPlayer? Player = null,
    [Field(7)] InfoMailbox? Mailbox = null,
    [Field(8)] PayloadGame? Game = null,
    [Field(9)] IReadOnlyDictionary<string, string>? ChatMetaData = null);

[Message(CommType.REQ_PLAYER_LOGOUT)]
public sealed partial record ReqPlayerLogout([Field(1), Secret] string Token);

[Message(CommType.RSP_PLAYER_LOGOUT)]
public sealed partial record RspPlayerLogout([Field(1)] Error Results);

/// <summary>Asks for a document about a player, such as the one that the player card shows.</summary>
[Message(CommType.REQ_PLAYER_PROFILE)]
public sealed partial record ReqPlayerProfile([Field(1)] long? PKey = null, [Field(2)] string? Type = null);

[Message(CommType.RSP_PLAYER_PROFILE)]
public sealed partial record RspPlayerProfile(
    [Field(1)] Error Results,
    [Field(2)] long? PKey = null,
    [Field(3)] string? Type = null,
    [Field(4)] byte[]? Data = null);

[Message(CommType.REQ_PLAYER_NAME_SET)]
public sealed partial record ReqPlayerNameSet([Field(1)] string Name);

[Message(CommType.RSP_PLAYER_NAME_SET)]
public sealed partial record RspPlayerNameSet(
    [Field(1)] Error Results,
    [Field(2)] string? Name = null,
    [Field(3)] PayloadPlayer? Player = null);

/// <summary>Runs a script for the player and waits for its reply: this is how every action of the game travels.</summary>
[Message(CommType.REQ_PLAYER_REQUEST)]
public sealed partial record ReqPlayerRequest([Field(1)] string Type, [Field(2)] byte[]? Data = null);

/// <summary>The script's reply, with what it changed about the player.</summary>
[Message(CommType.RSP_PLAYER_REQUEST)]
public sealed partial record RspPlayerRequest(
    [Field(1)] Error Results,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null,
    [Field(4)] PayloadPlayer? Player = null,
    [Field(5)] IReadOnlyDictionary<string, PayloadGroup>? Groups = null);

/// <summary>Runs a script for the player whose reply nobody reads.</summary>
[Message(CommType.REQ_PLAYER_MESSAGE)]
public sealed partial record ReqPlayerMessage([Field(1)] string Type, [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_PLAYER_MESSAGE)]
public sealed partial record RspPlayerMessage([Field(1)] Error Results, [Field(2)] string Type);

[Message(CommType.REQ_PLAYER_GROUP_JOIN)]
public sealed partial record ReqPlayerGroupJoin([Field(1)] string Name, [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_PLAYER_GROUP_JOIN)]
public sealed partial record RspPlayerGroupJoin(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] byte[]? Data = null,
    [Field(4)] PayloadPlayer? Player = null);

[Message(CommType.REQ_PLAYER_GROUP_LEAVE)]
public sealed partial record ReqPlayerGroupLeave([Field(1)] string Name, [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_PLAYER_GROUP_LEAVE)]
public sealed partial record RspPlayerGroupLeave(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] byte[]? Data = null,
    [Field(4)] PayloadPlayer? Player = null);

/// <summary>Something about a player changed.</summary>
[Message(CommType.MSG_PLAYER_UPDATE)]
public sealed partial record MsgPlayerUpdate([Field(1)] long? PKey = null, [Field(2)] PayloadPlayer? Player = null);

[Message(CommType.MSG_PLAYER_GROUP_JOINED)]
public sealed partial record MsgPlayerGroupJoined([Field(1)] string Name, [Field(2)] long PKey);

[Message(CommType.MSG_PLAYER_GROUP_LEFT)]
public sealed partial record MsgPlayerGroupLeft([Field(1)] string Name, [Field(2)] long PKey);

/// <summary>An event that a script sends to the player.</summary>
[Message(CommType.MSG_PLAYER_DISPATCH)]
public sealed partial record MsgPlayerDispatch(
    [Field(1)] string Type,
    [Field(2)] byte[]? Data = null,
    [Field(3)] PayloadPlayer? Player = null);

[Message(CommType.MSG_PLAYER_TIMEZONE_SET)]
public sealed partial record MsgPlayerTimezoneSet([Field(1)] long PKey, [Field(2)] string Timezone);

/// <summary>The service ends the session of the player.</summary>
[Message(CommType.MSG_PLAYER_TERMINATE)]
public sealed partial record MsgPlayerTerminate([Field(1)] string Reason);

/// <summary>The player's state starts over: this is all of it.</summary>
[Message(CommType.MSG_PLAYER_RESET)]
public sealed partial record MsgPlayerReset([Field(1)] long PKey, [Field(2)] PayloadPlayer Player);

/// <summary>The player continues on another server.</summary>
[Message(CommType.MSG_PLAYER_MIGRATE)]
public sealed partial record MsgPlayerMigrate(
    [Field(1)] long PKey,
    [Field(2)] string Ip,
    [Field(3), Secret] string Token);
