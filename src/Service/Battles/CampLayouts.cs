namespace Kelvarn.Service.Battles;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Miravoll.Utility;

/// <summary>Which of those who may stand in the places of a camp do.</summary>
static class CampLayouts
{
    public static Dictionary<string, CampSlot> Choose(this BattleVariationDefinition? layout, QVRandom random) =>
        (layout?.DefenseSlots.Values ?? []).ToDictionary(slot => slot.Key, slot => new CampSlot(
            random.Range(0, Math.Max(slot.Types.Count, 1)),
            random.Range(0, Math.Max(slot.Levels.Count, 1)),
            random.Range(0, Math.Max(slot.Counts.Count, 1)),
            random.Range(0, Math.Max(slot.Tiers.Count, 1)),
            random.Range(0, Math.Max(slot.Collections.Count, 1))));

    public static IReadOnlyDictionary<string, BattleArenaSlot> GetDefenders(
        this BattleVariationDefinition layout, IReadOnlyDictionary<string, CampSlot> chosen) =>
        layout.GetDefenseSlots(chosen.ToDictionary(slot => slot.Key, slot => new PVEDefenseSlot(
            slot.Value.Type, slot.Value.Level, slot.Value.Count, slot.Value.Tier, slot.Value.Collection)));
}
