namespace Kelvarn.AI.Targets;

/// <summary>What a targeting type cares for.</summary>
/// <param name="ColumnWeight">For a target in the searcher's own column.</param>
/// <param name="HealthWeight">Divided by the target's health, so the wounded are preferred.</param>
/// <param name="PowerWeight">Times the target's power.</param>
/// <param name="ChargeWeight">Times the charge of the target's ability.</param>
public sealed record TargetWeight(
    float ColumnWeight,
    float TroopWeight,
    float HeroWeight,
    float SupportWeight,
    float FortificationWeight,
    float BuildingWeight,
    float HealthWeight,
    float PowerWeight,
    float ChargeWeight);
