namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The last that was said in a room and by whom, in one line.</summary>
public sealed class ChatNewestLine : Label
{
    public ChatNewestLine() : base(Phrase.Key("HUD_CHAT_HINT"), TextKind.Value) =>
        (Overflow, IsQuiet, Grow) = (Overflow.Cut, true, new(1, 0));

    /// <param name="room">Without one, or as long as nobody has said anything, it invites to begin.</param>
    public void Load(ChatRoom? room)
    {
        if (room?.GetMessages().LastOrDefault() is not { } message)
            Phrase = Phrase.Key("HUD_CHAT_HINT");
        else
            EmojiSystem.Instance.SetText(TextOf(message), this);
    }

    static string TextOf(ChatMessage message) =>
        message.IsGuildGift ? GiftMessageController.GetMessage(message)
        : message.IsSystem ? SystemMessageController.TextOf(message)
        : message.IsMe ? $"<color=#ECE7D8>{message.PlainMessage}</color>"
        : MixedLine.Join("<color=#BFD0D8>{0}:</color> <color=#ECE7D8>{1}</color>", message.PlainName, message.PlainMessage);
}
