namespace Kelvarn.Heroes;

using System.Globalization;

/// <summary>What a hero can do, in six numbers as players compare them.</summary>
public sealed record HeroFigures(
    double Health, double Damage, double DamagePerSecond, double AttackSpeed, double CriticalChance, double CriticalValue)
{
    /// <param name="stats">Of a healthy hero, if it is to be compared.</param>
    public static HeroFigures Of(HeroStats stats) => new(
        Math.Round((double)stats.MaxHeroHitPoints),
        Math.Round((double)(stats.BonusDamage + stats.BaseDamage + stats.BaseDamage * stats.DamageSpread)),
        Math.Round((double)(stats.Damage * stats.HeroFireRate)),
        Math.Round((double)stats.HeroFireRate, 2),
        Math.Round((double)(stats.CriticalChance * 100), 2),
        stats.Damage > 0 ? Math.Round(Math.Max(0, stats.CriticalDamage / stats.Damage - 1) * 100.0, 2) : 0);

    /// <summary>The six with their icons, names and what stands behind the number.</summary>
    public IReadOnlyList<HeroFigure> All =>
    [
        new("health", "STAT_HEALTH", Health),
        new("damage", "STAT_DAMAGE", Damage),
        new("explosion", "STAT_DPS", DamagePerSecond),
        new("speed", "STAT_ATTACK_SPEED", AttackSpeed) { Decimals = 2 },
        new("target", "STAT_CRIT_CHANCE", CriticalChance) { Decimals = 2, Unit = "%" },
        new("attack", "STAT_CRIT_DAMAGE", CriticalValue) { Decimals = 2, Unit = "%" },
    ];
}

/// <param name="NameKey">The key of its name.</param>
public sealed record HeroFigure(string Icon, string NameKey, double Value)
{
    public int Decimals { get; init; }

    public string Unit { get; init; } = "";

    /// <summary>The number itself, or one on the way to it.</summary>
    public string Write(double value) => Math.Round(value, Decimals).ToString("#,0.##", CultureInfo.CurrentCulture) + Unit;

    public override string ToString() => Write(Value);
}
