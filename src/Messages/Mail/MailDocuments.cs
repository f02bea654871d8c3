namespace Kelvarn.Mail;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>Which mails the player has opened, by their ids, among his properties.</summary>
[Document]
public sealed partial record MailCache([Key("mail_cache")] IReadOnlyDictionary<string, bool> IsRead);

/// <summary>How far the adviser has come with his letters to the player.</summary>
/// <param name="SentAt">When he wrote the last, in milliseconds since 1970.</param>
/// <param name="Index">Which one that was, from 0.</param>
[Document]
public sealed partial record AdviserLetters(
    [Key("t_mail_ts")] long SentAt = 0, [Key("t_mail_idx")] int Index = 0, [Key("t_mail_read")] bool IsRead = false);

/// <summary>What is in a mail from the game. What its kind needs besides stands under other keys.</summary>
[Document]
public sealed partial record MailContent(
    [Key("mail_key")] string MailId,
    // The key of its definition.
    [Key("tuning_key")] string TuningKey,
    [Key("crates")] IReadOnlyList<Crate> Crates,
    [OtherKeys] IReadOnlyDictionary<string, MsgPackValue>? Others = null);

/// <summary>What mails about alliances say besides.</summary>
[Document]
public sealed partial record GuildNews(
    [Key("mail_key_guild_id")] GuildReference Guild,
    // Who ended it, when somebody did.
    [Key("mail_key_disbanded_by_pkey")] long? DisbandedBy = null);

[Document]
public sealed partial record GuildReference([Key("guild_id")] string Id);
