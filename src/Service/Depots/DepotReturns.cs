namespace Kelvarn.Service.Depots;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Service.Troops;
using Quorvel;

/// <summary>Brings squads home from war depots, with what they dug out and word of how it went.</summary>
sealed class DepotReturns(Marches marches, Land land, Post post, Rules rules, TimeProvider time) : IScripts, ITraveller
{
    public IReadOnlyList<string> Types => [Journey.WarDepotReturn];

    /// <summary>Whoever was driven out comes home in wrecks and without his troops.</summary>
    /// <param name="now">When it left, which may be a while ago.</param>
    public void BringHome(
        Player player, DepotPlace place, DepotSquad squad, IReadOnlyDictionary<string, long> yield, bool isBeaten, long now)
    {
        var tables = rules.Tables;
        yield = tables.AddDepotBonus(place.Kind.WarDepotKey, yield, now);
        foreach (var hero in (squad.Heroes?.Values ?? []).Select(player.FindHero).OfType<OwnedHero>())
            player.Keep(hero with { State = HeroStates.Traveling, Health = isBeaten ? 0 : hero.Health });
        var home = player.Get<Places>().Locations.GetValueOrDefault(place.Area);
        var (from, to) = (place.Tile, home is null ? place.Tile : new Coord(home.X, home.Y));
        var seconds = BattleTravel.GetSeconds(
            tables.GameConfig, to, from, yield.Values.Sum(), Scouting.CountFogged(player, tables, place.Area, to, from),
            player.Get<HeroCamp>().Heroes.Count);
        marches.Begin(player, place.Area, new Journey(
            Journey.WarDepotReturn, land.At(place.Area, from.X, from.Y)?.Key ?? 0, player.Key, from.X, from.Y, to.X, to.Y,
            [TimedState.Begin("1", Journey.ToHome, now, Math.Max(1, seconds * 1000))])
            .Carrying(new WarDepotCargo(
                HasSentMail: false,
                Heroes: squad.Units.Where(unit => squad.Heroes?.ContainsKey(unit.Key) == true).ToDictionary(),
                Troops: isBeaten ? null : squad.Units.Where(unit => squad.Troops?.ContainsKey(unit.Key) == true).ToDictionary(),
                Gathered: [.. yield.Where(item => item.Value > 0).Select(item => new Reward(item.Key, item.Value, "item"))],
                TuningId: place.Kind.WarDepotKey,
                Slot: WarDepot.NameOfSlot(squad.Lane, 0),
                DepotId: place.Id,
                Mined: squad.IsDigging ? Math.Clamp(now - squad.Begin, 0, squad.End - squad.Begin) : 0,
                IsBeaten: isBeaten)));
    }

    /// <summary>The player's client has seen that a squad left a depot, and wants to tell him how it went.</summary>
    public Answer<string> Report(Turn turn, RequestWarDepotMiningReport order)
    {
        if (Marches.Find(turn.Player, order.ConvoyId) is not { Type: Journey.WarDepotReturn } journey)
            return new Refused("no_such_squad");
        var cargo = journey.GetCargo<WarDepotCargo>();
        if (cargo.HasSentMail)
            return "ok";
        marches.Change(turn.Player, order.ConvoyId, journey.Carrying(cargo with { HasSentMail = true }));
        post.Tell(
            turn.Player.Key,
            cargo.IsBeaten ? "report_war_depot_mining_failed" : "report_war_depot_mining_success",
            new MiningReport(
                journey.SourceX, journey.SourceY, cargo.TuningId, cargo.Slot, journey.States[0].InitialTime - cargo.Mined, cargo.Mined,
                turn.Player.Get<Progress>().Level, cargo.Gathered ?? [],
                (cargo.Heroes ?? new Dictionary<string, SquadUnit>()).Concat(cargo.Troops ?? new Dictionary<string, SquadUnit>()).ToDictionary()),
            "report",
            [cargo.TuningId],
            []);
        return "ok";
    }

    /// <summary>The heroes are free, and the troops join the others.</summary>
    void ITraveller.Pass(Player player, string id, Journey journey, string phase)
    {
        var cargo = journey.GetCargo<WarDepotCargo>();
        player.Count(Deeds.DepotGoods, (int)(cargo.Gathered?.Sum(item => item.Count) ?? 0));
        foreach (var hero in cargo.Heroes?.Values ?? [])
        {
            if (player.FindHeroOfKind(hero.Type) is { State: HeroStates.Traveling } home)
                player.Keep(home with { State = HeroStates.Idle });
        }
        foreach (var troop in cargo.Troops?.Values ?? [])
            new Turn(player, rules.Tables, time.Now).Recruit(new TroopKey(troop.Type, troop.Level, troop.Tier).ToString(), 1);
        // Who brings nothing has nothing to hand over.
        if (cargo.Gathered is null or [])
            marches.End(player, id);
    }
}
