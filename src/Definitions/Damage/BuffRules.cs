namespace Kelvarn.Definitions;

/// <summary>What a player's buffs make of the numbers of the rules. Single precision is part of it.</summary>
public static class BuffRules
{
    const string Efficiency = "Efficiency";
    const string PercentIncrease = "Percent Increase";

    /// <summary>A value with all buffs that change it.</summary>
    /// <param name="buffs">The player's sums by the kind of buff.</param>
    /// <param name="targetDef">The kind of thing, then which of its values, then which thing.</param>
    /// <param name="isAlly">Whether it is the player's own side that has the value.</param>
    public static float Apply(
        Tables tables,
        IReadOnlyDictionary<string, int> buffs,
        string targetDef,
        string targetField,
        string tuningKey,
        float baseVal,
        bool isAlly)
    {
        var totals = new OrderedDictionary<string, float>();
        foreach (var (key, total) in buffs)
        {
            var matches = tables.Buffs.GetBuffsDefinitionsByType(key).Count(buff =>
                buff.IsAlly == isAlly
                && buff.TargetDef == targetDef
                && buff.TargetField == targetField
                && (buff.TargetId == "all" || buff.TargetId == tuningKey));
            if (matches > 0 && tables.BuffsTypes.Find(key) is { } type)
                totals[type.Type] = totals.GetValueOrDefault(type.Type) + (matches * total);
        }
        var changed = totals
            .Select(total => Calculate(tables.GameConfig, total.Key, baseVal, total.Value))
            .OfType<float>()
            .ToList();
        if (changed.Count == 0)
            return baseVal;
        // Both of these give the whole changed value, not just the change.
        var isTwice = totals.ContainsKey(Efficiency) && totals.ContainsKey(PercentIncrease);
        return changed.Sum() - (isTwice ? baseVal : 0);
    }

    /// <summary>What one type of buff makes of a value; none for an unknown type.</summary>
    public static float? Calculate(GameConfigDefinition config, string buffType, float baseVal, float upgrades)
    {
        var efficiency = config.Get<float>(GameConfigKey.base_efficiency);
        var scale = config.Get<float>(GameConfigKey.stat_efficiency);
        return buffType switch
        {
            Efficiency => efficiency * baseVal / (efficiency + upgrades),
            "Efficiency Reduction" => baseVal - (efficiency * baseVal / (efficiency + upgrades)),
            PercentIncrease => ((upgrades / scale) + 1) * baseVal,
            "Capped Stat" => upgrades / (scale + upgrades) * baseVal,
            _ => null,
        };
    }
}
