namespace XKCore;

using Kelvarn.Engine;

// The game's timers and their ticker, under the names of the studio's library.

public interface ITimer : Kelvarn.Server.ITimer;

public interface ITickerHandler : Kelvarn.Server.ITickerHandler;

public sealed record Tickable(string Category, Kelvarn.Server.ITimer Timer, Action? OnCompleted = null)
    : Kelvarn.Server.Tickable(Category, Timer, OnCompleted);

public sealed class Ticker(Kelvarn.Server.ITickerHandler handler, Component owner) : Kelvarn.Server.Ticker(handler, owner);

/// <summary>What ends first comes first.</summary>
public sealed class TickableComparer : IComparer<Kelvarn.Server.Tickable>
{
    public int Compare(Kelvarn.Server.Tickable? t1, Kelvarn.Server.Tickable? t2) =>
        Comparer<long?>.Default.Compare(t1?.Timer.FinalTime, t2?.Timer.FinalTime);
}
