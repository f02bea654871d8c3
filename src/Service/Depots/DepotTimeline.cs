namespace Kelvarn.Service.Depots;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Miravoll.Utility;

/// <summary>What a depot needs from the world around it.</summary>
public interface IDepotSurroundings
{
    /// <summary>The computer's squads that come with a wave or settle in an empty lane.</summary>
    DepotSquad Raise(int lane, QVRandom random, long now);

    /// <summary>Somebody of the world who comes by; nobody when all have better things to do.</summary>
    DepotSquad? FindVisitor(DepotLog log, QVRandom random, long now);

    /// <summary>Whether people of the world may drive a squad out.</summary>
    bool IsProtected(DepotSquad squad);

    /// <param name="lane">The attacker meets the last one in it.</param>
    bool Wins(DepotSquad attacker, IReadOnlyList<DepotSquad> lane, long now);

    /// <summary>A squad has left, with what it dug out.</summary>
    /// <param name="winner">Who drove it out; nobody when it went by itself.</param>
    void Leave(DepotSquad squad, IReadOnlyDictionary<string, long> yield, DepotSquad? winner, long now);
}

/// <summary>
/// How a war depot goes on by itself, one event after the other: whoever heads a lane digs until his time is over and goes home, the
/// next moves up, waves of the enemy strike lane by lane, people come by, and when nothing is left the depot rests for a while. What
/// happens depends on its moment alone, never on how often somebody looks.
/// </summary>
public sealed class DepotTimeline(
    WarDepotLaneType lanes, WarDepotMiningType mining, Func<int, float> bonusOf, IDepotSurroundings surroundings, DepotLog log)
{
    const long Minute = 60_000;

    /// <summary>For so long nobody comes by where a player has just driven somebody out: he still chooses whom to send.</summary>
    const long Courtesy = 10 * Minute;

    readonly Dictionary<string, int> stock = log.Stock.ToDictionary();
    readonly List<DepotSquad> squads = [.. log.Squads];

    DepotLog state = log;

    public DepotLog Log => state with { Stock = stock.ToDictionary(), Squads = [.. squads] };

    /// <summary>When something happens next.</summary>
    public long Next => state.Depleted > 0
        ? state.Depleted + mining.ReplenishTimeMinutes * Minute
        : Math.Min(FirstDone?.End ?? long.MaxValue, Math.Min(NextWave, state.NextVisit));

    public static DepotLog Open(WarDepotMiningType mining, long now) =>
        new(mining.TotalResources.Where(resource => resource.Value > 0).ToDictionary(), [], now, now + 20 * Minute);

    DepotSquad? FirstDone => squads.Where(squad => squad.IsDigging).MinBy(squad => squad.End);

    long NextWave => state.LastWave + lanes.ReinforcementTimeMinutes * Minute;

    /// <summary>Those of a lane, the first one first.</summary>
    public IReadOnlyList<DepotSquad> Lane(int lane) => squads.FindAll(squad => squad.Lane == lane);

    /// <param name="slot">The lane and the place in it, like 0_2.</param>
    public DepotSquad? Find(string slot) =>
        slot.Split('_') is [var lane, var place] && int.TryParse(lane, out var line) && int.TryParse(place, out var number)
            ? Lane(line).ElementAtOrDefault(number)
            : null;

    /// <summary>Has the next thing happen.</summary>
    public void Step()
    {
        var now = Next;
        if (state.Depleted > 0)
        {
            state = state with { Depleted = 0, LastWave = now, NextVisit = now + 20 * Minute, LanesStruck = 0 };
            foreach (var (resource, amount) in mining.TotalResources.Where(resource => resource.Value > 0))
                stock[resource] = amount;
        }
        else if (FirstDone is { } done && done.End == now)
        {
            Remove(done, winner: null, now);
        }
        else if (NextWave == now)
        {
            Strike(now);
        }
        else
        {
            Receive(now);
        }
    }

    /// <summary>Puts a squad behind all others of its lane.</summary>
    public void Enter(DepotSquad squad, long now)
    {
        state = state with { SquadsCome = state.SquadsCome + 1 };
        squads.Add(squad with { Id = state.SquadsCome });
        Settle(now);
    }

    /// <summary>A squad has beaten off an attack.</summary>
    public void Hold(DepotSquad squad) => squads[squads.IndexOf(squad)] = squad with { Defended = squad.Defended + 1 };

    /// <summary>Has a squad go before its time. Those behind it move up.</summary>
    /// <param name="winner">Who drives it out, if somebody does.</param>
    public void Remove(DepotSquad squad, DepotSquad? winner, long now)
    {
        if (winner?.IsPlayed == true)
            state = state with { NextVisit = Math.Max(state.NextVisit, now + Courtesy) };
        squads.Remove(squad);
        // A good that the depot holds only in a newer version comes into its stock with the next filling.
        foreach (var (resource, amount) in squad.Leave(now))
            stock[resource] = stock.GetValueOrDefault(resource) + amount;
        if (!squad.IsComputer)
            surroundings.Leave(squad, squad.GetYield(now), winner, now);
        Settle(now);
    }

    /// <summary>Another squad takes the place of one that goes home.</summary>
    public void Replace(DepotSquad squad, DepotSquad next, long now)
    {
        state = state with { SquadsCome = state.SquadsCome + 1 };
        squads.Insert(squads.IndexOf(squad), next with { Id = state.SquadsCome });
        Remove(squad, winner: null, now);
    }

    /// <summary>Has the heads of all lanes dig, and each as fast as its alliance has others beside it.</summary>
    void Settle(long now)
    {
        for (var lane = 0; lane < lanes.Lane; lane++)
        {
            while (Lane(lane) is [{ IsComputer: false, IsDigging: false } head, ..])
            {
                if (head.Begin(mining, stock, now) is { } digging)
                {
                    squads[squads.IndexOf(head)] = digging;
                    break;
                }
                squads.Remove(head);
                // It was its turn, and it found nothing: that, too, is told.
                surroundings.Leave(head with { Begin = now, End = now }, new Dictionary<string, long>(), winner: null, now);
            }
        }
        var heads = squads.FindAll(squad => squad.IsDigging);
        foreach (var head in heads)
        {
            var beside = head.Alliance.Length == 0 ? 1 : heads.Count(other => other.Alliance == head.Alliance);
            squads[squads.IndexOf(head)] = head.Keep(bonusOf(beside), now);
        }
        if (heads.Count == 0 && state.Depleted == 0 && !HasAny())
            state = state with { Depleted = now };
    }

    bool HasAny() => new DepotSquad(0, 1, "", new Dictionary<string, Convoys.SquadUnit>(), 0).Begin(mining, stock.ToDictionary(), 0) is not null;

    /// <summary>The enemy reaches the next lane: an empty one is his, and where somebody stands he meets the last of the line.</summary>
    void Strike(long now)
    {
        var lane = state.LanesStruck;
        state = lane + 1 < lanes.Lane ? state with { LanesStruck = lane + 1 } : state with { LanesStruck = 0, LastWave = now };
        var wave = surroundings.Raise(lane, RandomAt(now, lane), now);
        if (Lane(lane) is [.., { IsComputer: false } last])
        {
            if (!surroundings.Wins(wave, Lane(lane), now))
            {
                Hold(last);
                return;
            }
            Remove(last, wave, now);
        }
        if (Lane(lane).Count == 0)
            Enter(wave, now);
    }

    /// <summary>Somebody comes by, takes an empty lane, fights for one or stands behind his own people.</summary>
    void Receive(long now)
    {
        var random = RandomAt(now, lanes.Lane);
        state = state with { NextVisit = now + random.Range(15, 45) * Minute };
        if (surroundings.FindVisitor(Log, random, now) is not { } visitor)
            return;
        var all = Enumerable.Range(0, lanes.Lane).ToList();
        if (all.FindAll(lane => Lane(lane).Count == 0) is [var empty, ..])
        {
            Enter(visitor with { Lane = empty }, now);
            return;
        }
        var foreign = all.FindAll(lane => Lane(lane)[0].Alliance != visitor.Alliance && !surroundings.IsProtected(Lane(lane)[^1]));
        var own = all.FindAll(lane => Lane(lane)[0].Alliance == visitor.Alliance && Lane(lane).Count < lanes.Slots);
        if (own.Count > 0 && (foreign.Count == 0 || random.Range(0, 3) == 0))
        {
            Enter(visitor with { Lane = own[random.Range(0, own.Count)] }, now);
        }
        else if (foreign.Count > 0)
        {
            var lane = foreign[random.Range(0, foreign.Count)];
            var last = Lane(lane)[^1];
            if (!surroundings.Wins(visitor, Lane(lane), now))
            {
                Hold(last);
                return;
            }
            Remove(last, visitor, now);
            if (Lane(lane).Count == 0 && state.Depleted == 0)
                Enter(visitor with { Lane = lane }, now);
        }
    }

    /// <summary>Chance has to fall the same way whoever computes it and when.</summary>
    QVRandom RandomAt(long now, int which) => new((int)((now / 1000 * 7 + which + state.SquadsCome * 31) % int.MaxValue));
}
