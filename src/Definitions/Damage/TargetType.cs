namespace Kelvarn.AI.Weapons;

/// <summary>What a target is, and what a weapon can hit.</summary>
[Flags]
public enum TargetType
{
    None = 0,
    Ground = 1,
    Air = 2,
    All = 3,
}
