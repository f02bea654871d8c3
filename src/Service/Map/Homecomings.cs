namespace Kelvarn.Service.Map;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>Brings squads home after their battles. Their heroes are free when they arrive; what they carry waits to be taken.</summary>
public sealed class Homecomings(Marches marches, Land land, Claims claims, AllianceBook alliances) : IScripts, ITraveller, IBeginning
{
    /// <summary>All that bring something which their player takes when they are back.</summary>
    static readonly string[] squads = [Journey.BattleReturn, Journey.BailedOut, Journey.WarDepotReturn];

    public IReadOnlyList<string> Types => [Journey.BattleReturn, Journey.BailedOut];

    /// <summary>
    /// Sends those home who have fought. Until they arrive they can't fight again; the reward is the player's when he takes it then.
    /// <code>homecomings.BringHome(turn, battle, new BattleCargo(id, battle.Type, EnemyName: "...", Reward: crate));</code>
    /// </summary>
    /// <param name="cargo">Whom they fought, and what they bring. Who they are is added here.</param>
    /// <param name="type">Whether they fought to the end.</param>
    /// <returns>The id of their journey; nothing for somebody without a home, whose squad is there at once.</returns>
    public string? BringHome(Turn turn, OpenBattle battle, BattleCargo cargo, string type = Journey.BattleReturn)
    {
        var (player, tables, now) = turn;
        if (player.Get<Places>().Locations.FirstOrDefault() is not { Key: { } area, Value: { } home })
        {
            claims.Give(turn, Unpack(cargo));
            return null;
        }
        // Where the battle was the map knows better than the player.
        var site = land.Find(battle.Type == OpenBattle.Base ? AreaEntityType.PLAYER : AreaEntityType.ELEMENT, battle.TargetKey);
        var (x, y) = site is not null ? (site.Place.X, site.Place.Y)
            : Land.IsOnMap(battle.X, battle.Y) ? (battle.X, battle.Y)
            : (home.X, home.Y);
        foreach (var hero in battle.Heroes.Values.Select(player.FindHero).OfType<OwnedHero>())
            player.Keep(hero with { State = HeroStates.Traveling });
        var (from, to) = (new Coord(x, y), new Coord(home.X, home.Y));
        var seconds = BattleTravel.GetSeconds(
            tables.GameConfig, to, from, cargo.Loot?.Sum(item => item.Count) ?? 0, Scouting.CountFogged(player, tables, area, to, from),
            player.Get<HeroCamp>().Heroes.Count);
        return marches.Begin(player, area, new Journey(
            type, site?.Key ?? 0, player.Key, x, y, home.X, home.Y,
            [TimedState.Begin("1", Journey.ToHome, now, Math.Max(1, seconds * 1000))])
            .Carrying(cargo with
            {
                Heroes = player.DescribeHeroes(tables, battle.Heroes),
                Platoons = SquadUnits.DescribeTroops(battle.Platoons),
            }));
    }

    public Answer<IReadOnlyList<Crate>> Claim(Turn turn, ClaimConvoy order) =>
        Marches.Find(turn.Player, order.ConvoyId) is not { } journey || !squads.Contains(journey.Type) ? new Refused("nothing_to_claim")
            : !journey.HasArrived ? new Refused("not_back")
            : new Crate[] { TakeIn(turn, order.ConvoyId, journey) };

    public Answer<IReadOnlyList<Crate>> ClaimAll(Turn turn, ClaimAllConvoys order)
    {
        var back = Marches.Of(turn.Player).Where(other => squads.Contains(other.Journey.Type) && other.Journey.HasArrived).ToList();
        return back.Count == 0 ? new Refused("nothing_to_claim") : back.ConvertAll(squad => TakeIn(turn, squad.Id, squad.Journey)).ToArray();
    }

    /// <summary>They are home at once. What they bring has to be taken all the same.</summary>
    public Answer<string> Hurry(Turn turn, InstantClaimConvoy order)
    {
        var (player, tables, now) = turn;
        if (FindTravelling(turn, order.ConvoyId) is not { } journey)
            return new Refused("not_travelling");
        var left = journey.States[^1].FinalTime - now;
        if (!player.Inventory.TryTake(new InventoryItem("gold", tables.ComputeTimeCost(TimeSpan.FromMilliseconds(left), "all"), 0)))
            return new Refused("not_enough_gold");
        Shorten(turn, order.ConvoyId, journey, left);
        return "ok";
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpConvoy order)
    {
        if (FindTravelling(turn, order.ConvoyId) is not { } journey)
            return new Refused("not_travelling");
        if (turn.TakeSpeedUps(InventoryItemDefinition.All, order.SpeedUps, order.Buy, out var saved) is { } refused)
            return refused;
        Shorten(turn, order.ConvoyId, journey, saved);
        return "ok";
    }

    /// <summary>Whoever brings nothing needs nobody to take it.</summary>
    void ITraveller.Pass(Player player, string id, Journey journey, string phase)
    {
        var cargo = journey.GetCargo<BattleCargo>();
        // Who brings nothing has nothing to hand over.
        if (cargo is { Reward: null, Loot: null or [] })
            marches.End(player, id);
        foreach (var hero in cargo.Heroes?.Values ?? [])
        {
            if (player.FindHeroOfKind(hero.Type) is { State: HeroStates.Traveling } home)
                player.Keep(home with { State = HeroStates.Idle });
        }
    }

    /// <summary>Worlds of older versions have heroes whose journey ended without them. They are home.</summary>
    void IBeginning.Begin(Turn turn)
    {
        var travelling = Marches.Of(turn.Player).Where(squad => !squad.Journey.HasArrived).SelectMany(squad => squad.Journey.Type switch
        {
            Journey.WarDepotReturn => squad.Journey.GetCargo<WarDepotCargo>().Heroes,
            Journey.BattleReturn or Journey.BailedOut => squad.Journey.GetCargo<BattleCargo>().Heroes,
            _ => null,
        } ?? new Dictionary<string, SquadUnit>()).Select(unit => unit.Value.Type).ToHashSet();
        var stranded = turn.Player.Get<HeroCamp>().Heroes.Values
            .Where(hero => hero.State == HeroStates.Traveling && !travelling.Contains(hero.Type)).ToList();
        foreach (var hero in stranded)
            turn.Player.Keep(hero with { State = HeroStates.Idle });
    }

    Journey? FindTravelling(Turn turn, string id) =>
        Marches.Find(turn.Player, id) is { } journey && squads.Contains(journey.Type) && !journey.IsOver(turn.Now) ? journey : null;

    void Shorten(Turn turn, string id, Journey journey, long saved) => marches.Change(
        turn.Player, id, journey with { States = journey.States.Shorten(saved, turn.Now), Version = journey.Version + 1 });

    Crate TakeIn(Turn turn, string id, Journey journey)
    {
        var crate = journey.Type == Journey.WarDepotReturn
            ? new Crate("war_depot", journey.GetCargo<WarDepotCargo>().Gathered ?? [])
            : Unpack(journey.GetCargo<BattleCargo>());
        claims.Give(turn, crate);
        BankRareGoods(turn, crate);
        marches.End(turn.Player, id);
        return crate;
    }

    /// <summary>What only alliances can use goes on to his alliance, with all that he still has of it from earlier.</summary>
    void BankRareGoods(Turn turn, Crate crate)
    {
        if (alliances.Of(turn.Player) is not { } alliance)
            return;
        foreach (var item in Claims.List(crate).Select(reward => reward.Id).Distinct()
            .Where(item => turn.Tables.InventoryItems.Find(item)?.IsGuildResource == true))
        {
            var count = turn.Player.Inventory.Count(item);
            if (turn.Player.Inventory.TryTake(new InventoryItem(item, count, 0)))
                alliance.Store(item, count);
        }
    }

    /// <summary>The reward with the loot in it.</summary>
    public static Crate Unpack(BattleCargo cargo) => cargo.Reward switch
    {
        { Key: not null } large => large with
        {
            Nodes = [.. large.Nodes ?? [], .. (cargo.Loot ?? []).Select(item => new CrateNode(item.Type, large.NodeId ?? "", item.Id, item.Count))],
        },
        var plain => new Crate(plain?.Name ?? "loot", [.. plain?.Rewards ?? [], .. cargo.Loot ?? []]),
    };
}
