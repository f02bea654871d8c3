namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Tells that a gift has come for everybody. Its link leads to the gifts of the alliance.</summary>
public sealed class GiftMessageController : Element
{
    static readonly Plate card = new()
    {
        Top = Colour.Hex("5C563F"),
        Bottom = Colour.Hex("3D3C34"),
        Cut = 12,
        Edge = Palette.Amber,
        EdgeWidth = 3,
    };

    readonly Paragraph said;
    readonly TextWithEvents messageText;
    readonly Label messageTimestamp;

    public GiftMessageController()
    {
        Object.Add(new VerticalLayout { Padding = new Edges(98, 14, 0, 0) });
        var picture = new Photo { Place = Place.Left, Size = new(168, 136), Position = new(0, 6), IsFree = true };
        // What can be tapped has a line of its own.
        messageText = new TextWithEvents { FontSize = 29 };
        messageText.AddChildren(new TextButton(messageText));
        messageText.Load(_ => { }, GuildGiftClicked);
        var frame = new VerticalLayout { Padding = new Edges(80, 14, 14, 10), Spacing = 4 };
        frame.Object.Add(new Image(card));
        frame.AddChildren(
            said = new Paragraph(),
            messageText,
            messageTimestamp = new Label("", TextKind.Caption) { Colour = Colour.Hex("A8A48F"), Align = Anchor.Right });
        AddChildren(frame, picture);
        Assets.Current.Load<Sprite>("Pictures/chat_gift", sprite => picture.Sprite = sprite);
    }

    public void Load(ChatMessage message)
    {
        Kelv.Systems.EmojiSystem.Instance.SetText(message.Translate(GetMessage), said);
        messageText.Active = TextWithEvents.IsGuildGiftMessage(message.UserMessage);
        messageText.SetMessage(messageText.Active ? ChatMessage.GiftLink : "");
        messageTimestamp.Value = message.Clock;
    }

    /// <summary>What is said of the gift, translated if the game has a text for it.</summary>
    public static string GetMessage(ChatMessage message)
    {
        var end = message.UserMessage.LastIndexOf(ChatMessage.GiftLink, StringComparison.OrdinalIgnoreCase);
        var said = end < 0 ? message.UserMessage : message.UserMessage[..end].TrimEnd();
        return Localization.KeyExist(said) ? Localization.GetFormat(said, [.. message.MessageArgs]) : Markup.Plain(said);
    }

    public static void GuildGiftClicked() => Destinations.AllianceGifts();
}
