namespace Kelvarn.Mobilizations;

using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Server;
using Quorvel.App;

public enum MobilizationState
{
    None = 0,
    travel_to_tile = 1,
    travel_to_home = 2,
    Gathering = 3,
    Battling = 4,
    Scouting = 5,
}

public enum MobilizationType
{
    Gather = 0,
    Battle = 1,
    Scout = 2,
}

/// <summary>Somebody who is busy elsewhere: a truck of the older kind, or a squad that fights for a base.</summary>
public sealed class Mobilization(SentMobilization sent)
{
    public MobilizationType Type { get; init; }

    /// <summary>An attack on a base, as long as it lasts.</summary>
    public static Mobilization OfAttack(PlayerMapMetadata home, AttackerMetadata attack) => new(new SentMobilization(
        $"{attack.Key}_{home.Id}", "", 0, 0, 0, attack.Location.X, attack.Location.Y, attack.Key, home.Origin.X, home.Origin.Y,
        [TimedState.Begin("1", nameof(MobilizationState.Battling), attack.StartedTime, attack.ExpirationTime - attack.StartedTime)]))
    {
        Type = MobilizationType.Battle,
    };

    public string MobilizationId { get; } = sent.Id;

    /// <summary>The row of its field in the table of fields.</summary>
    public string TargetTileKey { get; } = sent.Field;

    public int Capacity { get; } = sent.Capacity;

    /// <summary>What it loads in a millisecond.</summary>
    public float Rate { get; } = sent.Rate;

    public int MaxGatherTime { get; } = sent.MaxGatherTime;
    public Coord Origin { get; } = new(sent.OriginX, sent.OriginY);
    public Coord Target { get; } = new(sent.TargetX, sent.TargetY);

    /// <summary>The key of its player.</summary>
    public long Owner { get; } = sent.Owner;

    // As they are now: each speed-up goes on from the last.
    IReadOnlyList<TimedState> phases = sent.States;

    /// <summary>The earliest first. Of two that end at once the way there comes first, the way back last.</summary>
    public IReadOnlyList<State<MobilizationState>> States { get; private set; } = Read(sent.States);

    /// <param name="timespan">Milliseconds that it saves.</param>
    public void Speedup(long timespan) => States = Read(phases = phases.Shorten(timespan, Manager.ServerNowUtc));

    public State<MobilizationState>? StateAt(long timestamp) => States.FirstOrDefault(state => state.FinalTime >= timestamp);

    public bool IsExpired() => States is not [.., var last] || last.IsExpired();

    public double GetGatheredResources() => States.LastOrDefault(state => state.Name == MobilizationState.Gathering) is { } loading
        ? Math.Round((loading.FinalTime + loading.BonusTime - loading.InitialTime) * (double)Rate)
        : 0;

    static IReadOnlyList<State<MobilizationState>> Read(IReadOnlyList<TimedState> states) =>
    [
        .. states.Select(State<MobilizationState>.Decode).OrderBy(state => state.FinalTime).ThenBy(state => state.Name switch
        {
            MobilizationState.travel_to_tile => 0,
            MobilizationState.Gathering => 1,
            _ => 2,
        }),
    ];
}
