namespace Quorvel;

using Kelvarn.Wire;

[Message]
public sealed partial record InfoMailbox([Field(1)] long Owner, [Field(2)] IReadOnlyList<InfoMailHead> Mail);

/// <summary>A mail as the mailbox lists it. Its content is fetched when it is opened.</summary>
[Message]
public sealed partial record InfoMailHead(
    [Field(1)] long MailKey,
    [Field(2)] long ToKey,
    [Field(3)] long FromKey,
    // In milliseconds since 1970.
    [Field(4)] long Received,
    [Field(5)] string Title,
    // How long it lives from then on; -1 for ever.
    [Field(6)] long? Expires = null,
    // The first three are its id, the key of its definition and its kind.
    [Field(7)] IReadOnlyList<string>? Tags = null,
    [Field(8)] string? ToName = null,
    [Field(9)] string? FromName = null);

[Message]
public sealed partial record InfoMailBody(
    [Field(1)] string? Message = null,
    [Field(2)] byte[]? Data = null,
    [Field(3)] string? ExecType = null);

[Message(CommType.REQ_MAILBOX)]
public sealed partial record ReqMailbox([Field(1)] long? PKey = null);

[Message(CommType.RSP_MAILBOX)]
public sealed partial record RspMailbox([Field(1)] Error Results, [Field(2)] InfoMailbox? Mailbox = null);

[Message(CommType.REQ_MAIL_BODY)]
public sealed partial record ReqMailBody([Field(1)] long MailKey);

[Message(CommType.RSP_MAIL_BODY)]
public sealed partial record RspMailBody([Field(1)] Error Results, [Field(2)] InfoMailBody? Body = null);

[Message(CommType.REQ_MAIL_SEND)]
public sealed partial record ReqMailSend(
    [Field(1)] long ToKey,
    [Field(2)] string? Title = null,
    [Field(3)] string? Message = null,
    [Field(4)] byte[]? Data = null,
    [Field(5)] long? Expires = null,
    [Field(6)] IReadOnlyList<string>? Tags = null);

[Message(CommType.RSP_MAIL_SEND)]
public sealed partial record RspMailSend([Field(1)] Error Results);

[Message(CommType.REQ_MAIL_DELETE)]
public sealed partial record ReqMailDelete([Field(1)] long MailKey);

[Message(CommType.RSP_MAIL_DELETE)]
public sealed partial record RspMailDelete([Field(1)] Error Results, [Field(2)] long? MailKey = null);

/// <summary>Takes what is attached to a mail.</summary>
[Message(CommType.REQ_MAIL_EXECUTE)]
public sealed partial record ReqMailExecute([Field(1)] long MailKey, [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_MAIL_EXECUTE)]
public sealed partial record RspMailExecute(
    [Field(1)] Error Results,
    [Field(2)] long? MailKey = null,
    [Field(3)] byte[]? Data = null,
    [Field(4)] PayloadPlayer? Player = null);

public enum MailboxUpdateType
{
    NEW = 0,
    EXPIRED = 1,
}

/// <summary>A mail arrived, or one expired.</summary>
[Message(CommType.MSG_MAILBOX_UPDATE)]
public sealed partial record MsgMailboxUpdate(
    [Field(1)] long MailKey,
    // Absent means new.
    [Field(2)] MailboxUpdateType? Type = null,
    [Field(3)] InfoMailHead? Head = null);
