namespace Quorvel;

using Kelvarn.Wire;

/// <summary>Invites a player into a group.</summary>
[Message(CommType.REQ_GROUP_INVITE)]
public sealed partial record ReqGroupInvite([Field(1)] string Name, [Field(2)] long PKey, [Field(3)] byte[]? Data = null);
