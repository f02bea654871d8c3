namespace Kelvarn.Map;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>Whether a depot is always there.</summary>
public enum WarDepotState
{
    Permanent = 0,
    Temporary = 1,
}

/// <summary>
/// A war depot as the service told of it. Squads stand in lanes, one behind the other; the first one digs. Whoever has dug enough by
/// then is left out, and those behind him have moved up.
/// </summary>
public sealed class WarDepotData
{
    /// <summary>How many lanes every depot has on the screens.</summary>
    public const int WarDepotNodes = WarDepotDefinition.LANE_MAX;

    readonly Dictionary<string, long> occupantReferences;
    readonly OrderedDictionary<string, WarDepotOccupant> occupants;
    readonly HashSet<long> occupantsByPlayerKey = [];
    readonly Dictionary<string, ResourceMiningState> resourceMiningStates;

    WarDepotData(string id, WarDepot depot, MsgPackMap rawOccupants)
    {
        (WarDepotId, WarDepotType, AreaId, Position) = (id, depot.Type, depot.AreaId, new Coord(depot.X, depot.Y));
        (MinedTime, ReinformentTime, LootedTime, DepletedTime) = (depot.Mined, depot.LastWave, depot.Looted, depot.Depleted);
        Active = depot.IsActive;
        State = depot.State is { } state ? State<WarDepotState>.Decode(state) : new State<WarDepotState>(WarDepotState.Permanent);
        Resources =
        [
            .. (depot.Resources ?? new Dictionary<string, long>()).Where(item => item.Value > 0)
                .Select(item => new InventoryItem(item.Key, item.Value, -1)),
        ];
        var definitions = DefinitionSystem.Instance.WarDepotDefinitions;
        Definition = definitions.WarDepots.Get(depot.Type);
        LaneDefinition = definitions.LaneTypeDefinitions.Find(Definition?.LaneType ?? "");
        MiningDefinition = definitions.MiningTypeDefinitions.Find(Definition?.MiningType ?? "");
        RulesetDefinition = definitions.RulesetTypeDefinitions.Find(Definition?.RulesType ?? "");
        var now = Manager.ServerNowUtc;
        resourceMiningStates = MiningTimelineSegment.Decode(depot.Timelines)
            .ToDictionary(timeline => timeline.Key, timeline => ResourceMiningState.Of(timeline.Key, now, timeline.Value));
        var places = depot.Places ?? new Dictionary<string, long>();
        occupantReferences = AllPlaces().Select(place => WarDepot.NameOfPlace(place.Lane, place.Slot)).Where(places.ContainsKey)
            .ToDictionary(place => place, place => places[place]);
        occupants = WarDepotOccupant.Decode(rawOccupants);
        UpdateWarDepotState();
    }

    /// <summary>The id of its group, by which it is asked for.</summary>
    public string WarDepotId { get; }

    /// <summary>Its kind.</summary>
    public string WarDepotType { get; }

    public string AreaId { get; }

    public Coord Position { get; }

    public long MinedTime { get; }

    /// <summary>When the enemy came last.</summary>
    public long ReinformentTime { get; }

    public long LootedTime { get; }

    /// <summary>When nothing was left any more; below 1 while something is.</summary>
    public long DepletedTime { get; }

    public bool Active { get; }

    public State<WarDepotState> State { get; }

    /// <summary>What lay there before anybody dug; <see cref="TryGetResourceMiningState"/> knows what was dug out.</summary>
    public IReadOnlyList<InventoryItem> Resources { get; }

    /// <summary>By their ids and places.</summary>
    public IReadOnlyDictionary<string, WarDepotOccupant> Occupants => occupants;

    /// <summary>The players who have a squad here.</summary>
    public IReadOnlySet<long> OccupantsByPlayerKey => occupantsByPlayerKey;

    public WarDepotDefinition? Definition { get; }

    public WarDepotLaneType? LaneDefinition { get; }

    public WarDepotMiningType? MiningDefinition { get; }

    public WarDepotRulesetType? RulesetDefinition { get; }

    /// <summary>What ends first among what the players' squads do at the head of their lanes; nothing without any.</summary>
    public State<WarDepotOccupantState>? MiningState { get; private set; }

    /// <param name="rawData">What the service answered; keys that it left out have their defaults.</param>
    public static WarDepotData Decode(string warDepotId, MsgPackMap rawData) => new(
        warDepotId,
        WarDepot.Read(rawData),
        rawData.TryGetValue("occupants", out var found) && found is MsgPackMap occupants ? occupants : new MsgPackMap());

    public bool TryGetOccupant(int lane, int slot, [NotNullWhen(true)] out WarDepotOccupant? occupant)
    {
        occupant = null;
        return occupantReferences.TryGetValue(WarDepot.NameOfPlace(lane, slot), out var id)
            && occupants.TryGetValue(WarDepot.NameOfOccupant(id, lane, slot), out occupant);
    }

    public bool TryGetResourceMiningState(string resource, [NotNullWhen(true)] out ResourceMiningState? state) =>
        resourceMiningStates.TryGetValue(resource, out state);

    /// <summary>The id of the alliance that heads every lane from the first one that is held; empty when there is none.</summary>
    public string GetOccupancyGuildName()
    {
        var (name, isHeld) = ("", false);
        for (var lane = 0; lane < WarDepotNodes; lane++)
        {
            if (!TryGetOccupant(lane, 0, out var first))
                isHeld = false;
            else if (name.Length == 0)
                (name, isHeld) = (first.PlayerGuildName, true);
            else
                isHeld &= name == first.PlayerGuildName;
        }
        return isHeld ? name : "";
    }

    /// <summary>Milliseconds until the enemy comes again; 0 or less when he is due.</summary>
    public long GetWaveRemainingTime() =>
        ReinformentTime + (LaneDefinition?.ReinforcementTimeMinutes ?? 0) * 60_000L - Manager.ServerNowUtc;

    public bool IsOpen() => State.Name == WarDepotState.Permanent || State.IsActiveAt(Manager.ServerNowUtc);

    IEnumerable<(int Lane, int Slot)> AllPlaces() =>
        from lane in Enumerable.Range(0, LaneDefinition?.Lane ?? 0)
        from slot in Enumerable.Range(0, LaneDefinition?.Slots ?? 0)
        select (lane, slot);

    /// <summary>Those who have dug enough leave, and those behind them move up. What the computer holds stays.</summary>
    void UpdateWarDepotState()
    {
        for (var lane = 0; lane < LaneDefinition?.Lane; lane++)
        {
            if (!TryGetOccupant(lane, 0, out var first) || first.OccupantType == DepotOccupant.Computer)
                continue;
            for (var slot = 0; slot < LaneDefinition.Slots; slot++)
            {
                while (TryGetOccupant(lane, slot, out var occupant)
                    && occupant.GetCurrentState() is { Name: WarDepotOccupantState.Mining } digging && digging.IsExpired())
                {
                    ShiftOccupant(lane, slot);
                }
            }
            if (TryGetOccupant(lane, 0, out first) && first.OccupantType == DepotOccupant.Player && first.GetCurrentState() is { } state
                && (MiningState is null || state.FinalTime < MiningState.FinalTime))
            {
                MiningState = state;
            }
        }
        occupantsByPlayerKey.Clear();
        occupantsByPlayerKey.UnionWith(occupants.Values.Select(occupant => occupant.PlayerKey));
    }

    /// <summary>Everybody behind a place moves one place forward. Gaps stay gaps.</summary>
    void ShiftOccupant(int lane, int freedSlot)
    {
        FreeSlot(lane, freedSlot, out _);
        for (var slot = freedSlot; slot < LaneDefinition!.Slots; slot++)
        {
            if (!FreeSlot(lane, slot + 1, out var next))
                continue;
            next.UpdateSlot(lane, slot);
            occupantReferences[WarDepot.NameOfPlace(lane, slot)] = next.OccupantId;
            occupants[next.OccupantKey] = next;
        }
    }

    bool FreeSlot(int lane, int slot, [NotNullWhen(true)] out WarDepotOccupant? occupant)
    {
        if (!TryGetOccupant(lane, slot, out occupant))
            return false;
        occupantReferences.Remove(WarDepot.NameOfPlace(lane, slot));
        occupants.Remove(occupant.OccupantKey);
        return true;
    }
}
