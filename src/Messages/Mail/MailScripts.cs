namespace Kelvarn.Mail;

using Kelvarn.Documents;

/// <summary>Opens several mails and takes what is in those that are new. The answer has what each holds, by its key.</summary>
[Script("open_mails")]
public sealed partial record OpenMails(
    [Key("read_mail_keys")] IReadOnlyList<long> ReadKeys, [Key("unread_mail_keys")] IReadOnlyList<long> UnreadKeys)
    : IScript<IReadOnlyDictionary<string, MsgPackValue>>;

/// <summary>Deletes several mails. The map has their ids by their keys.</summary>
[Script("delete_mails")]
public sealed partial record DeleteMails([Key("mail_keys")] IReadOnlyDictionary<long, string> Mails) : IScript<string>;

/// <summary>Forgets whether a deleted mail was read.</summary>
[Script("delete_mail_from_cache")]
public sealed partial record DeleteMailFromCache([Key("mail_key")] string MailId) : IScript<string>;
