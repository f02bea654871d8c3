namespace Kelvarn.Heroes;

using Kelvarn.Definitions;

/// <summary>Boosts that together lift a hero to a level.</summary>
/// <param name="Items">Each kind once.</param>
public sealed record ItemsCombination(int Level, IReadOnlyList<InventoryItem> Items, int TotalExperience)
{
    static readonly ItemsCombination none = new(0, [], 0);

    /// <summary>
    /// For each level that a hero can reach, the boosts that waste least. The first is where he stands, without any.
    /// </summary>
    /// <param name="boosts">What the player has, the most valuable first.</param>
    public static List<ItemsCombination> PlanLevels(
        Tables tables, int level, int experience, int maxPossibleLevel, IReadOnlyList<InventoryItem> boosts)
    {
        List<ItemsCombination> plan = [new(level, [], 0)];
        while (level < maxPossibleLevel)
        {
            var end = tables.ExperienceLevels.GetExperienceLevelRequired(level, ExperienceLevelDefinition.Hero);
            var found = FindCheapest(tables, boosts, end - experience);
            var reached = GetReachedLevel(tables, experience + found.TotalExperience, maxPossibleLevel);
            if (reached <= level)
                break;
            plan.Add(found with { Level = reached });
            level = reached;
        }
        return plan;
    }

    /// <summary>Where a hero stands with so much experience, as far as he may rise.</summary>
    public static int GetReachedLevel(Tables tables, int experience, int maxPossibleLevel) =>
        tables.ExperienceLevels.GetExperienceLevelDefinitionByExperience(
            ExperienceLevelDefinition.Hero, experience, maxPossibleLevel)?.Level ?? maxPossibleLevel;

    /// <summary>The boosts that reach an experience and go least beyond it; nothing when all of them don't reach it.</summary>
    static ItemsCombination FindCheapest(Tables tables, IReadOnlyList<InventoryItem> boosts, int target)
    {
        var worths = boosts.Select(boost => tables.InventoryItems.Find(boost.ItemName)?.Value ?? 0).ToArray();
        var best = none;
        for (var start = 0; start < boosts.Count; start++)
            Search(start, 0, []);
        return best;

        void Search(int kind, int gathered, (int Kind, int Count)[] used)
        {
            var worth = worths[kind];
            // Nothing goes less beyond it than what meets it.
            if (worth <= 0 || (best != none && best.TotalExperience == target))
                return;
            var count = (int)Math.Min(boosts[kind].Count, (target - gathered + worth - 1) / worth);
            var sum = gathered + count * worth;
            if (sum < target)
            {
                Continue(kind, sum, [.. used, (kind, count)]);
                return;
            }
            if (best == none || sum < best.TotalExperience)
            {
                best = new(
                    0,
                    [.. used.Append((kind, count)).Select(part => new InventoryItem(boosts[part.Item1].ItemName, part.Item2, 0))],
                    sum);
            }
            // One less of these may leave room for something smaller.
            if (count > 1)
                Continue(kind, sum - worth, [.. used, (kind, count - 1)]);
        }

        void Continue(int kind, int gathered, (int Kind, int Count)[] used)
        {
            for (var later = kind + 1; later < boosts.Count; later++)
                Search(later, gathered, used);
        }
    }
}
