namespace Kelvarn.Player;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Quorvel.App;

public enum FogScoutState
{
    Standby = 0,
    Scouting = 1,
}

/// <summary>A scout in the air. It stays the same object, so screens may hold it.</summary>
public sealed class FogScout(string key)
{
    public string Key => key;

    /// <summary>The region that it looks at.</summary>
    public Coord? TargetQuad { get; internal set; }

    public State<FogScoutState> State { get; internal set; } = new();

    /// <summary>He has seen everything and waits to be heard.</summary>
    public bool IsBack => State.Name == FogScoutState.Scouting && State.IsExpired();
}

/// <summary>The scouts that the player sent into the fog.</summary>
public sealed class PlayerScout
{
    readonly OrderedDictionary<string, FogScout> scouts = [];
    readonly Dictionary<Coord, FogScout> byRegion = [];

    public IReadOnlyDictionary<string, FogScout> PlayerFogScouts => scouts;

    public IReadOnlyDictionary<Coord, FogScout> PlayerFogScoutsByCoord => byRegion;

    public int BusyScoutsCount { get; private set; }

    /// <summary>Those that have seen everything and wait to be heard.</summary>
    public int ScoutsReadyToComplete { get; private set; }

    /// <summary>How many the player has, in the air or not.</summary>
    public int GetTotalScoutsCount => ScoutRules.CountPlanes(Tables, PlayerSystem.Instance.PlayerBonuses.Bonuses);

    public int GetAvailableScoutsCount => Math.Max(0, GetTotalScoutsCount - BusyScoutsCount);

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public IEnumerable<Activity> Activities => scouts.Values.Where(scout => scout.State.Name == FogScoutState.Scouting).Select(scout =>
        new Activity(ActivityKind.Scouting, scout.Key, scout.State)
        {
            Title = Phrase.Key("SCOUT_TITLE"),
            Art = JourneyArt.Scout,
            Status = Phrase.Key("SPEEDUP_POPUP_SCOUTING_STATUS"),
            Help = scout.TargetQuad is { } region ? new HelpTopic("scouting", scout.Key, $"{region.X}_{region.Y}") : null,
            SpeedUp = new SpeedUp(InventoryItemDefinition.All, AnalyticsSystem.QueueAppliedToScoutPlanes, (item, count, buy, done) =>
                RequestSystem.Instance.SpeedUpScout(scout.Key, item, count, buy, done)),
            Complete = () => Report(scout),
        });

    public void UpdatePlayerScout()
    {
        byRegion.Clear();
        var sent = Manager.LocalPlayer.Read<Scouts>().All;
        foreach (var gone in scouts.Keys.Except(sent.Keys).ToList())
            scouts.Remove(gone);
        foreach (var (key, state) in sent)
        {
            if (!scouts.TryGetValue(key, out var scout))
                scouts.Add(key, scout = new FogScout(key));
            scout.State = State<FogScoutState>.Decode(state.State);
            if (state.Region is not { } region)
                continue;
            scout.TargetQuad = new Coord(region.X, region.Y);
            byRegion.TryAdd(scout.TargetQuad.Value, scout);
        }
        var busy = scouts.Values.Where(scout => scout.State.Name == FogScoutState.Scouting).ToList();
        (BusyScoutsCount, ScoutsReadyToComplete) = (busy.Count, busy.Count(scout => scout.State.IsExpired()));
    }

    public IReadOnlyList<Tickable> GetTickableStates() =>
        [.. scouts.Values.Select(scout => new Tickable("fog_scouts", scout.State))];

    public bool IsCoordScouted(Coord region) => GetFogScoutAtCoord(region) is not null;

    public FogScout? GetFogScoutAtCoord(Coord region) => scouts.Values.FirstOrDefault(scout => scout.TargetQuad == region);

    /// <summary>Hears what a scout has seen: the fog over his region opens.</summary>
    public static void Report(FogScout scout) => RequestSystem.Instance.ReportScout(scout.Key, _ =>
    {
        AudioSystem.Existing?.PlaySFX("LOD2_Clear_Fog");
        AnalyticsSystem.Existing?.FogOfWarCleared(scout);
    });

    /// <summary>A lesson has one scout, whom it sends wherever it needs him.</summary>
    internal void SendTutorialScout(Coord region, State<FogScoutState> state)
    {
        if (scouts.TryGetValue(state.Id, out var scout))
            RemoveTutorialScout(scout);
        scouts.Add(state.Id, scout = new FogScout(state.Id) { TargetQuad = region, State = state });
        byRegion[region] = scout;
    }

    internal void RemoveTutorialScout(FogScout scout)
    {
        scouts.Remove(scout.Key);
        if (scout.TargetQuad is { } region)
            byRegion.Remove(region);
    }

    /// <summary>The player's bonuses for scouts, by the value they change.</summary>
    public static Dictionary<string, List<ResearchBonus>> GetScoutBonuses() =>
        ScoutRules.GetBonuses(Tables, PlayerSystem.Instance.PlayerBonuses.Bonuses);
}
