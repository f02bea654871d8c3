namespace Kelvarn.Alliance;

using System.Globalization;
using System.Text.RegularExpressions;
using Kelvarn.Engine;
using Quorvel;
using Quorvel.App;

/// <summary>
/// A line of a conversation, or the day that stands between two. On its way a line carries more than what was said:
/// <c>/commanderKey Hero-Anvil /message SOME_KEY /msgArgs Ann,Ben</c>.
/// </summary>
public sealed class ChatMessage : IComparable<ChatMessage>
{
    /// <summary>Ends what the game says when a gift has come.</summary>
    public const string GiftLink = "/giftLink";

    const string System = "System";
    const string Commander = "/commanderKey ", Message = " /message ", Arguments = " /msgArgs ";

    (string Language, string Text) translated = ("", "");

    public ChatMessage(ChatMsg line)
    {
        var text = line.Text ?? "";
        m_user = line.Player;
        IsSystem = line.Player is { Key: 0, Name: System };
        IsMe = line.Player.Key == Manager.LocalPlayer?.Key;
        IsCoords = IsCoordinateMessage(text);
        IsGuildGift = IsSystem && IsGuildGiftMessage(text);
        UserText = line.Player.Name;
        UserMessage = GetMessage(text);
        MessageArgs = GetMessageArguments(text);
        CommanderKey = GetCommanderKey(text);
        var said = TimeUtility.TimestampToDateTime((long)line.Time * 1000);
        Timestamp = TimeUtility.DateTimeToTimestamp(said + Kelvarn.Game.Current.Time.LocalTimeZone.GetUtcOffset(said));
        Date = TimeUtility.TimestampToDateTime(Timestamp);
        Clock = Date.ToString("HH:mm", CultureInfo.InvariantCulture);
        (PlainName, PlainMessage) = (Markup.Plain(UserText), Markup.Plain(UserMessage));
    }

    /// <summary>The day of what follows.</summary>
    /// <param name="timestamp">In milliseconds, as <see cref="Timestamp"/>.</param>
    public ChatMessage(long timestamp) =>
        (IsTimestamp, Timestamp, Date) = (true, timestamp, TimeUtility.TimestampToDateTime(timestamp));

    /// <summary>Who said it; nobody for a day.</summary>
    public ChatPlayer? m_user { get; }

    public string UserText { get; } = "";

    /// <summary>What was said; a key of the texts when the game itself speaks.</summary>
    public string UserMessage { get; } = "";

    /// <summary>The values for the game's own text.</summary>
    public string[] MessageArgs { get; } = [];

    /// <summary>The hero who stands for the speaker.</summary>
    public string CommanderKey { get; } = "";

    /// <summary>What the player's clock showed, in milliseconds since 1970.</summary>
    public long Timestamp { get; }

    public DateTime Date { get; }

    public bool IsMe { get; }

    public bool IsSystem { get; }

    /// <summary>It names a place on the map.</summary>
    public bool IsCoords { get; }

    public bool IsGuildGift { get; }

    public bool IsTimestamp { get; }

    // As lists show them, made once and not whenever a row comes into sight.

    public string PlainName { get; } = "";

    public string PlainMessage { get; } = "";

    public string Clock { get; } = "";

    /// <summary>What the game itself says in the player's language.</summary>
    public string Translate(Func<ChatMessage, string> say)
    {
        var language = Lingrel.Localization.Instance?.SelectedLanguage ?? "";
        if (translated.Language != language || language.Length == 0)
            translated = (language, say(this));
        return translated.Text;
    }

    public int CompareTo(ChatMessage? other) => other is null ? 1 : Timestamp.CompareTo(other.Timestamp);

    public static bool IsCoordinateMessage(string text) => CoordinateText.Has(GetMessage(text));

    public static bool IsGuildGiftMessage(string text) => CheckRegexMatch(text, "/commanderKey .+ /message .*/giftLink");

    public static bool CheckRegexMatch(string text, string pattern) =>
        Regex.IsMatch(text, pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    /// <summary>What was said, without what it was sent with.</summary>
    public static string GetMessage(string text)
    {
        text = Regex.Replace(text, Arguments.TrimEnd() + ".*", "");
        var start = text.LastIndexOf(Message, StringComparison.OrdinalIgnoreCase);
        return start < 0 ? "" : text[(start + Message.Length)..];
    }

    public static string[] GetMessageArguments(string text)
    {
        var start = text.LastIndexOf(Arguments, StringComparison.OrdinalIgnoreCase);
        return start < 0 ? [] : text[(start + Arguments.Length)..].Split(',');
    }

    public static string GetCommanderKey(string text)
    {
        var start = text.IndexOf(Commander, StringComparison.OrdinalIgnoreCase) + Commander.Length;
        var end = text.LastIndexOf(Message, StringComparison.OrdinalIgnoreCase);
        return start < Commander.Length || end <= start ? "" : text[start..end];
    }
}
