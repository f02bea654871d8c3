namespace Quorvel.Utils.Time;

using System.Buffers.Binary;

/// <summary>A stretch of time on the service's clock, as it sends it: start and length in milliseconds.</summary>
public sealed class Timer
{
    readonly Func<long> serverNow;

    public Timer(ReadOnlySpan<byte> record, Func<long> serverNow)
    {
        this.serverNow = serverNow;
        Update(record);
    }

    public ulong startTime { get; private set; }

    public uint time { get; private set; }

    public ulong endTime => startTime + time;

    public ulong now => (ulong)serverNow();

    public uint elapsedTime => (uint)(now - startTime);

    public uint remainingTime => isElapsed ? 0 : (uint)(endTime - now);

    public bool isRunning => !isElapsed;

    public bool isElapsed => endTime < now;

    public float percentElapsed => time == 0 ? 1 : Math.Clamp((float)elapsedTime / time, 0, 1);

    public float percentRemaining => 1 - percentElapsed;

    public void Update(ReadOnlySpan<byte> record)
    {
        startTime = BinaryPrimitives.ReadUInt64LittleEndian(record);
        time = BinaryPrimitives.ReadUInt32LittleEndian(record[8..]);
    }

    public bool CanAccellerate(float timePerUnit, long maxUnits) => maxUnits * timePerUnit > remainingTime;

    /// <summary>Units that end it at once: at least one while it runs.</summary>
    public int GetAccellerateCost(float timePerUnit) => isElapsed ? 0 : Math.Max(1, (int)(remainingTime / timePerUnit));
}

public static class TimeUtils
{
    public static bool CanAccellerate() => false;
}
