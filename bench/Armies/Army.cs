namespace Kelvarn.Bench;

using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>Two heroes and three troops of one level and tier, by the slots of an arena.</summary>
sealed record Army(IReadOnlyList<string> Units, int Level, int Tier)
{
    public static readonly string[] SlotTypes =
    [
        PlatoonSlotType.Hero, PlatoonSlotType.Hero,
        PlatoonSlotType.FrontUnit, PlatoonSlotType.FrontUnit,
        PlatoonSlotType.SupportUnit,
    ];

    /// <summary>Of its heroes, who may be ahead of the troops.</summary>
    public (int Level, int Tier) Leaders { get; init; } = (Level, Tier);

    /// <summary>Any units that players can have, of these classes or of all; nobody comes twice.</summary>
    public static Army Draw(Tables tables, Random random, int level, int tier, Func<FighterDefinition, bool>? fits = null)
    {
        List<string> units = [];
        foreach (var type in SlotTypes)
        {
            var all = type == PlatoonSlotType.Hero
                ? tables.Heroes.Collectible.Where(hero => fits?.Invoke(hero.Value) ?? true).Select(hero => hero.Key)
                : tables.Troops.Values
                    .Where(troop => troop.Trainable && troop.BattleSlotType == type && (fits?.Invoke(troop) ?? true))
                    .Select(troop => troop.TroopName);
            var free = all.Where(unit => !units.Contains(unit)).ToArray();
            units.Add(free.Length == 0 ? "" : free[random.Next(free.Length)]);
        }
        return new Army(units, level, tier);
    }

    /// <summary>The same army with this hero in the first or second place.</summary>
    public Army With(string hero, int place) => this with
    {
        // Nobody stands in it twice.
        Units = [.. Units.Index().Select(unit =>
            unit.Index == place ? hero : unit.Item == hero ? Units[place] : unit.Item)],
    };

    public LineUp Place(ArmyRules rules, IReadOnlyDictionary<string, PlatoonSlot> slots) => LineUp.Place(
        rules,
        slots,
        Units.Index().ToDictionary(unit => $"slot_{unit.Index}", unit =>
        {
            var (level, tier) = SlotTypes[unit.Index] == PlatoonSlotType.Hero ? Leaders : (Level, Tier);
            return new BattleArenaSlot($"slot_{unit.Index}", unit.Item, level) { Health = 1, Tier = tier, CollectionLevel = 1 };
        }),
        new Dictionary<string, float>());
}
