namespace Quorvel.Transport;

/// <summary>Lets a few downloads run at a time, while the others wait in the order in which they came.</summary>
/// <remarks>The next one begins as soon as one has ended, not only when the game hears of that in its next frame.</remarks>
public sealed class DownloadLine(int places)
{
    readonly SemaphoreSlim free = new(places);
    CancellationTokenSource dropped = new();

    /// <summary>Ends those that wait, as if the service had not answered them. Those that run go on.</summary>
    public void Drop() => Interlocked.Exchange(ref dropped, new CancellationTokenSource()).Cancel();

    internal Task Enter() => free.WaitAsync(dropped.Token);

    internal void Leave() => free.Release();
}
