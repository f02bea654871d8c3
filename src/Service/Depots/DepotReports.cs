namespace Kelvarn.Service.Depots;

using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;

/// <summary>Writes to players how battles in war depots went that concern their squads.</summary>
sealed class DepotReports(Post post, Roster players, AllianceBook alliances, DepotArmies armies) : IPart
{
    /// <param name="lane">As the attacker found it. He met the last one.</param>
    /// <param name="after">The same when all was over.</param>
    /// <param name="now">When it was, which may be a while ago.</param>
    /// <param name="reward">What the attacker has got for it.</param>
    public void Tell(
        DepotPlace place, DepotSquad attacker, IReadOnlyList<DepotSquad> lane, IReadOnlyList<DepotSquad> after, bool isBeaten, long now,
        Crate? reward = null)
    {
        var defender = lane[^1];
        var slot = WarDepot.NameOfSlot(defender.Lane, lane.Count - 1);
        // When nobody is left, the mine itself is free.
        var victory = after.Count == 0 ? MailDefinition.WarDepotBeginMining : MailDefinition.WarDepotAttackVictory;
        Tell(attacker, defender, isBeaten ? victory : MailDefinition.WarDepotAttackDefeat, reward);
        // Whoever dug there hears of his defeat with what he brings home.
        if (!isBeaten || !defender.IsDigging)
            Tell(defender, attacker, isBeaten ? MailDefinition.WarDepotDefenseDefeat : MailDefinition.WarDepotDefenseVictory, null);

        void Tell(DepotSquad own, DepotSquad enemy, string kind, Crate? won)
        {
            if (!own.IsPlayed)
                return;
            var report = Describe(place, own, enemy, slot, lane, after, now, won);
            var battle = report.Battle;
            post.Tell(
                own.Player,
                kind,
                report,
                MailDefinition.ReportMailType,
                [battle.EnemyName, battle.EnemyCommander, battle.EnemyGuild],
                [],
                now);
        }
    }

    /// <summary>
    /// How a squad that dug was driven out, as its player reads it. He who digs fights alone: those behind him would
    /// have met the enemy before.
    /// </summary>
    public DepotBattleReport DescribeDefeat(DepotPlace place, DepotSquad squad, DepotSquad winner, long now) => Describe(
        place, squad, winner, WarDepot.NameOfSlot(squad.Lane, 0), [squad], winner.IsPlayed ? [] : [winner with { Lane = squad.Lane }], now,
        reward: null);

    /// <summary>The same battle with whom it was against. The computer's people are known by their leader alone.</summary>
    public FoughtBattle Meet(FoughtBattle battle, DepotPlace place, DepotSquad enemy)
    {
        var other = Describe(enemy);
        return battle with
        {
            EnemyName = other.PlayerName,
            EnemyCommander = other.Hero,
            EnemyAlliance = alliances.Find(enemy.Alliance)?.Facts.Name ?? "",
            EnemyLevel = LevelOf(place, enemy),
        };
    }

    /// <summary>Who leads the computer's people; nobody does when they have no hero.</summary>
    public static string FindLeader(DepotSquad squad) =>
        squad.Units.Values.FirstOrDefault(unit => unit.Type.StartsWith(BattleArenaSlot.HERO_PREFIX, StringComparison.Ordinal))?.Type ?? "";

    static Dictionary<string, string> See(Player reader, DepotPlace place, int lane, IReadOnlyList<DepotSquad> squads) =>
        Enumerable.Range(0, place.Lanes.Slots).ToDictionary(number => WarDepot.NameOfSlot(lane, number), number => squads.ElementAtOrDefault(number) switch
        {
            null => DepotLaneReport.Nobody,
            var squad when squad.Player == reader.Key => DepotLaneReport.Own,
            { IsComputer: false } squad when squad.Alliance == reader.Alliance => DepotLaneReport.Ally,
            _ => DepotLaneReport.Enemy,
        });

    DepotBattleReport Describe(
        DepotPlace place, DepotSquad own, DepotSquad enemy, string slot, IReadOnlyList<DepotSquad> lane, IReadOnlyList<DepotSquad> after, long now,
        Crate? reward)
    {
        var (reader, other, line) = (players.Get(own.Player), Describe(enemy), lane[0].Lane);
        var battle = new BattleReport(
            EnemyName: other.PlayerName,
            EnemyGuild: alliances.Find(enemy.Alliance)?.Facts.Name ?? "",
            EnemyCommander: other.Hero,
            X: place.Tile.X,
            Y: place.Tile.Y,
            EnemyPower: armies.GetPower(place, enemy, reader, now),
            EnemyLevel: LevelOf(place, enemy),
            PlayerPower: armies.GetPower(place, own, reader, now),
            PlayerLevel: reader.Get<Progress>().Level,
            Reward: reward,
            EnemySquad: enemy.Units,
            PlayerSquad: own.Units);
        return new DepotBattleReport(battle, slot, other.Type, new DepotLaneReport(
            place.Kind.WarDepotKey,
            Describe(lane),
            See(reader, place, line, lane),
            Describe(after),
            See(reader, place, line, after),
            // Whoever attacks has just come.
            Math.Max(own.Arrival, enemy.Arrival),
            alliances.Find(lane[0].Alliance)?.Facts.Name ?? ""));
    }

    int LevelOf(DepotPlace place, DepotSquad squad) =>
        squad.IsComputer ? place.Kind.WarDepotLevel : players.Get(squad.Player).Get<Progress>().Level;

    Dictionary<string, DepotLaneOccupant> Describe(IReadOnlyList<DepotSquad> lane) =>
        lane.Index().ToDictionary(squad => WarDepot.NameOfSlot(squad.Item.Lane, squad.Index), squad => Describe(squad.Item));

    DepotLaneOccupant Describe(DepotSquad squad)
    {
        var leader = FindLeader(squad);
        return squad.IsComputer
            ? new DepotLaneOccupant("", 0, "", leader, DepotOccupant.Computer)
            : new DepotLaneOccupant(
                alliances.Find(squad.Alliance)?.Facts.Tag ?? "", squad.Player, players.Get(squad.Player).Info.Name, leader, DepotOccupant.Player);
    }
}
