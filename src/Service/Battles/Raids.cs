namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Service.Troops;
using Miravoll.Utility;
using Quorvel;

/// <summary>Attacks on players' bases: who may be attacked, what the winner carries off, and what the other is left with.</summary>
sealed class Raids(
    Defenders defenders, Stocks stocks, Roster players, AllianceBook alliances, Donations donations, BattleReports reports, Online online)
    : IBattleKind
{
    /// <summary>How strong squads are that come while the player is away, in percent of his defence: at least, if they can, and at most.</summary>
    const int LeastPower = 87, MostPower = 124;

    /// <summary>What it is at most for somebody of the first levels, and how much more with each level from then on.</summary>
    const int FirstPower = 103, GentleLevels = 5, PowerPerLevel = 6;

    public string Type => OpenBattle.Base;

    public string Defeat => "Defeat_PVP_Attack";

    public Target? Find(Turn turn, OpenBattle battle) => Find(turn, battle.TargetKey);

    /// <summary>Nothing for a player who has no base.</summary>
    public Target? Find(Turn turn, long key)
    {
        if (players.Find(key) is not { } player || player.Areas.Count == 0)
            return null;
        var card = defenders.Describe(turn with { Player = player });
        var defence = BattleDefinition.ReadProfile((MsgPackMap)Document.ReadValue(Document.ToBytes(card))!);
        return new Target("", defence.Arena, defence.DefenseSlots, defence.DefenseBonuses, defence.CommandCenterLevel, "", 0)
        {
            Buildings = defence.DefenseBuildings,
        };
    }

    /// <returns>Why the player can't attack this base now.</returns>
    public Refused? FindObstacle(Turn turn, long key)
    {
        var (player, tables, now) = turn;
        if (key == player.Key || players.Find(key) is not { Areas: [var area, ..] } defender || !player.Areas.Contains(area))
            return new Refused("unknown_base");
        if (defender.Alliance is { } alliance && alliance == player.Alliance)
            return new Refused("own_alliance");
        if (defender.IsShielded(now))
            return new Refused("base_shielded");
        if (!tables.Allows(defender, MapZoneGroupDefinition.PVP) || !tables.Allows(player, MapZoneGroupDefinition.PVP))
            return new Refused("zone_forbids");
        return IsUnderAttack(defender, now, except: player.Key) ? new Refused("max_attackers_reached") : null;
    }

    /// <summary>One after the other.</summary>
    public static bool IsUnderAttack(Player defender, long now, long except = 0) => defender.Get<Attackers>().Players
        .Any(attack => attack.Key != $"{except}" && attack.Value.AsInt64() > now);

    /// <summary>The defender has to deal with the player alone until the battle ends or nobody can fight it any more.</summary>
    public void Begin(Turn turn, long key)
    {
        turn.GiveUpShield();
        var (attacker, tables, now) = turn;
        var (defender, time) = (players.Get(key), tables.GameConfig.Get(GameConfigKey.max_battle_time, absent: 0) * 1000L);
        var open = stocks.GetUnprotected(turn with { Player = defender });
        defender.Set(new Attackers(new Dictionary<string, MsgPackValue> { [$"{attacker.Key}"] = new(now + time) }));
        defender.Set(new ActiveAttack(new Attack(
            attacker.Key,
            TimedState.Begin("1", Attack.Running, now, time),
            new Dictionary<string, long> { ["oil"] = open.Oil, ["steel"] = open.Steel, ["silver"] = open.Silver })));
        online.Push(key, new MsgPlayerDispatch("battle_attackers"));
    }

    public Spoils End(Turn turn, Fight fight)
    {
        var (attacker, defender) = (turn.Player.Key, players.Get(fight.Battle.TargetKey));
        // Also for a base that has left the land meanwhile.
        defender.Set(new Attackers(defender.Get<Attackers>().Players.Without($"{attacker}")));
        if (defender.Get<ActiveAttack>().Attack?.AttackerKey == attacker)
            defender.Set(new ActiveAttack());
        if (fight.Target is null)
            return new Spoils(fight.Fought);
        if (!fight.Wins)
            donations.AskForTroops(turn, fight.Battle.Platoons.Values, defender);
        return End(turn, defender.Key, fight.Fought, fight.Armies);
    }

    /// <summary>The defender hears of the attack no longer.</summary>
    static void Leave(long attacker, Player defender)
    {
        defender.Set(new Attackers(defender.Get<Attackers>().Players.Without($"{attacker}")));
        if (defender.Get<ActiveAttack>().Attack?.AttackerKey == attacker)
            defender.Set(new ActiveAttack());
    }

    /// <summary>Hands out what the battle means for both.</summary>
    /// <param name="attack">As the attacker's diary has it.</param>
    Spoils End(Turn turn, long key, FoughtBattle attack, Armies armies)
    {
        var (player, tables, now) = turn;
        var wins = attack.Result == SettledBattle.Win;
        var defending = turn with { Player = players.Get(key) };
        var defender = defending.Player;
        var loot = new Loot();
        // Somebody else may have been there since.
        if (wins && !defender.IsShielded(now))
        {
            var (own, other) = (player.Get<Progress>().Level, defender.Get<Progress>().Level);
            var open = stocks.GetUnprotected(defending);
            loot = new Loot(Share(open.Silver), Share(open.Oil), Share(open.Steel));
            stocks.Take(defending, loot);
            defending.Shelter();
            if (players.IsPlayed(key))
                defending.HurtDefence();

            long Share(long goods) => tables.PVPRewardScaling.CalculateLoot(goods, own, other);
        }
        attack = Meet(attack, defender, loot);
        player.Note(attack);
        var defence = Meet(
            attack with { Entry = FoughtBattle.Defence, Result = wins ? SettledBattle.Lose : SettledBattle.Win }, player, loot);
        defender.Note(defence);
        reports.Send(defender, defence, armies);
        player.Count(wins ? "successful_pvp_attack" : "failed_pvp_attack");
        defender.Count(wins ? "failed_pvp_defense" : "successful_pvp_defense");
        if (wins)
            defender.Count(Deeds.DefenceLost);
        var (ownCenter, otherCenter) = (player.Get<HomeBase>().CommandCenterLevel(), defender.Get<HomeBase>().CommandCenterLevel());
        return new Spoils(attack)
        {
            Crate = wins ? Claims.Fill(tables, tables.PVPBattleRewards.GetRewardKey(tables.GameConfig, ownCenter, otherCenter)) : null,
            Loot = loot,
            Points = tables.PVPRewardScaling.GetMedals(ownCenter, otherCenter),
        };
    }

    /// <summary>
    /// Somebody whom the service plays attacks a player, who may know of it or be away. Both armies fight it out. He leaves his best
    /// people at home where they would overrun the defence, and stays there himself when even beginners would.
    /// </summary>
    public void Ambush(Turn turn, Player defender)
    {
        var (attacker, _, now) = turn;
        Leave(attacker.Key, defender);
        if (Muster(turn, defender) is not var (target, army, power, defence))
            return;
        var (rules, bonuses) = (turn.GetArmyRules(), turn.GetBonuses());
        var (wins, _) = Umpire.Decide(rules, $"{attacker.Key} {now}", army, bonuses, target);
        var home = defender.Get<Places>().Locations.Values.First();
        End(turn, defender.Key, new FoughtBattle(
            OpenBattle.Base,
            wins ? SettledBattle.Win : SettledBattle.Lose,
            FoughtBattle.Attack,
            army.Values.Where(unit => unit.IsHero()).ToDictionary(hero => hero.Type, hero => hero.Level),
            [.. army.Values.Where(unit => !unit.IsHero()).Select(troop => new TroopKey(troop.Type, troop.Level, troop.Tier).ToString())],
            now,
            home.X,
            home.Y,
            power,
            defence),
            new Armies(army, target.Defenders));
    }

    /// <summary>Whether he could bring a squad that is no match from the start.</summary>
    public bool Dares(Turn turn, Player defender) => Muster(turn, defender) is not null;

    /// <summary>With whom he attacks, and how strong these and the defenders are.</summary>
    (Target Target, Dictionary<string, BattleArenaSlot> Army, int Power, int Defence)? Muster(Turn turn, Player defender)
    {
        var (attacker, tables, now) = turn;
        if (Find(turn, defender.Key) is not { } target || tables.BattleArenas.Find(target.Arena) is not { } arena)
            return null;
        var (rules, bonuses, level) = (turn.GetArmyRules(), turn.GetBonuses(), Warbands.LevelOf(attacker));
        var defence = LineUp.Place(rules, arena.DefenseSlots, target.Defenders, target.Bonuses).Power;
        var most = Math.Clamp(FirstPower + PowerPerLevel * (defender.Get<Progress>().Level - GentleLevels), FirstPower, MostPower);
        var wanted = new QVRandom((int)((attacker.Key * 31 + now) % int.MaxValue)).Range(LeastPower, most + 1);
        var army = Warbands.Gather(turn, arena, level);
        while (PowerOf(army) * 100L > defence * (long)wanted && level > 1)
            army = Warbands.Gather(turn, arena, --level);
        var power = PowerOf(army);
        return power * 100L > defence * (long)most ? null : (target, army, power, defence);

        int PowerOf(Dictionary<string, BattleArenaSlot> squad) => LineUp.Place(rules, arena.OffenseSlots, squad, bonuses).Power;
    }

    /// <summary>The same battle with whom it was against.</summary>
    public FoughtBattle Meet(FoughtBattle battle, Player enemy, Loot loot)
    {
        var alliance = alliances.Of(enemy)?.Facts;
        return battle with
        {
            EnemyKey = enemy.Key,
            EnemyName = enemy.Info.Name,
            EnemyLevel = enemy.Get<Progress>().Level,
            EnemyCommander = enemy.GetFace(),
            EnemyAlliance = alliance?.Name ?? "",
            EnemyAllianceTag = alliance?.Tag ?? "",
            Loot = new Dictionary<string, int>
            {
                ["oil"] = (int)loot.Oil, ["steel"] = (int)loot.Steel, ["silver"] = (int)loot.Silver,
            },
        };
    }
}
