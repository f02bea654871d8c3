namespace Quorvel;

using Kelvarn.Wire;

/// <summary>A line from one player to another.</summary>
[Message]
public sealed partial record ChatPrivateMessage(
    [Field(1)] long? GKey = null,
    [Field(2)] long? PKeySender = null,
    [Field(3)] long? PKeyReceiver = null,
    [Field(4)] string? PNameSender = null,
    [Field(5)] string? Text = null,
    [Field(6)] byte[]? Data = null,
    [Field(7)] long? Timestamp = null,
    [Field(8)] long? Expires = null);

/// <summary>Asks for a page of the player's private messages.</summary>
[Message(CommType.REQ_CHAT_PRIVATE_MESSAGES)]
public sealed partial record ReqChatPrivateMessages(
    // The time of the message to begin at; -1 for the newest.
    [Field(1)] long Start = -1,
    [Field(2)] int Amount = 0,
    [Field(3)] bool IsForward = true);

[Message(CommType.RSP_CHAT_PRIVATE_MESSAGES)]
public sealed partial record RspChatPrivateMessages(
    [Field(1)] Error Result,
    [Field(2)] IReadOnlyList<ChatPrivateMessage>? Messages = null);

/// <summary>Asks for a page of the private messages that one player sent.</summary>
[Message(CommType.REQ_CHAT_PRIVATE_MESSAGES_FROM_PLAYER)]
public sealed partial record ReqChatPrivateMessagesFromPlayer(
    [Field(1)] long PKeySender,
    // The time of the message to begin at; -1 for the newest.
    [Field(2)] long Start = -1,
    [Field(3)] int Amount = 0,
    [Field(4)] bool IsForward = true);

[Message(CommType.RSP_CHAT_PRIVATE_MESSAGES_FROM_PLAYER)]
public sealed partial record RspChatPrivateMessagesFromPlayer(
    [Field(1)] Error Result,
    [Field(2)] IReadOnlyList<ChatPrivateMessage>? Messages = null);

/// <summary>Asks for a page of the conversation with one player.</summary>
[Message(CommType.REQ_CHAT_PRIVATE_MESSAGES_BETWEEN_PLAYER)]
public sealed partial record ReqChatPrivateMessagesBetweenPlayer(
    [Field(1)] long PKey,
    // The time of the message to begin at; -1 for the newest.
    [Field(2)] long Start = -1,
    [Field(3)] int Amount = 0,
    [Field(4)] bool IsForward = true);

[Message(CommType.RSP_CHAT_PRIVATE_MESSAGES_BETWEEN_PLAYER)]
public sealed partial record RspChatPrivateMessagesBetweenPlayer(
    [Field(1)] Error Result,
    [Field(2)] IReadOnlyList<ChatPrivateMessage>? Messages = null);

[Message(CommType.REQ_CHAT_PRIVATE_SEND_MESSAGE)]
public sealed partial record ReqChatPrivateSendMessage([Field(1)] ChatPrivateMessage? Msg = null);

[Message(CommType.RSP_CHAT_PRIVATE_SEND_MESSAGE)]
public sealed partial record RspChatPrivateSendMessage([Field(1)] Error Result);

[Message(CommType.MSG_CHAT_PRIVATE_MESSAGES)]
public sealed partial record MsgChatPrivateMessages([Field(1)] IReadOnlyList<ChatPrivateMessage>? Messages = null);
