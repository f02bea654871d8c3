namespace Kelvarn.Service.Events;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Miravoll.Utility;

/// <summary>
/// How the people of the service do in events. Each is keen on some events and not on others, and scores now and then as long as a
/// round runs. It is all computed from who he is and what time it is, so nothing has to be done or kept for it.
/// </summary>
sealed class Rivals(Rules rules, Roster players) : IPart
{
    /// <summary>So many of them let an event pass.</summary>
    const double Idle = 0.35;

    /// <summary>What the keenest gets, beside the points of the last milestone.</summary>
    const double Best = 1.4;

    /// <summary>What an alliance's keenest member does of the same, as all of its members do it together.</summary>
    const double BestForAlliance = 0.14;

    /// <summary>How often somebody scores in a round, at most.</summary>
    const int MostTurns = 24;

    /// <summary>The points of somebody whom nobody plays, in the round that runs or ran last.</summary>
    public long GetPoints(long player, EventDefinition contest, long now)
    {
        if (rules.Tables.EventMilestones.Of(contest.EventId) is not [.., var last])
            return 0;
        var (start, end) = (contest.Rounds.GetStart(now), contest.Rounds.GetEnd(now));
        if (now < start)
            return 0;
        var chance = new QVRandom(unchecked((int)(player * 7919 + start / 60_000 * 31) ^ SeedOf(contest.EventId)));
        if (chance.Range(0f, 1f) < Idle || !IsOpen(player, contest))
            return 0;
        // Few go far.
        var keenness = Math.Pow(chance.Range(0f, 1f), 3);
        var goal = last.RequiredPoints * keenness * (contest.IsSolo ? Best : BestForAlliance);
        var turns = chance.Range(3, MostTurns);
        var gone = (now - start) / (double)(end - start);
        var passed = 0;
        for (var i = 0; i < turns; i++)
            passed += chance.Range(0f, 1f) <= gone ? 1 : 0;
        return (long)(goal * passed / turns) / 5 * 5;
    }

    /// <summary>Their levels go with their command centres.</summary>
    bool IsOpen(long player, EventDefinition contest)
    {
        if (contest is { PlayerLevelMax: < 1, PlayerLevelMin: <= 1, CommandCenterLevelMin: <= 1 })
            return true;
        var center = players.Get(player).Get<HomeBase>().CommandCenterLevel();
        return contest.IsOpenTo(new EventGuest(center, center, center, int.MaxValue));
    }

    /// <summary>The same at every start.</summary>
    static int SeedOf(string text) => text.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
}
