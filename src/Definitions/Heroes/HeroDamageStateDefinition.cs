namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>How a hero is after a battle, by the health that it has left.</summary>
public sealed class HeroDamageStateDefinition(Row row)
{
    public const string Healthy = "Healthy";
    public const string DamagedLight = "Damaged_Light";
    public const string DamagedHeavy = "Damaged_Heavy";
    public const string Incapacitated = "Incapacitated";

    public string StateName { get; } = row.Key;
    public string LocalizationKey { get; } = row.Text("Localization_Key");

    /// <summary>The least health of this state.</summary>
    public float MinValue { get; } = row.Float("Min_Value");

    /// <summary>The health from which on the next state begins.</summary>
    public float MaxValue { get; } = row.Float("Max_Value");

    public float RepairTimeMultiplier { get; } = row.Float("Repair_Time_Multiplier");
    public bool AllowBattle { get; } = row.Flag("Allow_Battle");

    /// <summary>Heroes with less are sent only by whoever chooses them himself.</summary>
    public const float FitHealth = 0.5f;

    /// <summary>Whether a hero with this health may be sent anywhere.</summary>
    public static bool CanFight(Tables tables, float percent) => GetByPercent(tables, percent) is not { AllowBattle: false };

    /// <summary>The state of a hero with this health, or a warning and nothing.</summary>
    public static HeroDamageStateDefinition? GetByPercent(Tables tables, float percent)
    {
        var found = tables.HeroDamageStates.Values.FirstOrDefault(state => state.MinValue <= percent && state.MaxValue > percent);
        if (found is not null)
            return found;
        Log.Warning("[GetHeroDamageStateDefinitionByPercent]Could not get Hero Damage State definition, "
            + $"percent={percent.ToString(CultureInfo.InvariantCulture)}");
        return null;
    }
}
