namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using static Tuning;

/// <summary>
/// A hero with one ability, whose usual hit does 10, in a battle where every gun misses: what happens is the ability's doing.
/// </summary>
sealed class AbilityBattle
{
    readonly TestBattle battle = new();
    readonly SpecialAbilityDefinition ability;

    /// <param name="kind">One of <see cref="SpecialAbilityType"/>.</param>
    /// <param name="numbers">The kind's own.</param>
    public AbilityBattle(string kind, params (string Key, object? Value)[] numbers) : this(kind, 1, numbers)
    {
    }

    public AbilityBattle(string kind, int level, params (string Key, object? Value)[] numbers)
    {
        ability = Define(kind, numbers);
        Hero = Spawn(Units.Hero(level: level), BattleRole.Attacker, 25, 10);
    }

    public PlatoonEntity Hero { get; }

    public IReadOnlyList<AIEvent> Events => battle.Events;

    public Kelvarn.AI.API.Battle Battle => battle.Battle;

    /// <summary>Seconds that were run.</summary>
    public float Time { get; private set; }

    /// <summary>What abilities did to whom, and when.</summary>
    public List<(float Time, AIGuid Target, float Damage)> Hits { get; } = [];

    /// <summary>How often the charge was spent.</summary>
    public int Uses => battle.Events.OfType<SpecialAbilityUsed>().Count(used => !used.NeedsActivation);

    /// <summary>A row of the table, for a hero that must aim first.</summary>
    public static SpecialAbilityDefinition Define(string kind, params (string Key, object? Value)[] numbers) =>
        Load(new Tables().SpecialAbilities, "specialAbilities", Map(("test", Row(kind, numbers)))).Get("test")!;

    /// <summary>The same as it stands in the package.</summary>
    public static object Row(string kind, params (string Key, object? Value)[] numbers) =>
        Map(("type", kind), ("required_aiming", true), ("data", Map(numbers)));

    /// <summary>Hits somebody as a shot would, and tells what health it took.</summary>
    public static float Shoot(PlatoonEntity target, float damage = 10)
    {
        var before = target.Health;
        target.Damage(new Damage(
            damage, AIGuid.Default, default, DamageCause.Bullet, DamageCategory.Missile, DamageType.SimpleDamage, false, 1));
        return before - target.Health;
    }

    /// <summary>Somebody before the hero who stays there, unless told otherwise.</summary>
    public PlatoonEntity Enemy(PlatoonData? unit = null, int x = 25, int z = 15) =>
        Spawn(unit ?? Units.Emplacement(1000), BattleRole.Defender, x, z);

    public PlatoonEntity Ally(PlatoonData? unit = null, int x = 20, int z = 10) =>
        Spawn(unit ?? Units.Emplacement(1000), BattleRole.Attacker, x, z);

    /// <summary>The hero uses its ability, fully charged, at the next step.</summary>
    public void Use() => Use(Hero, ability);

    /// <summary>Somebody else uses one.</summary>
    public void Use(PlatoonEntity hero, SpecialAbilityDefinition ability) => battle.Use(hero, ability);

    public void Run(float seconds)
    {
        for (var end = Time + seconds - TestBattle.Step / 2; Time < end;)
        {
            var before = battle.Events.Count;
            battle.Run(TestBattle.Step);
            Time += TestBattle.Step;
            Hits.AddRange(battle.Events.Skip(before).OfType<PlatoonDamagedEvent>()
                .Select(hit => (MathF.Round(Time, 2), hit.PlatoonId, hit.Damage)));
        }
    }

    PlatoonEntity Spawn(PlatoonData unit, BattleRole role, int x, int z)
    {
        var platoon = battle.Spawn(unit, role, x, z);
        platoon.Weapon.UpdateMissProbability(1);
        return platoon;
    }
}
