namespace Kelvarn.Systems;

/// <summary>Whether the player has enough for something; if not, of what he lacks some.</summary>
/// <param name="Amount">How much is needed.</param>
public readonly record struct ResourceRequirement(
    bool HasEnough, string? RequirementName = null, long Amount = 0, float PlayerAmountPercentage = 0, string? IconName = null);
