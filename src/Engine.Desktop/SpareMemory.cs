namespace Kelvarn.Engine.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// Memory that nobody uses any more, but that the machine gets back only when somebody asks for that: else a long game holds twice
/// what it needs.
/// </summary>
static class SpareMemory
{
    /// <summary>By then the next pictures have cleared the graphics card of what was abandoned.</summary>
    static readonly TimeSpan clearing = TimeSpan.FromSeconds(2);

    /// <summary>Goes on beside the game.</summary>
    public static void Return() => Task.Run(async () =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        await Task.Delay(clearing);
        if (OperatingSystem.IsLinux())
            TrimHeap();
    });

    static void TrimHeap()
    {
        try
        {
            _ = TrimHeap(0);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Some kinds of Linux have another library, which gives the room back by itself.
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    static extern int TrimHeap(nuint left);
}
