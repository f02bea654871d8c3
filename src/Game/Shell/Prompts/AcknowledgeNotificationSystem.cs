namespace Kelvarn.Systems;

using Kelvarn.Engine;
using Miravoll.Logging;

/// <summary>Remembers on this machine how many entries of a kind the player has seen, and how many are new to him.</summary>
public sealed class AcknowledgeNotificationSystem : SystemComponent<AcknowledgeNotificationSystem>
{
    static readonly Logger log = LogManager.GetLogger<AcknowledgeNotificationSystem>();

    public static new AcknowledgeNotificationSystem? Instance => Existing;

    public bool TryGetBatchState(string id, out int result)
    {
        result = Preferences.Current.GetInt(id);
        return Preferences.Current.Has(id);
    }

    public int AddOrGetAndUpdateBatch(string id, Func<int, int> updater)
    {
        var result = updater(Preferences.Current.GetInt(id));
        Preferences.Current.SetInt(id, result);
        return result;
    }

    public bool TryGetUnreadPIP(string notificationClass, string id, out int val) =>
        TryGetBatchState(Unread(notificationClass, id), out val);

    /// <summary>Takes note that there are so many entries now, and tells how many of them are new.</summary>
    public int AddOrUpdatePIP(string notificationClass, string id, int val)
    {
        var read = Preferences.Current.GetInt(Read(notificationClass, id));
        return AddOrGetAndUpdateBatch(Unread(notificationClass, id), unread => Math.Max(val - read, unread));
    }

    public void AcknowledgePIP(string notificationClass, string id, int howMany)
    {
        TryGetUnreadPIP(notificationClass, id, out var unread);
        if (unread < howMany)
        {
            log.Debug("[Acknowledge] Incorrect PIP Count; Expected a maximun of: {0}, Got: {1}", unread, howMany);
            return;
        }
        AddOrGetAndUpdateBatch(Unread(notificationClass, id), count => count - howMany);
        AddOrGetAndUpdateBatch(Read(notificationClass, id), count => count + howMany);
    }

    static string Read(string notificationClass, string id) => $"[PIP]{notificationClass}[R]{id}";

    static string Unread(string notificationClass, string id) => $"[PIP]{notificationClass}[UR]{id}";
}
