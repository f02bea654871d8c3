namespace Kelvarn.Engine;

/// <summary>Warns the game when the machine is about to run out of memory.</summary>
public sealed class MemoryWatch
{
    readonly Func<bool> isShort;
    int collections = GC.CollectionCount(GC.MaxGeneration);

    public MemoryWatch() : this(IsMachineShort) { }

    /// <param name="isShort">Whether there is hardly any memory left.</param>
    public MemoryWatch(Func<bool> isShort)
    {
        this.isShort = isShort;
        Stage.Current.OnEach(Phase.LateUpdates, Look);
    }

    public static MemoryWatch Current => Game.Current.GetOrCreate<MemoryWatch>();

    /// <summary>Whoever keeps what nobody uses should let go of it now.</summary>
    public Event<MemoryWatch> Low { get; } = new();

    /// <summary>What is known about the machine's memory only changes when the whole heap was cleaned.</summary>
    void Look()
    {
        var now = GC.CollectionCount(GC.MaxGeneration);
        if (now == collections)
            return;
        collections = now;
        if (isShort())
            Low.Raise(this);
    }

    static bool IsMachineShort()
    {
        var memory = GC.GetGCMemoryInfo(GCKind.Any);
        return memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
    }
}
