namespace Kelvarn.AI.Platoons;

using static FormattableString;

/// <summary>What one unit of a platoon brings along, where units count by themselves.</summary>
public sealed record PlatoonMemberData(
    float Health,
    float MaxHealth,
    float DamageSoakSeconds,
    float DelayedDropTime,
    string TargetCategory,
    string ArmorType,
    string SpecialAbility,
    float IncapacitatedTime,
    float RestoredHealth)
{
    public override string ToString() => Invariant(
        $"[PlatoonMemberData] Health={Health}, DamageSoakSeconds={DamageSoakSeconds}, DelayedDropTime={DelayedDropTime} ")
        + $"ArmorType={ArmorType} - Category={TargetCategory}";
}
