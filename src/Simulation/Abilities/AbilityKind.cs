namespace Kelvarn.AI.Abilities;

/// <summary>One kind of hero ability.</summary>
/// <param name="Build">Makes the ability at the moment it is triggered.</param>
/// <param name="ReportsItself">It reports its use when it takes effect or ends; the others count as used at once.</param>
public sealed record AbilityKind(Func<AbilityUse, ISpecialAbility> Build, bool ReportsItself = false)
{
    /// <summary>All kinds by their names in the tables. One that is missing here spends the charge for nothing.</summary>
    public static IReadOnlyDictionary<string, AbilityKind> All { get; } = new Dictionary<string, AbilityKind>();
}
