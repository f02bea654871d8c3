namespace Kelvarn.Server;

using Kelvarn.Player;
using Quorvel.App;

/// <summary>A phase of something that takes time: an upgrade, a journey, an attack.</summary>
/// <typeparam name="T">The phases that it can be in. The first one also stands for a name that nobody knows.</typeparam>
public sealed class State<T> : ITimer where T : struct, Enum
{
    public State()
    {
    }

    public State(T name) => Name = name;

    public State(string id, T name, long initialTime, long finalTime, long bonusTime, long duration)
    {
        Id = id;
        Name = name;
        InitialTime = initialTime;
        FinalTime = finalTime;
        BonusTime = bonusTime;
        Duration = duration;
    }

    public string Id { get; set; } = "";

    public T Name { get; set; }

    public long InitialTime { get; set; }

    public long FinalTime { get; set; }

    /// <summary>Until when there is something extra in it.</summary>
    public long BonusTime { get; set; }

    public long Duration { get; set; }

    static long Now => Manager.ServerNowUtc;

    public static State<T> Create(string id, T name, long initial, long final, long bonus, long duration) =>
        new(id, name, initial, final, bonus, duration);

    public static State<T> Decode(TimedState encoded) =>
        new(
            encoded.Id,
            Enum.TryParse<T>(encoded.Name, ignoreCase: true, out var name) ? name : default,
            encoded.InitialTime,
            encoded.FinalTime,
            encoded.BonusTime,
            encoded.Duration);

    public bool ValidTimer() => InitialTime >= 1 && FinalTime >= 1 && FinalTime >= InitialTime;

    public bool IsExpired() => Now >= FinalTime;

    public bool IsActiveAt(long timestamp) => InitialTime <= timestamp && timestamp <= FinalTime;

    public bool IsBonusExpired(long currentTime) => BonusTime < currentTime;

    public long GetRemainingTimeAt(long timestamp) => Math.Max(FinalTime - timestamp, 0);

    public long GetRemainingTime() => GetRemainingTimeAt(Now);

    public long GetElapsedTime() => Math.Max(Now - InitialTime, 0);

    /// <summary>For troops that wait for others to be trained first: those take all of their time.</summary>
    public long GetTroopRemainingTime() => InitialTime < Now ? GetRemainingTime() : Duration;

    /// <summary>From 0 to 1; below 0 when there is more left than it was to take.</summary>
    public float Progress() => Duration == 0 ? 1 : Math.Min((Duration - GetRemainingTime()) / (float)Duration, 1);

    /// <summary>The same without an upper bound.</summary>
    public float GetNormalizedProgress() => Duration == 0 ? 1 : 1 - (GetRemainingTime() / (float)Duration);

    /// <summary>Goes on to the next phase, which begins where this one ends.</summary>
    public void CompleteState(T next, long final, long bonus) =>
        (Name, InitialTime, FinalTime, BonusTime) = (next, FinalTime, final, bonus);

    public void Speedup(long timespan) => FinalTime = Math.Max(Now, FinalTime - timespan);

    public override string ToString() =>
        $"State Id: {Id} name: {Name} Initial Time: {InitialTime} Final Time: {FinalTime} "
        + $"Duration: {Duration} Bonus Time: {BonusTime}";
}
