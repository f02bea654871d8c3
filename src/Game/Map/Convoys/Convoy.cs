namespace Kelvarn.Convoys;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The phases of a journey, by the names that the service gives them.</summary>
public enum ConvoyState
{
    None = 0,
    travel_to_home = 1,
    travel_to_tile = 2,
    gathering = 3,
}

/// <summary>Somebody or something on the way between two tiles of the map. The clock alone tells how far it is.</summary>
public sealed class Convoy
{
    public string AreaId { get; init; } = "";

    /// <summary>Its number among those of its player.</summary>
    public string Id { get; init; } = "";

    /// <summary>One of the types in <see cref="Journey"/>.</summary>
    public string Type { get; init; } = "";

    /// <summary>The player or the place where it began.</summary>
    public long OriginKey { get; init; }

    /// <summary>The player or the place where it leads.</summary>
    public long TargetKey { get; init; }

    public Coord Origin { get; init; }

    public Coord Target { get; init; }

    /// <summary>The phases, the earliest first.</summary>
    public IReadOnlyList<State<ConvoyState>> States { get; init; } = [];

    /// <summary>What it carries; none for types that carry nothing.</summary>
    public IConvoyPayload? ConvoyPayload { get; init; }

    /// <summary>The heroes who travel with it.</summary>
    public IEnumerable<BattleArenaSlot> Heroes => ConvoyPayload switch
    {
        BattleConvoyPayload battle => battle.HeroSlots.Values,
        WarDepotConvoyPayload depot => depot.HeroSlots.Values,
        _ => [],
    };

    static long Now => Manager.ServerNowUtc;

    /// <param name="isOwn">Nobody knows what other players' trucks carry.</param>
    public static Convoy Decode(string areaId, string convoyId, Journey journey, bool isOwn) => new()
    {
        AreaId = areaId,
        Id = convoyId,
        Type = journey.Type,
        OriginKey = journey.SourceKey,
        TargetKey = journey.TargetKey,
        Origin = new Coord(journey.SourceX, journey.SourceY),
        Target = new Coord(journey.TargetX, journey.TargetY),
        // Of two that end at once the way there comes first, the way back last.
        States =
        [
            .. journey.States.Select(State<ConvoyState>.Decode).OrderBy(state => state.FinalTime).ThenBy(state => state.Name switch
            {
                ConvoyState.travel_to_tile => 0,
                ConvoyState.gathering => 1,
                _ => 2,
            }),
        ],
        ConvoyPayload = journey.Type switch
        {
            Journey.WarDepotReturn => new WarDepotConvoyPayload(journey.GetCargo<WarDepotCargo>()),
            Journey.BailedOut or Journey.BattleReturn => new BattleConvoyPayload(journey.GetCargo<BattleCargo>()),
            Journey.Gathering when isOwn => new ResourceGatherConvoyPayload(journey.GetCargo<TruckCargo>()),
            _ => null,
        },
    };

    /// <summary>A squad that comes home from the battle of a lesson.</summary>
    public static Convoy CreateTutorialConvoy(BattleData battle, TutorialBattleConvoyState squad) => new()
    {
        Id = squad.ConvoyId,
        Type = Journey.BattleReturn,
        OriginKey = battle.EnemyId,
        TargetKey = Manager.LocalPlayer?.Key ?? 0,
        Origin = battle.BattleLocation,
        Target = MapSystem.Instance.LocalPlayerLocation ?? default,
        States =
        [
            State<ConvoyState>.Create(
                $"{squad.ConvoyId}_state",
                Enum.TryParse<ConvoyState>(squad.StateName, ignoreCase: true, out var name) ? name : ConvoyState.None,
                Now,
                Now + squad.RemainingTime,
                0,
                squad.Duration),
        ],
        ConvoyPayload = new BattleConvoyPayload(new BattleCargo(battle.BattleId, battle.BattleType.ToString(), "", "", "", 0))
        {
            BattleReward = PlayerSystem.Instance.TutorialCrateRewards,
        },
    };

    /// <summary>The phase that runs at a time; none when all are over.</summary>
    public State<ConvoyState>? StateAt(long timestamp)
    {
        // Asked each frame for hundreds of them.
        for (var i = 0; i < States.Count; i++)
        {
            if (States[i].FinalTime >= timestamp)
                return States[i];
        }
        return null;
    }

    public State<ConvoyState>? GetLastState() => States is [.., var last] ? last : null;

    public bool IsExpired() => GetLastState()?.IsExpired() != false;

    public bool HasStarted() => States is [var first, ..] && first.InitialTime < Now;

    /// <summary>Milliseconds for all of it, as it was planned.</summary>
    public long GetTotalTime() => States.Sum(state => state.Duration);

    /// <summary>What a truck brings home.</summary>
    public double GetGatheredResources() =>
        ConvoyPayload is ResourceGatherConvoyPayload truck && States.LastOrDefault(state => state.Name == ConvoyState.gathering) is { } loading
            ? Math.Round(truck.Rate * (double)(loading.FinalTime - loading.InitialTime + loading.BonusTime))
            : 0;

    /// <param name="scalingTime">Milliseconds from a tile to the next.</param>
    public static float CalculateTravelTime(Coord origin, Coord target, float scalingTime) =>
        TruckRules.GetTravelTime(origin, target, scalingTime);

    public override string ToString() => $"[Convoy] - Origen {Origin} - Target {Target}";
}
