namespace Kelvarn.AI;

/// <summary>What a target counts as when weapons choose between targets.</summary>
public static class TargetableCategory
{
    public const string Hero = "Hero";
    public const string FrontTroop = "FrontTroop";
    public const string SupportTroop = "SupportTroop";
    public const string Building = "Building";
    public const string Fortification = "Fortification";
    public const string Normal = "Normal";

    public static bool IsTroop(string category) => category is FrontTroop or SupportTroop;

    /// <summary>Whether hero abilities may pick a target of this category.</summary>
    public static bool IsTargetableBySpecial(string category) => category is not (Building or Fortification);
}
