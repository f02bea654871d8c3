namespace Kelvarn.Definitions;

/// <summary>How the number looks that rises over a unit when it is hit or healed. The key is the kind of hit.</summary>
public sealed class DamageEffectDefinition(Row row)
{
    public string DamageType { get; } = row.Key;
    public string StartColor { get; } = row.Text("Start_Color");
    public string EndColor { get; } = row.Text("End_Color");

    /// <summary>Stands behind the number.</summary>
    public string Suffix { get; } = row.Text("Suffix");

    public int PlayerSize { get; } = row.Int("Player_Size");
    public int EnemySize { get; } = row.Int("Enemy_Size");
    public float Duration { get; } = row.Float("Duration");
    public float HorizontalVariation { get; } = row.Float("MaxHorizontalVariation");
    public float VerticalVariation { get; } = row.Float("MaxVerticalVariation");
    public float MinVerticalDistance { get; } = row.Float("MinVerticalDistance");
    public float MaxVerticalDistance { get; } = row.Float("MaxVerticalDistance");
    public float VerticalDistanceModifier { get; } = row.Float("VerticalDistanceModifier");

    /// <summary>The look of a hit. That a class is strong against another counts for more than where the hit came from.</summary>
    /// <param name="heal">The unit gained health.</param>
    /// <param name="boosted">The attacker's class is strong against the unit's.</param>
    /// <param name="ability">A hero's ability did it.</param>
    public static DamageEffectDefinition? GetDamageType(Tables tables, bool heal, bool boosted, bool ability, bool critical) =>
        tables.DamageEffects.Get((heal && ability, boosted, ability, critical) switch
        {
            (true, _, _, _) => "Heal",
            (_, true, _, false) => "Boosted",
            (_, true, _, true) => "CriticalBoosted",
            (_, _, true, true) => "CriticalAbility",
            (_, _, true, _) => "Ability",
            (_, _, _, true) => "Critical",
            _ => "Simple",
        });

    public string GetDamageString(float damage) => $"{(int)MathF.Round(damage)}{Suffix}";
}
