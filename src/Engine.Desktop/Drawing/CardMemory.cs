namespace Kelvarn.Engine.Desktop;

using System.Collections.Concurrent;

/// <summary>
/// What lies in the graphics card's memory for one window. The game drops meshes and textures without a word; once nobody holds
/// one any more, its copy is freed here, on the thread that may talk to the card.
/// </summary>
sealed class CardMemory
{
    readonly ConcurrentQueue<CardCopy> abandoned = new();

    public void Abandon(CardCopy copy) => abandoned.Enqueue(copy);

    public void FreeAbandoned()
    {
        while (abandoned.TryDequeue(out var copy))
            copy.Free();
    }
}

/// <summary>The card's copy of something that the game holds in its own memory.</summary>
abstract class CardCopy(CardMemory memory)
{
    /// <summary>A copy made for a window that is closed by now is worth nothing to the next one.</summary>
    public CardMemory Memory { get; } = memory;

    public int Version { get; protected set; } = -1;

    public abstract void Free();

    ~CardCopy() => Memory.Abandon(this);
}
