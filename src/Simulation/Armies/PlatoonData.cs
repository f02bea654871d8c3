namespace Kelvarn.Battle;

using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;

/// <summary>One hero or one troop platoon, ready for battle.</summary>
public sealed class PlatoonData
{
    /// <summary>The owned hero's id, or a new one.</summary>
    public required string PlatoonId { get; init; }

    /// <summary>The troop or hero key.</summary>
    public required string Name { get; init; }

    public int Level { get; init; }

    public int Tier { get; init; }

    /// <summary>The columns of the field it stands in, one bit each.</summary>
    public int Layer { get; init; }

    public int Count { get; init; } = 1;

    /// <summary>Hit points at the start of the battle.</summary>
    public float InitialHealth { get; init; }

    /// <summary>Hit points at the end, for attacking heroes.</summary>
    public float FinalHealth { get; private set; }

    public required NavData NavData { get; init; }

    /// <summary>Its own: damage buffs change it.</summary>
    public required Ammo Ammo { get; init; }

    public required WeaponData WeaponData { get; init; }

    public required PlatoonMetaData PlatoonMetaData { get; init; }

    public required IBattleStats Stats { get; init; }

    public string NameInternal => $"{Name}_{Level}_{Tier}";

    public void UpdateFinalHealth(float health) => FinalHealth = health;
}
