namespace Kelvarn.Service.Depots;

using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// Knows how every war depot stands. What happens there is computed when somebody wants to know it, a few events at a time. Where a
/// squad of somebody who plays stands, each event happens when its time has come.
/// </summary>
sealed class DepotBook(
    Store store, Roster players, Land land, DepotHosts hosts, DepotReturns returns, Rules rules, TimeProvider time) : IKeeper, IHappening, IBeginning
{
    /// <summary>Milliseconds between two late events where nobody who plays has a squad any more, so that nobody waits for them.</summary>
    const int Pause = 15;

    const long Minute = 60_000;

    /// <summary>Nobody wants to know what people did among themselves all night: they are found as they may stand by now.</summary>
    const long Forgotten = 120 * Minute;

    /// <summary>One where something fails waits so long, and the others go on meanwhile.</summary>
    const long Respite = 10 * Minute;

    // Those where something failed, each with the moment of its next chance.
    readonly Dictionary<string, long> resting = [];

    Properties? logs;
    Dictionary<string, (long Next, bool IsPlayed)>? awake;
    long rest;

    Properties Logs => logs ??= new Properties(store, "war depots");

    // When something happens next where it matters, and whether squads of those who play are there.
    Dictionary<string, (long Next, bool IsPlayed)> Awake => awake ??= (
        from place in Places
        let log = Logs.Find<DepotLog>(place.Id)
        where log?.Squads.Any(squad => squad.IsPlayed) == true
        select (place.Id, (Make(place, log).Next, true))).ToDictionary();

    IEnumerable<DepotPlace> Places => from area in land.Areas
                                      from place in rules.Tables.MapWarDepots.Values
                                      let found = DepotPlace.Find(rules.Tables, area.Name, place.WarDepotLocation)
                                      where found is not null
                                      select found;

    public long Due => Awake.Count == 0 ? long.MaxValue : Awake.Min(DueOf);

    public void Happen(long now)
    {
        var next = Awake.MinBy(DueOf).Key;
        resting[next] = now + Respite;
        Look(DepotPlace.Find(rules.Tables, next)!, now, most: 1);
        resting.Remove(next);
        rest = time.Now + Pause;
    }

    /// <summary>How a depot stands.</summary>
    /// <param name="most">So many events happen at once. The others follow as soon as nobody waits.</param>
    public DepotTimeline Look(DepotPlace place, long now, int most = int.MaxValue)
    {
        var log = Logs.Find<DepotLog>(place.Id);
        var timeline = log is null ? Begin(place, now, known: 0) : Make(place, log);
        if (timeline.Next < now - Forgotten && !timeline.Log.Squads.Any(squad => squad.IsPlayed))
            timeline = Begin(place, now, timeline.Log.SquadsCome);
        for (var count = 0; count < most && timeline.Next <= now; count++)
            timeline.Step();
        Keep(place, timeline, now);
        return timeline;
    }

    public void Keep(DepotPlace place, DepotTimeline timeline, long now)
    {
        var log = timeline.Log;
        var (before, after) = (PlayersIn(Logs.Find<DepotLog>(place.Id)), PlayersIn(log));
        foreach (var gone in before.Except(after))
            Note(players.Get(gone), place, isThere: false);
        foreach (var come in after.Except(before))
            Note(players.Get(come), place, isThere: true);
        Logs.Set(place.Id, log);
        var isPlayed = log.Squads.Any(squad => squad.IsPlayed);
        if (timeline.Next <= now || isPlayed)
            Awake[place.Id] = (timeline.Next, isPlayed);
        else
            Awake.Remove(place.Id);
    }

    /// <summary>Where a newer map has no depot any more, squads come home with what they have dug out.</summary>
    void IBeginning.Begin(Turn turn)
    {
        var (player, tables, now) = turn;
        foreach (var (area, ids) in player.Get<OwnWarDepots>().Areas ?? new Dictionary<string, IReadOnlyList<string>>())
        {
            foreach (var id in ids.Where(id => DepotPlace.Find(tables, id) is null).ToList())
            {
                if (DepotPlace.ReadId(id) is not var (_, old) || Logs.Find<DepotLog>(id) is not { } log)
                    continue;
                // Nobody knows any more what kind it was. Some maps have none left to judge by.
                var kind = Places.Where(place => place.Area == area).MinBy(place => Coord.Distance(place.Tile, old))?.Kind
                    ?? tables.WarDepots.WarDepots.Values.FirstOrDefault();
                var own = log.Squads.Where(squad => squad.IsPlayed && squad.Player == player.Key).ToList();
                foreach (var squad in own)
                    returns.BringHome(player, id, kind?.WarDepotKey ?? "", squad, squad.GetYield(now), defeat: null, now);
                Logs.Set(id, log with { Squads = [.. log.Squads.Except(own)] });
                var areas = player.Get<OwnWarDepots>().Areas!;
                player.Set(new OwnWarDepots(areas.With(area, [.. areas[area].Where(other => other != id)])));
            }
        }
        FreeStranded(player);
    }

    /// <summary>Whoever is said to stand somewhere, though no depot and no factory knows of him, is home.</summary>
    void FreeStranded(Player player)
    {
        var stationed = Awake.Keys.SelectMany(id => Logs.Find<DepotLog>(id)!.Squads)
            .Where(squad => squad.IsPlayed && squad.Player == player.Key).SelectMany(squad => squad.Heroes!.Values)
            .Concat(player.Get<WarFactories>().Factories.Values.SelectMany(held => held.Squad?.Heroes ?? []).Select(hero => hero.InstanceId))
            .ToHashSet();
        foreach (var hero in player.Get<HeroCamp>().Heroes.Values.Where(hero => hero.State == HeroStates.Reinforcing && !stationed.Contains(hero.InstanceId)))
            player.Keep(hero with { State = HeroStates.Idle });
    }

    long DueOf(KeyValuePair<string, (long Next, bool IsPlayed)> depot) =>
        Math.Max(Math.Max(depot.Value.Next, depot.Value.IsPlayed ? 0 : rest), resting.GetValueOrDefault(depot.Key));

    // Those who look ask anew.
    void IKeeper.TellNews() { }

    void IKeeper.Forget() => (logs, awake) = (null, null);

    static HashSet<long> PlayersIn(DepotLog? log) => [.. (log?.Squads ?? []).Where(squad => squad.IsPlayed).Select(squad => squad.Player)];

    /// <summary>A player's client follows the depots where he has squads.</summary>
    static void Note(Player player, DepotPlace place, bool isThere)
    {
        var areas = player.Get<OwnWarDepots>().Areas ?? new Dictionary<string, IReadOnlyList<string>>();
        var others = areas.GetValueOrDefault(place.Area, []).Where(id => id != place.Id);
        player.Set(new OwnWarDepots(areas.With(place.Area, isThere ? [.. others, place.Id] : [.. others])));
    }

    DepotTimeline Make(DepotPlace place, DepotLog log) => new(
        place.Lanes,
        place.Mining,
        members => rules.Tables.WarDepots.GetMemberBonus(members)?.MiningBonusPercent ?? 0,
        hosts.Around(place),
        log);

    /// <summary>As if people had been there for long. Beginners find two lanes free.</summary>
    /// <param name="known">How many squads have come before: a battle may still go on with one of them, and no number comes again.</param>
    DepotTimeline Begin(DepotPlace place, long now, int known)
    {
        var random = new QVRandom((int)((place.Tile.X * 7919L + place.Tile.Y * 31 + now / Minute) % int.MaxValue));
        var start = now - place.Mining.LootTimeMinutes * Minute / 2;
        var timeline = Make(place, DepotTimeline.Open(place.Mining, start + random.Range(0, 20) * Minute) with { SquadsCome = known });
        var surroundings = hosts.Around(place);
        for (var lane = place.IsForBeginners ? 2 : 0; lane < place.Lanes.Lane; lane++)
        {
            var moment = start + lane * Minute;
            var visitor = random.Range(0, 3) > 0 ? surroundings.FindVisitor(timeline.Log, random, moment) : null;
            timeline.Enter((visitor ?? surroundings.Raise(lane, random, moment)) with { Lane = lane }, moment);
        }
        return timeline;
    }
}
