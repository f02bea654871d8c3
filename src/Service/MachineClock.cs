namespace Kelvarn.Service;

using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>
/// The clocks of this machine. Its timestamps go on while the machine sleeps, and nobody can set them: where the system's usual ones
/// stand still meanwhile, it has others.
/// </summary>
sealed class MachineClock : TimeProvider
{
    const long Second = 1_000_000_000;

    /// <summary>How Linux and macOS number the clock that counts since the machine was switched on.</summary>
    static readonly int? sleepless = OperatingSystem.IsLinux() ? 7 : OperatingSystem.IsMacOS() ? 6 : null;

    public override long TimestampFrequency => sleepless is null ? Stopwatch.Frequency : Second;

    public override long GetTimestamp()
    {
        if (sleepless is not { } clock)
            return Stopwatch.GetTimestamp();
        if (Read(clock, out var time) != 0)
            throw new InvalidOperationException("This machine doesn't know for how long it has been on.");
        return (time.Seconds * Second) + time.Nanoseconds;
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int Read(int clock, out Moment time);

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Moment
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
