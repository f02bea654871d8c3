namespace Kelvarn.Definitions;

/// <summary>What the gate of a base provides: all troops of its defence, and heroes for the places that its owner leaves free.</summary>
public static class Garrison
{
    /// <summary>In the order in which they take free places.</summary>
    public static IEnumerable<HeroDefinition> GetHeroes(Tables tables) => tables.Heroes.Collectible.Values.Where(hero => hero.DefenseOnly);

    /// <summary>Each place gets another of the troops that belong to gates.</summary>
    public static IEnumerable<(PlatoonSlot Place, TroopDefinition Troop)> GetTroops(Tables tables, BattleArenaDefinition arena)
    {
        var left = tables.Troops.Values.Where(troop => troop.DefenseOnly && !troop.IsHeroAbility).ToList();
        foreach (var place in arena.DefenseSlots.Values)
        {
            if (place.Type == PlatoonSlotType.Hero || left.Find(troop => troop.BattleSlotType == place.Type) is not { } troop)
                continue;
            left.Remove(troop);
            yield return (place, troop);
        }
    }

    /// <summary>The tier of one of its heroes, for an owner with these bonuses.</summary>
    public static int GetTier(Tables tables, HeroDefinition hero, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            hero.TierStart, "Tier", ResearchBonusDefinition.GetBonuses(tables, "Hero", bonuses, hero.Properties));
}
