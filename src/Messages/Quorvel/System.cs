namespace Quorvel;

using Kelvarn.Wire;

/// <summary>Asks for the version of the service.</summary>
[Message(CommType.REQ_SYS_INFO)]
public sealed partial record ReqSysInfo([Field(1)] string Guid, [Field(2)] string Suid);

[Message(CommType.RSP_SYS_INFO)]
public sealed partial record RspSysInfo([Field(1)] Error Results, [Field(2)] string Vsn);

/// <summary>Sends the client's idea of the service's clock, in milliseconds since 1970.</summary>
[Message(CommType.REQ_SYS_CLOCK_SYNC)]
public sealed partial record ReqSysClockSync([Field(1)] long Time);

/// <summary>
/// How far the service's clock is ahead of the time in the request, in milliseconds. The one reply without a result.
/// </summary>
[Message(CommType.RSP_SYS_CLOCK_SYNC)]
public sealed partial record RspSysClockSync([Field(1)] long Delta);

/// <summary>Something went wrong outside any request, such as a log-in of the same player elsewhere.</summary>
[Message(CommType.MSG_SYS_ERROR)]
public sealed partial record MsgSysError([Field(1)] Error Results, [Field(2)] string? Data = null);
