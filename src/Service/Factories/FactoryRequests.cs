namespace Kelvarn.Service.Factories;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Lets players take war factories for their alliances, stand by those who hold one, and go home again.</summary>
sealed class FactoryRequests(FactoryBook book, FactoryFights fights, Roster players) : IScripts
{
    /// <summary>So many squads fit into a factory.</summary>
    public const int Places = 4;

    /// <summary>The player's squad fights whoever came last. When nobody is left, the factory is his alliance's.</summary>
    public Answer<string> Conquer(Turn turn, ConquerWarFactory order)
    {
        if (FindObstacle(turn, order.EntityKey, out var factory) is { } obstacle)
            return obstacle;
        if (book.AllianceOf(factory) == turn.Player.Alliance)
            return new Refused("own_alliance");
        var (owner, target) = book.FindDefender(factory);
        var field = turn.Tables.BattleArenas.Find(target.Arena)!;
        var troops = Escort.Place(turn.Tables, field, order.Platoons.Select(troop => TroopKey.FromNumber(turn.Tables, troop).ToString()));
        if (Choose(turn, field, order.Heroes.Select(Name), troops, out var heroes) is { } unfit)
            return unfit;
        var (wins, health) = fights.Fight(turn, factory, FactoryBook.Muster(turn.Player, turn.Tables, heroes, troops), owner, target);
        BattleRequests.CountLosses(turn, FactoryBook.DescribeBattle(turn, factory, heroes, troops), health, target.Level, wins);
        if (!wins)
        {
            book.BringHome(turn, factory, heroes);
            return "lose";
        }
        if (owner is not null)
            book.Release(factory, owner, isBeaten: true, turn.Now);
        factory = book.Find(order.EntityKey)!;
        // Wrecks hold nothing.
        var staying = heroes.Where(hero => factory.Card.Squads.Count == 0 && turn.Player.FindHero(hero.Value)?.Health > 0).ToDictionary();
        if (staying.Count > 0)
            book.Settle(factory, turn.Player, staying.Values, troops.Values, turn.Now);
        if (staying.Count < heroes.Count)
            book.BringHome(turn, factory, heroes.Where(hero => !staying.ContainsKey(hero.Key)).ToDictionary());
        return staying.Count > 0 ? "taken" : "win";
    }

    public Answer<string> Reinforce(Turn turn, ReinforceWarFactory order)
    {
        if (FindObstacle(turn, order.EntityKey, out var factory) is { } obstacle)
            return obstacle;
        if (book.AllianceOf(factory) != turn.Player.Alliance)
            return new Refused("enemy_factory");
        if (factory.Card.Squads.ContainsKey(Name(turn.Player.Key)))
            return new Refused("already_there");
        if (factory.Card.Squads.Count >= Places)
            return new Refused("place_taken");
        var field = turn.Tables.BattleArenas.Find(turn.Tables.GameConfig.Get(GameConfigKey.pvp_arena, absent: ""))!;
        var troops = Escort.Place(turn.Tables, field, order.Platoons);
        if (Choose(turn, field, order.Heroes, troops, out var heroes) is { } unfit)
            return unfit;
        turn.Spend(troops.Values);
        book.Settle(factory, turn.Player, heroes.Values, troops.Values, turn.Now);
        return "ok";
    }

    public Answer<string> Leave(Turn turn, LeaveWarFactory order)
    {
        if (book.Find(order.EntityKey) is not { } factory || !factory.Card.Squads.ContainsKey(Name(turn.Player.Key)))
            return new Refused("no_such_squad");
        book.Release(factory, turn.Player, isBeaten: false, turn.Now);
        return "ok";
    }

    /// <summary>Who fights there for a player; the guards when nobody does.</summary>
    public Answer<WarFactoryAnswer> Look(Turn turn, WarFactoryQuestion question)
    {
        if (book.Find(question.WarFactoryKey) is not { } factory)
            return new Refused("no_factory");
        if (!factory.Card.Squads.TryGetValue(Name(question.PlayerKey), out var squad))
        {
            return factory.Card.Squads.Count > 0
                ? new WarFactoryAnswer()
                : new WarFactoryAnswer(Describe(factory, book.FindDefender(factory).Target, isDefault: true));
        }
        var owner = players.Get(question.PlayerKey);
        var arena = turn.Tables.GameConfig.Get(GameConfigKey.pvp_arena, absent: "");
        var army = new Target("", arena, book.Squad(factory, owner), new Dictionary<string, float>(), owner.Get<Progress>().Level, "", 0);
        return new WarFactoryAnswer(Describe(factory, army, isDefault: false) with
        {
            Name = owner.Info.Name, CommanderKey = owner.GetFace(), Arrival = squad.Arrival, DefenderKey = owner.Key,
        });
    }

    static StationedSquadProfile Describe(Factory factory, Target squad, bool isDefault) => new(
        "", "", squad.Level, 0, isDefault, squad.Arena, 0, factory.Card.TuningId, new Dictionary<string, StationedBuilding>(),
        squad.Defenders.ToDictionary(unit => unit.Key, unit => new StationedHero(
            unit.Value.Type, unit.Value.Level, Math.Max(unit.Value.Tier, 1), new StationedCollection(unit.Value.CollectionLevel),
                unit.Value.Health)));

    /// <returns>Why the player can do nothing at this factory.</returns>
    Refused? FindObstacle(Turn turn, long key, out Factory factory)
    {
        factory = book.Find(key)!;
        return factory is null ? new Refused("no_factory")
            : turn.Player.Alliance is null ? new Refused("not_in_an_alliance")
            : turn.Tables.Guild.Roles.GetValueOrDefault(turn.Player.Role)?.CheckPermission(TuningGuildPermission.WarFactoryPermission) != true
                ? MemberTurn.Forbidden
            : turn.Player.Areas.Count == 0 ? new Refused("no_home")
            : null;
    }

    /// <returns>Why these can't go.</returns>
    static Refused? Choose(
        Turn turn, BattleArenaDefinition field, IEnumerable<string> ids, IReadOnlyDictionary<string, string> troops,
        out IReadOnlyDictionary<string, string> heroes)
    {
        var sent = ids.ToList();
        heroes = FactoryBook.Place(field, sent);
        return sent.Count == 0 ? new Refused("no_heroes")
            : heroes.Count < sent.Count ? new Refused("unknown_place")
            : turn.FindFault(field.Key, heroes, troops);
    }

    static string Name(long key) => key.ToString(CultureInfo.InvariantCulture);
}
