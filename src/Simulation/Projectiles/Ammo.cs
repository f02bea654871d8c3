namespace Kelvarn.AI.Projectiles;

/// <summary>
/// What a weapon fires. A platoon, its weapon and its missiles share one: a change of its damage counts for every later hit,
/// those of missiles in flight included. Each platoon therefore needs an ammunition of its own.
/// </summary>
public sealed class Ammo(float damage)
{
    float damageScalar = 1;

    /// <summary>Of area damage and of the fire and smoke that an impact leaves. 0: only the target is hit.</summary>
    public float SplashRadius { get; init; }

    /// <summary>Above 0, the impact leaves a burning patch.</summary>
    public float FireDamagePerSecond { get; init; }

    public float FireLifeTime { get; init; }

    public float SuppressionPercent { get; init; }

    public float SuppressionLifeTime { get; init; }

    /// <summary>The impact leaves a patch of smoke.</summary>
    public bool HideTarget { get; init; }

    public float HideTargetLifeTime { get; init; }

    /// <summary>The look of the missile.</summary>
    public string MissilePrefab { get; init; } = "";

    /// <summary>The sound of the impact.</summary>
    public string HitSfx { get; init; } = "";

    /// <summary>How far the damage of a normal hit may stray: 0.1 is ten percent either way.</summary>
    public float DamageSpread { get; init; }

    /// <summary>Added to every normal hit.</summary>
    public float BonusDamage { get; init; }

    public float Damage => damage * damageScalar;

    /// <summary>From which hero abilities derive their damage.</summary>
    public float AverageDamage => damage * damageScalar + BonusDamage;

    public static Ammo CreateWithSaneDefaults() => new(100) { SplashRadius = 5 };

    /// <summary>Replaces the factor on the damage.</summary>
    public void UpdateDamageModifier(float modifier) => damageScalar = modifier;

    public Ammo Copy() => (Ammo)MemberwiseClone();

    public override string ToString() => FormattableString.Invariant($"[Ammo: SplashRadius={SplashRadius}, Damage={Damage}]");
}
