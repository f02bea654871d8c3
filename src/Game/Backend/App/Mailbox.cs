namespace Quorvel.App;

using Quorvel.Utils;

public interface IMailboxDelegate
{
    void OnMailReceived(InfoMailHead head);

    void OnMailRemoved(long mailKey);

    /// <summary>The whole mailbox came anew.</summary>
    void OnMailUpdated();
}

/// <summary>The player's mail.</summary>
public sealed class Mailbox(InfoMailbox info) : Notifier<IMailboxDelegate>
{
    public InfoMailbox Info { get; internal set; } = info;
}
