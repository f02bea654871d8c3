namespace Kelvarn.Bench;

using System.Globalization;
using Kelvarn.AI;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>Tells a battle second by second: who hit whom how hard, who fell, who won.</summary>
sealed class BattleViewer(TextWriter output)
{
    readonly Dictionary<AIGuid, (string Name, PlatoonEntity Platoon)> fighters = [];
    readonly OrderedDictionary<(AIGuid From, AIGuid To), float> hits = [];
    readonly List<string> news = [];
    AIGuid lastHurt = AIGuid.Default;
    int second;

    /// <param name="what">A seed, then perhaps a defence of the campaign and the level of those who attack it.</param>
    public static void Show(string[] what)
    {
        var field = new Field();
        var seed = what.Length > 0 ? int.Parse(what[0], CultureInfo.InvariantCulture) : 0;
        var level = what.Length > 2 ? int.Parse(what[2], CultureInfo.InvariantCulture) : 10;
        var random = new Random(seed);
        var attacker = field.Attacker(Army.Draw(field.Tables, random, level, tier: 1));
        var defence = what.Length > 1 ? field.Tables.Battles.Get(what[1]) : null;
        var defender = defence is null
            ? field.Defender(Army.Draw(field.Tables, random, level, tier: 1))
            : field.Defender(defence);
        new BattleViewer(Console.Out).Show(field, attacker, defender, seed, defence);
    }

    void Show(Field field, LineUp attacker, LineUp defender, int seed, BattleDefinition? defence)
    {
        output.WriteLine($"Attacker, power {attacker.Power}: {Names(attacker)}");
        output.WriteLine($"Defender, power {defender.Power}: {Names(defender)}");
        var (attackerWins, seconds) = field.Fight(attacker, defender, seed, defence, Follow);
        Tell();
        output.WriteLine($"The {(attackerWins ? "attacker" : "defender")} wins after {seconds:0} seconds. Still standing: "
            + string.Join(", ", fighters.Values.Where(each => !each.Platoon.IsDead).Select(Condition)));
    }

    static string Names(LineUp army) =>
        string.Join(", ", army.Heroes.Values.Concat(army.Platoons.Values).Select(unit => unit.Name));

    static string Condition((string Name, PlatoonEntity Platoon) fighter) =>
        string.Create(CultureInfo.InvariantCulture, $"{fighter.Name} {fighter.Platoon.HealthPercentage * 100:0}%");

    void Follow(float time, AIEvent happened)
    {
        if ((int)time > second)
        {
            Tell();
            second = (int)time;
        }
        switch (happened)
        {
            case PlatoonSpawned spawned:
                var side = spawned.Platoon.Role == BattleRole.Attacker ? "+" : "-";
                fighters.Add(spawned.Platoon.PlatoonId, (side + spawned.PlatoonData.Name, (PlatoonEntity)spawned.Platoon));
                break;
            case PlatoonDamagedEvent { DamageCategory: DamageCategory.Missile } hurt:
                lastHurt = hurt.PlatoonId;
                break;
            case PlatoonDamagedEvent hurt:
                news.Add($"{Name(hurt.PlatoonId)} loses {hurt.Damage:0} to {hurt.DamageCause}");
                break;
            // Always comes right behind what the shot did to its target.
            case DamageDealt { Damage: > 0 } dealt:
                hits[(dealt.DamagerId, lastHurt)] = hits.GetValueOrDefault((dealt.DamagerId, lastHurt)) + dealt.Damage;
                break;
            case SpecialAbilityUsed used:
                news.Add($"{Name(used.Owner.Id)} uses {used.SpecialAbility.Key}");
                break;
            case BuildingDamaged hurt:
                lastHurt = hurt.BuildingId;
                break;
            case BuildingDestroyed fallen:
                news.Add($"{Name(fallen.BuildingId)} FALLS");
                break;
            case PlatoonDestroyed fallen:
                news.Add($"{Name(fallen.PlatoonId)} FALLS");
                break;
        }
    }

    string Name(AIGuid id) => fighters.TryGetValue(id, out var fighter) ? fighter.Name : "the building";

    void Tell()
    {
        var lines = hits.Select(hit => $"{Name(hit.Key.From)} > {Name(hit.Key.To)} {hit.Value:0}").Concat(news).ToList();
        if (lines.Count > 0)
            output.WriteLine($"{second / 60}:{second % 60:00}  {string.Join(", ", lines)}");
        hits.Clear();
        news.Clear();
    }
}
