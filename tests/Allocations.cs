namespace Kelvarn.Tests;

static class Allocations
{
    /// <summary>The bytes that this thread takes for some work each time.</summary>
    /// <remarks>
    /// A collection that other tests cause meanwhile counts what the thread only had at hand, and takes pooled buffers away. So the cheapest
    /// of some attempts tells.
    /// </remarks>
    public static long Of(Action work) => Enumerable.Range(0, 5).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
