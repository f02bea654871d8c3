namespace Kelvarn.Service.Depots;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;

/// <summary>Tells players how a war depot stands.</summary>
sealed class DepotCards(Rules rules, Roster players, AllianceBook alliances, DepotArmies armies) : IPart
{
    const long Year = 365L * 24 * 60 * 60_000;

    public WarDepot Describe(DepotPlace place, DepotLog log, long now)
    {
        var occupants = new Dictionary<string, DepotOccupant>();
        var places = new Dictionary<string, long>();
        foreach (var lane in log.Squads.GroupBy(squad => squad.Lane))
        {
            var free = now;
            foreach (var (slot, squad) in lane.Index())
            {
                // Whoever waits digs when all before him are done.
                var (begin, end) = squad.IsComputer ? (squad.Arrival, squad.Arrival + Year)
                    : squad.IsDigging ? (squad.Begin, squad.End)
                    : (Math.Max(free, squad.Arrival), Math.Max(free, squad.Arrival) + place.Mining.LootTimeMinutes * 60_000L);
                free = end;
                places.Add(WarDepot.NameOfPlace(lane.Key, slot), squad.Player);
                occupants.Add(WarDepot.NameOfOccupant(squad.Player, lane.Key, slot), Describe(place, squad, begin, end, now));
            }
        }
        var timelines = (from squad in log.Squads
                         from span in squad.GetSpans(squad.End)
                         from resource in squad.GetWhole()
                         let length = span.End - span.Begin
                         let amount = resource.Value * (1 + span.Bonus / 100) * length / (squad.End - squad.Begin)
                         select (resource.Key, Span: new MiningSpan(squad.Id, amount / length, span.Begin, span.End, amount)))
            .GroupBy(each => each.Key, each => each.Span)
            .ToDictionary(resource => resource.Key, IReadOnlyList<MiningSpan> (resource) => [.. resource]);
        return new WarDepot(
            place.Kind.WarDepotKey,
            place.Area,
            place.Tile.X,
            place.Tile.Y,
            LastWave: log.LastWave,
            Depleted: log.Depleted,
            IsActive: true,
            // What is being dug out still lies there, until it is.
            Resources: log.Stock.ToDictionary(
                item => item.Key, item => item.Value + (long)Math.Round(timelines.GetValueOrDefault(item.Key)?.Sum(span => span.Amount) ?? 0)),
            Timelines: timelines,
            Occupants: occupants,
            Places: places);
    }

    DepotOccupant Describe(DepotPlace place, DepotSquad squad, long begin, long end, long now)
    {
        var player = squad.IsComputer ? null : players.Get(squad.Player);
        var leader = DepotReports.FindLeader(squad);
        var yield = squad.IsDigging
            ? squad.GetYield(squad.End)
            : place.Mining.ResourcesPerMinute.Where(resource => resource.Value > 0 && !squad.IsComputer).ToDictionary(
                resource => resource.Key,
                resource => Math.Max((long)resource.Value * place.Mining.LootTimeMinutes, squad.Load?.GetValueOrDefault(resource.Key) ?? 0));
        yield = rules.Tables.AddDepotBonus(place.Kind.WarDepotKey, yield, end);
        var state = TimedState.Begin($"{squad.Id}", DepotOccupant.Mining, begin, end - begin);
        return new DepotOccupant(
            squad.Id,
            0,
            squad.Player,
            alliances.Find(squad.Alliance)?.Facts.Tag ?? "",
            squad.IsComputer ? DepotOccupant.Computer : DepotOccupant.Player,
            rules.Tables.GetHoldRewards(squad),
            [],
            yield,
            place.Mining.ResourcesPerMinute.Where(resource => resource.Value > 0).ToDictionary(resource => resource.Key, _ => state),
            place.Lanes.BattleLayout,
            1,
            player?.Info.Name ?? "",
            squad.Alliance,
            player?.GetFace() ?? leader,
            player?.Get<HomeBase>().CommandCenterLevel() ?? 0,
            player?.Get<Progress>().Level ?? place.Kind.WarDepotLevel,
            armies.GetBonuses(place, squad, now),
            new Dictionary<string, SquadUnit>(),
            squad.Units);
    }
}
