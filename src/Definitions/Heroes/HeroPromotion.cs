namespace Kelvarn.Definitions;

/// <summary>What dog tags do: they call a hero, and lift it from tier to tier.</summary>
public static class HeroPromotion
{
    /// <summary>The tier that dog tags bring next; nothing at the top.</summary>
    /// <param name="tier">The hero's tier; 0 when the player doesn't have it yet.</param>
    public static HeroTierDefinition? GetNextTier(Tables tables, HeroDefinition hero, int tier) =>
        tables.HeroTiers.Find($"{HeroTierDefinition.HeroTierDefinitionPrefix}{(tier == 0 ? hero.TierStart : tier + 1)}");

    /// <summary>How many dog tags the next tier takes. At the top it stays at what the last one took.</summary>
    public static int GetBlueprintsNeeded(Tables tables, HeroDefinition hero, int tier) =>
        (GetNextTier(tables, hero, tier) ?? tables.HeroTiers.Find($"{HeroTierDefinition.HeroTierDefinitionPrefix}{tier}"))
            ?.BlueprintQuantity ?? 1;

    /// <summary>Whether there is a next tier, and dog tags enough for it.</summary>
    public static bool IsReady(Tables tables, HeroDefinition hero, int tier, long blueprints) =>
        GetNextTier(tables, hero, tier) is { } next && blueprints >= next.BlueprintQuantity;
}
