namespace Kelvarn.AI;

/// <summary>How strong the classes of attackers are against those of targets.</summary>
/// <param name="damageMods">Factors by the attacker's tag and then by the target's.</param>
/// <param name="defaultValue">The factor of a pair that has none.</param>
public sealed class DamageRPSModifiers(
    IReadOnlyDictionary<string, IReadOnlyDictionary<string, float>> damageMods, float defaultValue)
{
    public float GetModifier(string attackerTag, string targetTag) =>
        damageMods.TryGetValue(attackerTag, out var targets) && targets.TryGetValue(targetTag, out var modifier)
            ? modifier
            : defaultValue;

    /// <summary>All pairs together: what each adds to 1 or takes from it is summed up.</summary>
    public float GetModifier(IReadOnlyList<string> attackerTags, IReadOnlyList<string> targetTags)
    {
        var sum = 1f;
        foreach (var attackerTag in attackerTags)
        {
            foreach (var targetTag in targetTags)
                sum += GetModifier(attackerTag, targetTag) - 1;
        }
        return sum;
    }
}
