namespace Kelvarn.Definitions;

/// <summary>What a bonus does: to which things, to which of their values, and how.</summary>
public sealed class ResearchBonusDefinition(Row row)
{
    public const string AdditiveType = "additive";
    public const string ReductionType = "reduction";
    public const string PercentMultiplierType = "percent_multiplier";

    /// <summary>The time that may be left for a building or research to be finished at once for nothing.</summary>
    public const string TargetFieldFreeTime = "Free_Time";

    public string BonusType { get; } = row.Key;
    public string FormulaType { get; } = row.Text("Formula_Type");

    /// <summary>The kind of thing that gets the bonus, like "Building".</summary>
    public string Type { get; } = row.Text("Type");

    public string TargetField { get; } = row.Text("Target_Field");

    /// <summary>The property that a thing needs for the bonus; empty when all of them get it.</summary>
    public string IdentifierField { get; } = row.Text("Identifier_Field");

    public string IdentifierValue { get; } = row.Text("Identifier_Value");
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string IconAsset { get; } = row.Art("Icon_Asset", AssetKinds.Research);

    /// <summary>Those of a player's bonuses that a thing gets, by the value they change.</summary>
    /// <param name="bonuses">The player's amounts by the keys of the bonuses.</param>
    /// <param name="properties">What the thing is, for bonuses that only some things get.</param>
    public static Dictionary<string, List<ResearchBonus>> GetBonuses(
        Tables tables,
        string bonusTargetType,
        IReadOnlyDictionary<string, float> bonuses,
        IReadOnlyDictionary<string, string>? properties = null)
    {
        var selected = new Dictionary<string, List<ResearchBonus>>();
        foreach (var (key, amount) in bonuses)
        {
            if (tables.ResearchBonuses.Get(key) is not { } bonus || bonus.Type != bonusTargetType || !bonus.Fits(properties))
                continue;
            if (!selected.TryGetValue(bonus.TargetField, out var sameField))
                selected.Add(bonus.TargetField, sameField = []);
            sameField.Add(new ResearchBonus(bonus, amount));
        }
        return selected;
    }

    /// <summary>A value with its bonuses. Single precision and the order of the steps are part of the rule.</summary>
    public static float ApplyBuff(float baseValue, string targetType, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses)
    {
        if (!bonuses.TryGetValue(targetType, out var applied))
            return baseValue;
        float multipliers = 0, reductions = 0, additions = 0;
        foreach (var bonus in applied)
        {
            switch (bonus.Definition.FormulaType)
            {
                case PercentMultiplierType:
                    multipliers += bonus.BonusValue;
                    break;
                case ReductionType:
                    reductions += bonus.BonusValue;
                    break;
                case AdditiveType:
                    additions += bonus.BonusValue;
                    break;
            }
        }
        return (1 + multipliers) * (baseValue + additions) / (1 + reductions);
    }

    /// <summary>The same for a whole number. It passes through single precision even without a bonus.</summary>
    public static long ApplyBuff(long baseValue, string targetType, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses) =>
        (long)MathF.Round(ApplyBuff((float)baseValue, targetType, bonuses));

    public static int ApplyBuff(int baseValue, string targetType, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses) =>
        (int)MathF.Round(ApplyBuff((float)baseValue, targetType, bonuses));

    /// <summary>Changes the amounts of a cost, and returns the same list.</summary>
    public static List<InventoryItem> ApplyBuff(
        List<InventoryItem> items, string targetType, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses)
    {
        foreach (var item in items.Where(item => item.Count > 0))
            item.Count = ApplyBuff(item.Count, targetType, bonuses);
        return items;
    }

    /// <summary>Adds the second bonuses to the first.</summary>
    public static void CombineBonuses(
        Dictionary<string, List<ResearchBonus>> baseBonuses, IReadOnlyDictionary<string, List<ResearchBonus>> extraBonuses)
    {
        foreach (var (field, extra) in extraBonuses)
        {
            if (baseBonuses.TryGetValue(field, out var bonuses))
                bonuses.AddRange(extra);
            else
                baseBonuses.Add(field, [.. extra]);
        }
    }

    bool Fits(IReadOnlyDictionary<string, string>? properties) =>
        IdentifierField.Length == 0
        || (properties is not null && properties.TryGetValue(IdentifierField, out var value) && value == IdentifierValue);
}

/// <summary>A bonus that a thing gets, and how much of it.</summary>
public sealed record ResearchBonus(ResearchBonusDefinition Definition, float BonusValue)
{
    public string BonusKey => Definition.BonusType;
}
