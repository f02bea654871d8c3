namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Something that the game itself tells everybody.</summary>
public sealed class SystemMessageController : VerticalLayout
{
    const string promoteMessage = "CHAT_SYSTEM_MESSAGE_PROMOTED_RANK";
    const string demoteMessage = "CHAT_SYSTEM_MESSAGE_DEMOTED_RANK";

    readonly Paragraph messageText = new() { IsQuiet = true, Align = Anchor.Center };

    public SystemMessageController()
    {
        Padding = new Edges(70, 2);
        AddChildren(messageText);
    }

    public void Load(ChatMessage message) => messageText.Value = message.Translate(TextOf);

    /// <summary>As markup, in the player's language. What nobody has translated stays as it is.</summary>
    public static string TextOf(ChatMessage message)
    {
        if (!Localization.KeyExist(message.UserMessage))
            return message.PlainMessage;
        object?[] values = [.. message.MessageArgs.Select(value => value == Quorvel.App.Player.Unnamed ? People.TitleOf(value) : (object)value)];
        if (message.UserMessage is promoteMessage or demoteMessage && values.Length >= 2
            && DefinitionSystem.Instance.Tables.Guild.Roles.TryGetValue(message.MessageArgs[1], out var role))
            values[1] = Localization.Get(role.LocalizationKey);
        return Localization.GetFormat(message.UserMessage, values);
    }
}
