namespace Kelvarn;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Applies what helps the player for a time to costs and other numbers of the rules.</summary>
public sealed class StatsManagerSystem : SystemComponent<StatsManagerSystem>
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>Changes the amounts of a cost, and returns the same list.</summary>
    public List<InventoryItem> ApplyBuff(
        string targetDef, string targetField, string tuningKey, List<InventoryItem> costs, float multiplier)
    {
        foreach (var item in costs.Where(item => item.Count > 0))
            item.Count = (long)MathF.Round(ApplyBuff(targetDef, targetField, tuningKey, item.Count, isAlly: true) * multiplier);
        return costs;
    }

    /// <param name="targetDef">The kind of thing, which of its values, and which thing.</param>
    public float ApplyBuff(string targetDef, string targetField, string tuningKey, float baseVal, bool isAlly) =>
        TutorialSystem.Existing?.IsActive == true
            ? ApplyTutorialBuff(targetField, baseVal, isAlly)
            : BuffRules.Apply(
                Tables, PlayerSystem.Instance.PlayerBuffs.Buffs, targetDef, targetField, tuningKey, baseVal, isAlly);

    /// <summary>What a lesson's battle makes of the value.</summary>
    public float ApplyTutorialBuff(string targetField, float baseVal, bool isAlly)
    {
        var battle = Tables.TutorialBattle.Definition;
        var factors = isAlly ? battle?.AttackerBuffs : battle?.DefenderBuffs;
        return baseVal * (factors?.GetValueOrDefault(targetField, 1) ?? 1);
    }

    public float CalculateBuff(string buffType, float baseVal, float playerUpgrades) =>
        BuffRules.Calculate(Tables.GameConfig, buffType, baseVal, playerUpgrades) ?? 0;
}
