namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>What a tier makes of a unit: factors on its strength. The key is the family of tiers and the tier.</summary>
public abstract class TierDefinition(Row row) : UnitStrength(row)
{
    public string Key { get; } = row.Key;
    public string TierType => Key.Split('_')[0];
    public int TierLevel => int.Parse(Key.Split('_')[1], CultureInfo.InvariantCulture);
}

/// <summary>A tier of troops, which also changes what they cost.</summary>
public sealed class TroopTierDefinition(Row row) : TierDefinition(row)
{
    public string Tier => Key;
    public float ContractCostMultiplier { get; } = row.Float("Contract_Cost_Multiplier");
    public float ContractTimeMultiplier { get; } = row.Float("Contract_Time_Multiplier");
    public float OpsContractCostMultiplier { get; } = row.Float("Ops_Cost_Multiplier");
    public float ActivityPointsMultiplier { get; } = row.Float("Activity_Points_Multiplier");
}
