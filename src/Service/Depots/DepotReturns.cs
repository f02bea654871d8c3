namespace Kelvarn.Service.Depots;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Troops;

/// <summary>Brings squads home from war depots, with what they dug out and word of how it went.</summary>
sealed class DepotReturns(Marches marches, Land land, Post post, DepotArmies armies, Rules rules, TimeProvider time) : IScripts, ITraveller
{
    public IReadOnlyList<string> Types => [Journey.WarDepotReturn];

    /// <summary>Whoever was driven out comes home in wrecks and without his troops.</summary>
    /// <param name="depot">What the group of the depot is called, or was.</param>
    /// <param name="kind">The depot's kind.</param>
    /// <param name="defeat">How it was driven out, if it was.</param>
    /// <param name="now">When it left, which may be a while ago.</param>
    public void BringHome(
        Player player, string depot, string kind, DepotSquad squad, IReadOnlyDictionary<string, long> yield, DepotBattleReport? defeat, long now)
    {
        var (tables, isBeaten) = (rules.Tables, defeat is not null);
        var (area, from) = DepotPlace.ReadId(depot)!.Value;
        yield = tables.AddDepotBonus(kind, yield, now);
        foreach (var hero in (squad.Heroes?.Values ?? []).Select(player.FindHero).OfType<OwnedHero>())
            player.Keep(hero with { State = HeroStates.Traveling, Health = isBeaten ? 0 : hero.Health });
        var home = player.Get<Places>().Locations.GetValueOrDefault(area);
        var to = home is null ? from : new Coord(home.X, home.Y);
        var seconds = BattleTravel.GetSeconds(
            tables.GameConfig, to, from, yield.Values.Sum(), Scouting.CountFogged(player, tables, area, to, from),
            player.Get<HeroCamp>().Heroes.Count);
        Reward[] gathered =
        [
            .. yield.Where(item => item.Value > 0).Select(item => new Reward(item.Key, item.Value, "item")),
            .. tables.GetHoldRewards(squad),
        ];
        // Those who only waited have nothing to tell.
        var report = !squad.IsDigging ? null : new MiningReport(
            defeat ?? new DepotBattleReport(
                new BattleReport(
                    X: from.X,
                    Y: from.Y,
                    PlayerPower: DepotPlace.Find(tables, depot) is { } place ? armies.GetPower(place, squad, player, now) : 0,
                    PlayerLevel: player.Get<Progress>().Level,
                    PlayerSquad: squad.Units),
                WarDepot.NameOfSlot(squad.Lane, 0),
                EnemyType: ""),
            kind,
            squad.Begin,
            Math.Clamp(now - squad.Begin, 0, squad.End - squad.Begin),
            squad.GetBonus(now),
            squad.Defended,
            tables.AddDepotBonus(kind, squad.GetWhole().ToDictionary(item => item.Key, item => (long)item.Value), now),
            gathered);
        marches.Begin(player, area, new Journey(
            Journey.WarDepotReturn, land.At(area, from.X, from.Y)?.Key ?? 0, player.Key, from.X, from.Y, to.X, to.Y,
            [TimedState.Begin("1", Journey.ToHome, now, Math.Max(1, seconds * 1000))])
            .Carrying(new WarDepotCargo(
                HasSentMail: report is null,
                Heroes: squad.Units.Where(unit => squad.Heroes?.ContainsKey(unit.Key) == true).ToDictionary(),
                Troops: isBeaten ? null : squad.Units.Where(unit => squad.Troops?.ContainsKey(unit.Key) == true).ToDictionary(),
                Gathered: gathered,
                TuningId: kind,
                Slot: WarDepot.NameOfSlot(squad.Lane, 0),
                DepotId: depot,
                Report: report,
                IsBeaten: isBeaten)));
    }

    /// <summary>The player's client has seen that a squad left a depot, and wants to tell him how it went.</summary>
    public Answer<string> Report(Turn turn, RequestWarDepotMiningReport order)
    {
        if (Marches.Find(turn.Player, order.ConvoyId) is not { Type: Journey.WarDepotReturn } journey)
            return new Refused("no_such_squad");
        Tell(turn.Player, order.ConvoyId, journey);
        return "ok";
    }

    /// <summary>The heroes are free, and the troops join the others. Whoever was away meanwhile finds the report when he is back.</summary>
    void ITraveller.Pass(Player player, string id, Journey journey, string phase)
    {
        Tell(player, id, journey);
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

    /// <summary>Once.</summary>
    void Tell(Player player, string id, Journey journey)
    {
        var cargo = journey.GetCargo<WarDepotCargo>();
        if (cargo is not { HasSentMail: false, Report: { } report })
            return;
        marches.Change(player, id, journey.Carrying(cargo with { HasSentMail = true }));
        post.Tell(
            player.Key,
            cargo.IsBeaten ? MailDefinition.WarDepotMiningFailure : MailDefinition.WarDepotMiningSuccess,
            report,
            MailDefinition.ReportMailType,
            [cargo.TuningId],
            [],
            // It may have come home while the service was away.
            Math.Min(time.Now, journey.States[^1].FinalTime));
    }
}
