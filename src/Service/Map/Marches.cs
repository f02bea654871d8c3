namespace Kelvarn.Service.Map;

using System.Globalization;
using Kelvarn.Convoys;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>
/// All that is on its way over the map. A journey is known by its player and its id; it stays until <see cref="End"/>, also when it
/// has arrived, so that somebody can take what it brings.
/// </summary>
public sealed class Marches(Store store, Roster players) : IKeeper
{
    // Those that failed, each with the moment of its next chance.
    readonly Dictionary<(long Player, string Id), long> resting = [];

    // When the next phase of each is over. Those that have arrived aren't among them.
    Dictionary<(long Player, string Id), long>? turns;
    long? next;

    Dictionary<(long Player, string Id), long> Turns => turns ??= store
        .Read(
            $"SELECT CAST(substr(owner, length('player ') + 1) AS INTEGER) FROM properties WHERE owner LIKE 'player %' AND name = 'player_convoys'",
            row => row.GetInt64(0))
        .SelectMany(player => Of(players.Get(player)).Select(journey => (Key: (player, journey.Id), journey.Journey)))
        .Where(journey => journey.Journey.Passed < journey.Journey.States.Count)
        .ToDictionary(journey => journey.Key, journey => journey.Journey.States[journey.Journey.Passed].FinalTime);

    public int Count => Turns.Count;

    /// <summary>When something reaches its goal or the end of a phase; <see cref="long.MaxValue"/> while nothing is on its way.</summary>
    public long Next => next ??= Turns.Select(DueOf).DefaultIfEmpty(long.MaxValue).Min();

    /// <summary>Those whose phase is over, the earliest first.</summary>
    public IReadOnlyList<(long Player, string Id)> DueBy(long now) =>
        [.. Turns.Where(turn => DueOf(turn) <= now).OrderBy(turn => turn.Value).Select(turn => turn.Key)];

    /// <summary>Has a journey that fails wait, so that the others go on.</summary>
    public void PutOff(long player, string id, long until)
    {
        resting[(player, id)] = until;
        next = null;
    }

    public static IEnumerable<(string Area, string Id, Journey Journey)> Of(Player player) =>
        from area in player.Get<Journeys>().Areas
        from journey in area.Value
        select (area.Key, journey.Key, journey.Value);

    public static Journey? Find(Player player, string id) =>
        Of(player).FirstOrDefault(journey => journey.Id == id).Journey;

    /// <returns>The id of the journey.</returns>
    public string Begin(Player player, string area, Journey journey)
    {
        var all = player.Get<Journeys>();
        var id = (all.Sent + 1).ToString(CultureInfo.InvariantCulture);
        var here = all.Areas.GetValueOrDefault(area) ?? new Dictionary<string, Journey>();
        player.Set(new Journeys(all.Areas.With(area, here.With(id, journey)), all.Sent + 1));
        Note(player, id, journey);
        return id;
    }

    public void Change(Player player, string id, Journey journey)
    {
        var all = player.Get<Journeys>();
        var (area, here) = all.Areas.First(area => area.Value.ContainsKey(id));
        player.Set(all with { Areas = all.Areas.With(area, here.With(id, journey)) });
        Note(player, id, journey);
    }

    public void End(Player player, string id)
    {
        var all = player.Get<Journeys>();
        player.Set(all with { Areas = all.Areas.ToDictionary(area => area.Key, area => area.Value.Without(id)) });
        Note(player, id, null);
    }

    // Players hear of their own journeys as of all that is theirs.
    void IKeeper.TellNews() { }

    void IKeeper.Forget() => (turns, next) = (null, null);

    long DueOf(KeyValuePair<(long, string), long> turn) => Math.Max(turn.Value, resting.GetValueOrDefault(turn.Key));

    void Note(Player player, string id, Journey? journey)
    {
        if (journey is not null && journey.Passed < journey.States.Count)
            Turns[(player.Key, id)] = journey.States[journey.Passed].FinalTime;
        else
            Turns.Remove((player.Key, id));
        next = null;
    }
}

/// <summary>Knows what comes of journeys of some types. Each one is found by itself.</summary>
public interface ITraveller : IPart
{
    IReadOnlyList<string> Types { get; }

    /// <summary>
    /// A phase of a journey is over. It is called once for each, in their order, also when the service was away meanwhile. It may
    /// change the journey or end it.
    /// </summary>
    /// <param name="phase">The name of the phase.</param>
    void Pass(Player player, string id, Journey journey, string phase);
}

/// <summary>Has everything on the map get where it is going.</summary>
sealed class Arrivals(Marches marches, Roster players, IEnumerable<ITraveller> travellers) : IHappening
{
    const int AtOnce = 50;

    /// <summary>Those who arrive within a minute do so together, and before whatever comes later.</summary>
    const long Minute = 60_000;

    /// <summary>One that fails waits so long.</summary>
    const long Respite = 10 * Minute;

    readonly Dictionary<string, ITraveller> travellers = travellers
        .SelectMany(traveller => traveller.Types.Select(type => (type, traveller)))
        .ToDictionary(kind => kind.type, kind => kind.traveller);

    public long Due => marches.Next;

    public void Happen(long now)
    {
        foreach (var (key, id) in marches.DueBy(Math.Min(now, marches.Next + Minute)).Take(AtOnce))
        {
            try
            {
                Pass(players.Get(key), id);
            }
            catch (Exception error)
            {
                marches.PutOff(key, id, now + Respite);
                throw new PutOffException($"The journey {id} of player {key}", error);
            }
        }
    }

    void Pass(Player player, string id)
    {
        var journey = Marches.Find(player, id)!;
        var phase = journey.States[journey.Passed].Name;
        journey = journey with { Passed = journey.Passed + 1 };
        marches.Change(player, id, journey);
        travellers.GetValueOrDefault(journey.Type)?.Pass(player, id, journey, phase);
    }
}
