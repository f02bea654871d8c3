namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Definitions;

/// <summary>An army by the slots of its arena.</summary>
/// <param name="Positions">Where each slot lies on the field.</param>
public sealed record LineUp(
    IReadOnlyDictionary<string, PlatoonData> Heroes,
    IReadOnlyDictionary<string, PlatoonData> Platoons,
    IReadOnlyDictionary<string, Vector3> Positions)
{
    /// <summary>The power of all of them, each cut to a whole number.</summary>
    public int Power => Heroes.Values.Concat(Platoons.Values).Sum(platoon => (int)platoon.Stats.Power);

    /// <summary>Puts an army on one side of an arena. What fits no slot, and what the tables don't know, stays away.</summary>
    /// <param name="army">Who stands where.</param>
    /// <param name="bonuses">Those of the army's owner.</param>
    public static LineUp Place(
        ArmyRules rules,
        IReadOnlyDictionary<string, PlatoonSlot> slots,
        IReadOnlyDictionary<string, BattleArenaSlot> army,
        IReadOnlyDictionary<string, float> bonuses)
    {
        OrderedDictionary<string, PlatoonData> heroes = [];
        OrderedDictionary<string, PlatoonData> platoons = [];
        foreach (var (key, slot) in slots)
        {
            if (!army.TryGetValue(key, out var unit) || unit.Type.Length == 0)
                continue;
            if (slot.Type == PlatoonSlotType.Hero && rules.Tables.Heroes.ContainsKey(unit.Type))
            {
                heroes.Add(key, PlatoonData.FromHeroKey(
                    rules, unit.Type, unit.Level, unit.Tier, unit.CollectionLevel, unit.Parts, unit.Health, slot.Layer, bonuses));
            }
            else if (PlatoonData.FromTroopName(
                rules, unit.Type, unit.Level, unit.Tier, unit.Health, slot.Layer, bonuses) is { } platoon)
            {
                platoons.Add(key, platoon);
            }
        }
        var positions = slots.ToDictionary(slot => slot.Key, slot => new Vector3(slot.Value.PosX, 0, slot.Value.PosY));
        return new LineUp(heroes, platoons, positions);
    }
}
