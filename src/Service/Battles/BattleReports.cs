namespace Kelvarn.Service.Battles;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;

/// <summary>Both sides as they went into battle, by the places in which they stood.</summary>
sealed record Armies(IReadOnlyDictionary<string, BattleArenaSlot> Attackers, IReadOnlyDictionary<string, BattleArenaSlot> Defenders);

/// <summary>Writes to players how their battles went, also those that were fought while they were away.</summary>
sealed class BattleReports(Post post, Roster players) : IPart
{
    /// <param name="battle">As the reader's diary has it.</param>
    /// <param name="reward">What the reader has got for it.</param>
    /// <param name="site">What it was fought for, unless that was a base or the place of the enemy.</param>
    public void Send(Player reader, FoughtBattle battle, Armies armies, Crate? reward = null, int experience = 0, string site = "")
    {
        // Nobody reads the mail of those whom the service plays.
        if (!players.IsPlayed(reader.Key))
            return;
        var (attacked, won) = (battle.Entry == FoughtBattle.Attack, battle.Result == SettledBattle.Win);
        var (own, enemy) = attacked ? (armies.Attackers, armies.Defenders) : (armies.Defenders, armies.Attackers);
        var (ownPower, enemyPower) = (battle.AttackerPower, battle.DefenderPower);
        if (!attacked)
            (ownPower, enemyPower) = (enemyPower, ownPower);
        var loot = battle.Loot ?? new Dictionary<string, int>();
        var report = new BattleReport(
            PveTuningKey: battle.Target,
            EnemyName: battle.EnemyName,
            EnemyGuild: battle.EnemyAlliance,
            EnemyCommander: battle.EnemyCommander,
            X: battle.X,
            Y: battle.Y,
            Loot: new Loot(loot.GetValueOrDefault("silver"), loot.GetValueOrDefault("oil"), loot.GetValueOrDefault("steel")),
            Experience: experience,
            EnemyPower: enemyPower,
            EnemyLevel: battle.EnemyLevel,
            PlayerPower: ownPower,
            PlayerLevel: reader.Get<Progress>().Level,
            Reward: reward,
            EnemySquad: Describe(enemy),
            PlayerSquad: Describe(own));
        post.Tell(
            reader.Key,
            KindOf(battle.Type == OpenBattle.Base, attacked, won),
            report,
            MailDefinition.ReportMailType,
            [battle.Type == OpenBattle.Base ? battle.EnemyName : battle.Target, battle.EnemyCommander, battle.EnemyAlliance, site],
            [],
            battle.Time);
    }

    static string KindOf(bool isBase, bool attacked, bool won) => (isBase, attacked) switch
    {
        (false, _) => won ? MailDefinition.PVEAttackVictory : MailDefinition.PVEAttackDefeat,
        (true, true) => won ? MailDefinition.PVPAttackVictory : MailDefinition.PVPAttackDefeat,
        (true, false) => won ? MailDefinition.PVPDefenseVictory : MailDefinition.PVPDefenseDefeat,
    };

    static Dictionary<string, SquadUnit> Describe(IReadOnlyDictionary<string, BattleArenaSlot> army) => army.ToDictionary(
        place => place.Key,
        place => new SquadUnit(
            place.Value.Type, place.Value.Level, place.Value.Count, place.Value.Tier, place.Value.Health, Describe(place.Value)));

    static HeroCollection? Describe(BattleArenaSlot unit) => unit.IsHero() && unit.Parts is [var a, var b, var c, var d, var e, var f]
        ? new HeroCollection(unit.CollectionLevel, a, b, c, d, e, f)
        : unit.IsHero() ? new HeroCollection(unit.CollectionLevel) : null;
}
