namespace Kelvarn.Service.Factories;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Battles;
using Kelvarn.Service.People;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// What goes on at war factories by itself: they finish something for those who hold them, and people of the world come by, each time to one
/// of them.
/// </summary>
sealed class FactoryShifts(
    Crowd crowd, FactoryBook book, FactoryFights fights, GiftsForAll gifts, Roster players, Map.Land land, Rules rules, TimeProvider time) : IHappening
{
    /// <summary>Milliseconds from one visit to the next.</summary>
    const long Pause = 60_000;

    const string Crate = "alliance_gift";

    /// <summary>Tiles that people go for it.</summary>
    const int Reach = 60;

    readonly QVRandom random = new(37);
    long? due;

    public long Due => due ??= time.Now + (Pause / 10);

    public void Happen(long now)
    {
        due = now + Pause;
        var all = book.All.ToList();
        foreach (var factory in all.Where(factory => factory.Card.Squads.Count > 0 && factory.Card.NextReward <= now))
            Deliver(factory, now);
        if (!crowd.IsComplete)
            return;
        // At first the land looks as if people had been there for long.
        var isNew = !all.Exists(factory => factory.Card.Conquered > 0);
        foreach (var factory in isNew ? all : all.Count > 0 ? [all[random.Range(0, all.Count)]] : [])
            Receive(book.Find(factory.Site.Key)!, now);
    }

    /// <summary>Each member who has a squad there gets his share.</summary>
    void Deliver(Factory factory, long now)
    {
        var finished = (now - factory.Card.NextReward) / book.Period + 1;
        foreach (var holder in book.HoldersOf(factory).Where(holder => players.IsPlayed(holder.Key)))
        {
            for (var i = 0; i < Math.Min(finished, WarFactoryRules.MostCrates); i++)
                gifts.Leave(holder, holder, Crate);
        }
        book.Keep(factory, factory.Card with { NextReward = factory.Card.NextReward + finished * book.Period });
    }

    void Receive(Factory factory, long now)
    {
        var near = land.All(AreaEntityType.PLAYER).Where(home => home.Area == factory.Site.Area
            && Math.Max(Math.Abs(home.Place.X - factory.Site.Place.X), Math.Abs(home.Place.Y - factory.Site.Place.Y)) <= Reach).ToList();
        var visitor = Enumerable.Range(0, near.Count > 0 ? 6 : 0)
            .Select(_ => players.Get(near[random.Range(0, near.Count)].Key))
            .Where(player => player.Alliance is not null && !players.IsPlayed(player.Key))
            .MinBy(player => Math.Abs(player.Get<HomeBase>().CommandCenterLevel() - factory.Level));
        if (visitor is null || factory.Card.Squads.ContainsKey($"{visitor.Key}"))
            return;
        var holder = book.AllianceOf(factory);
        if (holder == visitor.Alliance)
        {
            if (factory.Card.Squads.Count < FactoryRequests.Places)
                book.Settle(factory, visitor, [], [], now);
            return;
        }
        // Some factories stay free for those who play, and those whom they hold are left alone most of the time.
        var isPlayed = book.HoldersOf(factory).Any(owner => players.IsPlayed(owner.Key));
        if (random.Range(0, isPlayed ? 6 : 3) > (isPlayed ? 0 : 1))
            return;
        if (holder is not null)
        {
            var turn = new Turn(visitor, rules.Tables, now);
            var (owner, target) = book.FindDefender(factory);
            if (!fights.Fight(turn, factory, Warbands.Gather(turn, rules.Tables.BattleArenas.Find(target.Arena)!), owner, target).Wins)
                return;
            book.Release(factory, owner!, isBeaten: true, now);
            factory = book.Find(factory.Site.Key)!;
        }
        if (factory.Card.Squads.Count == 0)
            book.Settle(factory, visitor, [], [], now);
    }
}
