namespace Kelvarn.Service.Depots;

using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Miravoll.Utility;
using Quorvel;

/// <summary>Who comes to war depots besides those who play, and how they fight there.</summary>
sealed class DepotHosts(
    Roster players, AllianceBook alliances, Land land, DepotReturns returns, DepotReports reports, DepotArmies armies, Rules rules) : IPart
{
    readonly DepotArmies armies = armies;
    readonly DepotReports reports = reports;
    readonly Roster players = players;
    readonly AllianceBook alliances = alliances;
    readonly Land land = land;
    readonly DepotReturns returns = returns;
    readonly Rules rules = rules;

    public IDepotSurroundings Around(DepotPlace place) => new Surroundings(this, place);

    /// <summary>A squad as somebody who attacks it meets it.</summary>
    public Target MakeTarget(DepotPlace place, DepotSquad squad, long now) => new(
        place.Kind.WarDepotKey,
        place.Lanes.BattleLayout,
        squad.Units.ToArmy(),
        armies.GetBonuses(place, squad, now),
        place.Kind.WarDepotLevel,
        CampOf(place)?.LootReward ?? "",
        2 + place.Kind.WarDepotLevel / 3)
    {
        FieldBonuses = place.Rules.WarDepotBonuses,
    };

    /// <summary>The camp whose people the computer sends here.</summary>
    PveGenericDefinition? CampOf(DepotPlace place) =>
        rules.Tables.PveGeneric.Values is { Count: > 0 } camps ? camps[Math.Clamp(place.Kind.WarDepotLevel, 1, camps.Count) - 1] : null;

    sealed class Surroundings(DepotHosts hosts, DepotPlace place) : IDepotSurroundings
    {
        Tables Tables => hosts.rules.Tables;

        public DepotSquad Raise(int lane, QVRandom random, long now)
        {
            var layout = Tables.BattleVariations.Find(hosts.CampOf(place)?.Layout ?? "");
            return new DepotSquad(lane, 0, "", layout?.GetDefenders(layout.Choose(random)).ToUnits() ?? [], now);
        }

        public DepotSquad? FindVisitor(DepotLog log, QVRandom random, long now)
        {
            if (Tables.BattleArenas.Find(place.Lanes.BattleLayout) is not { } arena)
                return null;
            // Where somebody plays, each third visitor is one of his allies.
            var people = log.Squads.FirstOrDefault(squad => squad.IsPlayed) is { } played && random.Range(0, 3) == 0
                ? [.. hosts.alliances.Find(played.Alliance)?.Members ?? []]
                : hosts.land.All(AreaEntityType.PLAYER).Where(home => home.Area == place.Area).Select(home => home.Key).ToList();
            // Of a few who think of it, the one goes for whom it is right.
            var visitor = Enumerable.Range(0, people.Count > 0 ? 6 : 0)
                .Select(_ => hosts.players.Get(people[random.Range(0, people.Count)]))
                .Where(player => player.Alliance is not null && !log.Squads.Any(squad => squad.Player == player.Key) && !hosts.players.IsPlayed(player.Key))
                .MinBy(player => Math.Abs(player.Get<HomeBase>().CommandCenterLevel() - place.Kind.WarDepotLevel));
            return visitor is null
                ? null
                : new DepotSquad(
                    0, visitor.Key, visitor.Alliance!, Warbands.Gather(new Turn(visitor, Tables, now), arena).ToUnits(), now);
        }

        public bool IsProtected(DepotSquad squad) => squad.IsPlayed && place.IsForBeginners;

        public bool Wins(DepotSquad attacker, IReadOnlyList<DepotSquad> lane, long now)
        {
            var defender = lane[^1];
            var (wins, _) = Umpire.Decide(
                new ArmyRules(Tables), $"{place.Id} {defender.Id} {now}", attacker.Units.ToArmy(), hosts.armies.GetBonuses(place, attacker, now),
                hosts.MakeTarget(place, defender, now));
            if (defender.IsPlayed)
                hosts.reports.Tell(
                    place, attacker, lane,
                    !wins ? lane : lane.Count > 1 ? [.. lane.SkipLast(1)] : [attacker with { Lane = defender.Lane }], wins, now);
            return wins;
        }

        public void Leave(DepotSquad squad, IReadOnlyDictionary<string, long> yield, DepotSquad? winner, long now)
        {
            if (squad.IsPlayed)
            {
                var defeat = winner is null ? null : hosts.reports.DescribeDefeat(place, squad, winner, now);
                hosts.returns.BringHome(hosts.players.Get(squad.Player), place.Id, place.Kind.WarDepotKey, squad, yield, defeat, now);
            }
        }
    }
}
