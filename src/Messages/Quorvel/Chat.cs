namespace Quorvel;

using Kelvarn.Wire;

/// <summary>A line in a channel or in a room.</summary>
[Message]
public sealed partial record ChatChannelMessage(
    [Field(1)] long? GKey = null,
    [Field(2)] long? PKey = null,
    [Field(3)] string? PName = null,
    [Field(4)] string? Channel = null,
    [Field(5)] bool IsRoom = false,
    [Field(6)] string? Text = null,
    [Field(7)] byte[]? Data = null,
    // In seconds since 1970, unlike every other time.
    [Field(8)] long? Timestamp = null,
    [Field(9)] long? Expires = null);

[Message(CommType.REQ_CHAT_CHANNEL_JOIN)]
public sealed partial record ReqChatChannelJoin(
    [Field(1)] string Channel,
    [Field(2)] string? PName = null,
    [Field(3)] bool IsRoom = false);

[Message(CommType.RSP_CHAT_CHANNEL_JOIN)]
public sealed partial record RspChatChannelJoin([Field(1)] Error Result, [Field(2)] bool IsRoom);

[Message(CommType.REQ_CHAT_CHANNEL_LEAVE)]
public sealed partial record ReqChatChannelLeave(
    [Field(1)] string? PName = null,
    [Field(2)] string? Channel = null,
    [Field(3)] bool IsRoom = false);

[Message(CommType.RSP_CHAT_CHANNEL_LEAVE)]
public sealed partial record RspChatChannelLeave([Field(1)] Error Result, [Field(2)] bool IsRoom);

/// <summary>Asks for a page of what was said in a channel or room.</summary>
[Message(CommType.REQ_CHAT_CHANNEL_MESSAGES)]
public sealed partial record ReqChatChannelMessages(
    [Field(1)] string Channel,
    // The time of the message to begin at; -1 for the newest.
    [Field(2)] long Start = -1,
    [Field(3)] int Amount = 0,
    [Field(4)] bool IsRoom = false,
    [Field(5)] bool IsForward = true);

[Message(CommType.RSP_CHAT_CHANNEL_MESSAGES)]
public sealed partial record RspChatChannelMessages(
    [Field(1)] Error Result,
    [Field(2)] IReadOnlyList<ChatChannelMessage>? Messages = null);

[Message(CommType.REQ_CHAT_CHANNEL_MEMBERS)]
public sealed partial record ReqChatChannelMembers([Field(1)] string Channel, [Field(2)] bool IsRoom = false);

[Message(CommType.RSP_CHAT_CHANNEL_MEMBERS)]
public sealed partial record RspChatChannelMembers(
    [Field(1)] Error Result,
    [Field(2)] IReadOnlyList<long>? PKeys = null,
    [Field(3)] IReadOnlyList<string>? PNames = null,
    [Field(4)] bool IsRoom = false);

[Message(CommType.REQ_CHAT_CHANNEL_SEND_MESSAGE)]
public sealed partial record ReqChatChannelSendMessage([Field(1)] ChatChannelMessage? Msg = null);

[Message(CommType.RSP_CHAT_CHANNEL_SEND_MESSAGE)]
public sealed partial record RspChatChannelSendMessage([Field(1)] Error Result);

[Message(CommType.MSG_CHAT_CHANNEL_MESSAGES)]
public sealed partial record MsgChatChannelMessages([Field(1)] IReadOnlyList<ChatChannelMessage>? Messages = null);

[Message(CommType.MSG_CHAT_CHANNEL_JOIN)]
public sealed partial record MsgChatChannelJoin(
    [Field(1)] string Channel,
    [Field(2)] long PKey,
    [Field(3)] string? PName = null,
    [Field(4)] bool? IsRoom = null);

[Message(CommType.MSG_CHAT_CHANNEL_LEAVE)]
public sealed partial record MsgChatChannelLeave(
    [Field(1)] string Channel,
    [Field(2)] bool? IsRoom = null,
    [Field(3)] long? PKey = null,
    [Field(4)] string? PName = null);

[Message(CommType.MSG_CHAT_CHANNEL_DESTROY)]
public sealed partial record MsgChatChannelDestroy([Field(1)] string Channel, [Field(2)] bool? IsRoom = null);

[Message(CommType.REQ_CHAT_TOKEN)]
public sealed partial record ReqChatToken([Field(1)] long? PKey = null);

[Message(CommType.RSP_CHAT_TOKEN)]
public sealed partial record RspChatToken(
    [Field(1)] Error Results,
    [Field(2)] string? ChatIP = null,
    [Field(3), Secret] long? Token = null);

[Message(CommType.REQ_CHAT_COMMAND)]
public sealed partial record ReqChatCommand(
    [Field(1)] string? Command = null,
    [Field(2)] IReadOnlyDictionary<string, string>? Parameters = null);

[Message(CommType.RSP_CHAT_COMMAND)]
public sealed partial record RspChatCommand([Field(1)] Error Result);
