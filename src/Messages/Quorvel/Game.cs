namespace Quorvel;

using Kelvarn.Wire;

[Message]
public sealed partial record InfoGame(
    [Field(1)] long GKey,
    [Field(2)] string Name,
    [Field(3)] string Stage,
    [Field(4)] string? Vsn = "0");

/// <summary>What changed about the game as a whole. What is absent stays as it was.</summary>
[Message]
public sealed partial record PayloadGame(
    [Field(1)] InfoGame? Base = null,
    [Field(2)] byte[]? Props = null,
    [Field(3)] string? Type = null,
    [Field(4)] byte[]? Profile = null);

/// <summary>Asks for one of the documents that describe the game as a whole.</summary>
[Message(CommType.REQ_GAME_PROFILE)]
public sealed partial record ReqGameProfile([Field(1)] string? Type = null, [Field(2)] short? Vsn = null);

[Message(CommType.RSP_GAME_PROFILE)]
public sealed partial record RspGameProfile(
    [Field(1)] Error Results,
    [Field(2)] PayloadGame? Game = null,
    [Field(3)] string? Type = null,
    [Field(4)] byte[]? Data = null);

/// <summary>Runs a script of the game as a whole and waits for its reply.</summary>
[Message(CommType.REQ_GAME_REQUEST)]
public sealed partial record ReqGameRequest([Field(1)] string Type, [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_GAME_REQUEST)]
public sealed partial record RspGameRequest(
    [Field(1)] Error Results,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null,
    [Field(4)] PayloadGame? Game = null);

/// <summary>Runs a script of the game as a whole whose reply nobody reads.</summary>
[Message(CommType.REQ_GAME_MESSAGE)]
public sealed partial record ReqGameMessage([Field(1)] string Type, [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_GAME_MESSAGE)]
public sealed partial record RspGameMessage(
    [Field(1)] Error Results,
    [Field(2)] string Type,
    [Field(3)] PayloadGame? Game = null);

/// <summary>Asks for the state that all players share.</summary>
[Message(CommType.REQ_GAME_INFO)]
public sealed partial record ReqGameInfo([Field(1)] string? Type = null);

[Message(CommType.RSP_GAME_INFO)]
public sealed partial record RspGameInfo([Field(1)] Error Results, [Field(2)] PayloadGame? Game = null);

/// <summary>An event that a script sends to all players.</summary>
[Message(CommType.MSG_GAME_DISPATCH)]
public sealed partial record MsgGameDispatch(
    [Field(1)] string Type,
    [Field(2)] byte[]? Data = null,
    [Field(3)] PayloadGame? Game = null);

/// <summary>The state that all players share changed.</summary>
[Message(CommType.MSG_GAME_UPDATE)]
public sealed partial record MsgGameUpdate([Field(1)] PayloadGame? Game = null);

/// <summary>The service will stop.</summary>
[Message(CommType.MSG_GAME_SHUTDOWN)]
public sealed partial record MsgGameShutdown([Field(1)] string Reason, [Field(2)] long? Time = null);

[Message(CommType.MSG_GAME_ANNOUNCEMENT)]
public sealed partial record MsgGameAnnouncement([Field(1)] string Announcement, [Field(2)] byte[]? Data = null);
