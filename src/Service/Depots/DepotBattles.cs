namespace Kelvarn.Service.Depots;

using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Map;
using Kelvarn.Service.Scripts;

/// <summary>A squad in a war depot that somebody attacks.</summary>
/// <param name="Site">The depot's key on the map.</param>
sealed record DepotTarget(Target Target, long Site, Kelvarn.Map.DepotSquad Squad);

/// <summary>Attacks of players on squads in war depots. Only the last one of a lane can be reached.</summary>
sealed class DepotBattles(DepotBook book, DepotHosts hosts, DepotReports reports, Land land) : IBattleKind
{
    public string Type => OpenBattle.WarDepot;

    public string Defeat => "Defeat_WarDepot_Attack";

    public Answer<DepotTarget> Find(Turn turn, AttackWarDepot order)
    {
        if (DepotPlace.Find(turn.Tables, order.GroupId) is not { } place)
            return new Refused("no_such_depot");
        if (DepotRequests.FindObstacle(turn, place) is { } obstacle)
            return obstacle;
        var timeline = book.Look(place, turn.Now);
        if (timeline.Find(order.Slot) is not { } squad || timeline.Lane(squad.Lane)[^1] != squad)
            return new Refused("no_such_squad");
        if (!squad.IsComputer && squad.Alliance == turn.Player.Alliance)
            return new Refused("own_alliance");
        return turn.Player.DescribeHeroes(turn.Tables, order.Offence.Heroes).Values.Any(hero => hero.Level < place.Rules.MinHeroLevel)
            ? new Refused("hero_too_weak")
            : new DepotTarget(hosts.MakeTarget(place, squad, turn.Now), land.At(place.Area, place.Tile.X, place.Tile.Y)?.Key ?? 0, squad);
    }

    public Target? Find(Turn turn, OpenBattle battle) =>
        DepotPlace.Find(turn.Tables, battle.Depot) is { } place
        && (FindSquad(book.Look(place, turn.Now), battle) ?? battle.Defender) is { } squad
            ? hosts.MakeTarget(place, squad, turn.Now)
            : null;

    /// <summary>A loser leaves the depot, and both hear how it went.</summary>
    public Spoils End(Turn turn, Fight fight)
    {
        var spoils = fight.EndAgainstComputer(turn) with { IsTold = true };
        var battle = fight.Battle;
        if (DepotPlace.Find(turn.Tables, battle.Depot) is not { } place)
            return spoils;
        var timeline = book.Look(place, turn.Now);
        var present = FindSquad(timeline, battle);
        if ((present ?? battle.Defender) is not { } defender)
            return spoils;
        var attacker = new Kelvarn.Map.DepotSquad(
            defender.Lane, turn.Player.Key, turn.Player.Alliance ?? "", fight.Army, turn.Now, Heroes: battle.Heroes);
        // Whoever went home during the battle was met all the same; the depot went on without him.
        List<Kelvarn.Map.DepotSquad> lane =
        [
            .. timeline.Lane(defender.Lane).TakeWhile(squad => squad != defender).Where(squad => present is not null || squad.Id < defender.Id),
            defender,
        ];
        if (present is not null)
        {
            if (fight.Wins)
                timeline.Remove(defender, attacker, turn.Now);
            else
                timeline.Hold(defender);
            book.Keep(place, timeline, turn.Now);
        }
        reports.Tell(place, attacker, lane, timeline.Lane(defender.Lane), fight.Wins, turn.Now, spoils.Crate);
        var met = reports.Meet(fight.Fought, place, defender);
        return spoils with { Battle = met, Enemy = met.EnemyName };
    }

    static Kelvarn.Map.DepotSquad? FindSquad(DepotTimeline timeline, OpenBattle battle) =>
        timeline.Log.Squads.FirstOrDefault(squad => squad.Id == battle.Squad);
}
