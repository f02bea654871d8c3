namespace Kelvarn;

/// <summary>
/// Work that has left the game's thread and will come back to it: requests, downloads, reading of files. A clock that is moved by
/// hand waits for it, so that a game played faster than life sees the same order of things.
/// </summary>
public sealed class Errands
{
    int underway;

    public bool AnyUnderway => Volatile.Read(ref underway) > 0;

    /// <summary>Called where the work is sent out.</summary>
    public void Leave() => Interlocked.Increment(ref underway);

    /// <summary>Called where its result has arrived on the game's thread, or was given up.</summary>
    public void Return() => Interlocked.Decrement(ref underway);
}
