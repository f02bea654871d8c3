namespace Kelvarn.Service.Storage;

using Kelvarn.Service.Battles;
using Kelvarn.Service.Players;
using Microsoft.Data.Sqlite;

/// <summary>
/// Has the world copied every hour and when the service ends. A new one is copied soon, and at once when somebody has a name or his first
/// victory: nobody wants to begin his first evening again.
/// </summary>
sealed class RegularCopy(WorldFile file, Store store, Online online, TimeProvider time) : IHappening, IFollower, IDisposable
{
    static readonly long pause = (long)TimeSpan.FromHours(1).TotalMilliseconds;
    static readonly long firstPause = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    long? due;
    bool? hasCopy;
    bool isOver;

    bool HasCopy => hasCopy ??= file.LastCopy(store) is not null;

    public long Due => due ??= file.LastCopy(store) + pause ?? time.Now + firstPause;

    public void Happen(long now)
    {
        // The first of a new world knows hardly more than who plays.
        var next = now + (HasCopy ? pause : firstPause);
        // One that fails, as on a full disk, is made as soon as it can be.
        file.MakeCopy(store);
        (due, hasCopy) = (next, true);
    }

    public void Follow(Player player)
    {
        if (!HasCopy && online.Find(player.Key) is not null && (player.Name is not null || player.HasWonFirstBattle()))
            due = 0;
    }

    public void Dispose()
    {
        if (isOver)
            return;
        isOver = true;
        try
        {
            if (store.Count($"SELECT COUNT(*) FROM accounts") > 0)
                file.MakeCopy(store);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"[RegularCopy] {error.Message}");
        }
    }
}
