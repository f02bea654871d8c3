namespace Quorvel;

using Kelvarn.Wire;

/// <summary>A player who is online, with the document that others see.</summary>
[Message]
public sealed partial record PresenceInfo([Field(1)] long Key, [Field(2)] byte[] Data);

/// <summary>Asks to be told when these players come, change and go.</summary>
[Message(CommType.REQ_PRESENCE_MONITOR)]
public sealed partial record ReqPresenceMonitor([Field(1)] IReadOnlyList<long> PKeys);

[Message(CommType.RSP_PRESENCE_MONITOR)]
public sealed partial record RspPresenceMonitor(
    [Field(1)] Error Results,
    [Field(2)] IReadOnlyList<PresenceInfo>? Entities = null);

[Message(CommType.REQ_PRESENCE_UNMONITOR)]
public sealed partial record ReqPresenceUnmonitor([Field(1)] IReadOnlyList<long> PKeys);

[Message(CommType.RSP_PRESENCE_UNMONITOR)]
public sealed partial record RspPresenceUnmonitor([Field(1)] Error Results);

/// <summary>Asks which of these players are online.</summary>
[Message(CommType.REQ_PRESENCE_FILTER)]
public sealed partial record ReqPresenceFilter([Field(1)] IReadOnlyList<long> PKeys);

[Message(CommType.RSP_PRESENCE_FILTER)]
public sealed partial record RspPresenceFilter([Field(1)] Error Results, [Field(2)] IReadOnlyList<long> PKeys);

/// <summary>Asks once for what is known of these players.</summary>
[Message(CommType.REQ_PRESENCE_LOOKUP)]
public sealed partial record ReqPresenceLookup([Field(1)] IReadOnlyList<long> PKeys);

[Message(CommType.RSP_PRESENCE_LOOKUP)]
public sealed partial record RspPresenceLookup(
    [Field(1)] Error Results,
    [Field(2)] IReadOnlyList<PresenceInfo>? Entities = null);

[Message(CommType.MSG_PRESENCE_PLAYER_ONLINE)]
public sealed partial record MsgPresencePlayerOnline([Field(1)] long PKey, [Field(2)] byte[] Data);

[Message(CommType.MSG_PRESENCE_PLAYER_UPDATE)]
public sealed partial record MsgPresencePlayerUpdate([Field(1)] long PKey, [Field(2)] byte[] Data);

[Message(CommType.MSG_PRESENCE_PLAYER_OFFLINE)]
public sealed partial record MsgPresencePlayerOffline([Field(1)] long PKey);
