namespace Kelvarn.Definitions;

/// <summary>Whom a weapon prefers to shoot at: the more a target weighs, the sooner. The key is the targeting type.</summary>
public sealed class TargetingDefinition(Row row)
{
    public string Key { get; } = row.Key;

    /// <summary>For a target in the shooter's own column.</summary>
    public float ColumnWeight { get; } = row.Float("Column_Weight");

    public float TroopWeight { get; } = row.Float("Troop_Weight");
    public float HeroWeight { get; } = row.Float("Hero_Weight");
    public float SupportWeight { get; } = row.Float("Support_Weight");
    public float FortificationWeight { get; } = row.Float("Fortification_Weight");
    public float BuildingWeight { get; } = row.Float("Building_Weight");

    /// <summary>Divided by the target's health, so the wounded weigh more.</summary>
    public float HealthWeight { get; } = row.Float("Health_Weight");

    /// <summary>Times the target's power.</summary>
    public float PowerWeight { get; } = row.Float("Power_Weight");

    /// <summary>Times the charge of a hero's ability.</summary>
    public float ChargeWeight { get; } = row.Float("Charge_Weight");
}
