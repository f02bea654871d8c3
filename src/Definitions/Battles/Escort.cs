namespace Kelvarn.Definitions;

/// <summary>The troops beside the heroes of a squad, when nobody puts them into their places one by one.</summary>
public static class Escort
{
    /// <summary>The best trained that there are.</summary>
    /// <param name="hired">How many of each, by name, level and tier.</param>
    public static Dictionary<string, string> Choose(Tables tables, BattleArenaDefinition field, IReadOnlyDictionary<string, int> hired) => Place(
        tables,
        field,
        hired.Select(troop => (Key: TroopKey.Parse(troop.Key), Count: troop.Value))
            .OrderByDescending(troop => troop.Key.Level).ThenByDescending(troop => troop.Key.Tier).ThenBy(troop => troop.Key.Name, StringComparer.Ordinal)
            .SelectMany(troop => Enumerable.Repeat(troop.Key.ToString(), Math.Min(troop.Count, field.OffenseSlots.Count))));

    /// <summary>Each goes to the first free place for its kind. Whoever finds none stays behind.</summary>
    public static Dictionary<string, string> Place(Tables tables, BattleArenaDefinition field, IEnumerable<string> troops)
    {
        var (left, placed) = (troops.ToList(), new Dictionary<string, string>());
        foreach (var (key, place) in field.OffenseSlots.Where(place => place.Value.Type != PlatoonSlotType.Hero))
        {
            var next = left.FindIndex(troop => tables.Troops.Find(TroopKey.Parse(troop).Name) is { DefenseOnly: false } kind
                && place.Type.Contains(kind.BattleSlotType, StringComparison.Ordinal));
            if (next < 0)
                continue;
            placed.Add(key, left[next]);
            left.RemoveAt(next);
        }
        return placed;
    }
}
