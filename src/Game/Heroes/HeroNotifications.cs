namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>What the player could do for his heroes.</summary>
static class HeroNotifications
{
    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Whether one of his heroes can rise to a higher rank.</summary>
    public static bool CanPromote() => Player.PlayerHeroes.AllHeroes.Any(hero =>
        Definitions.GetHeroDefinition(hero.DefinitionKey) is { } definition && HasBlueprints(definition, hero.Tier + 1));

    /// <summary>Parts that heroes are waiting for, and heroes who can be had or promoted.</summary>
    public static int Count() => CountParts() + Definitions.GetCollectibleHeroesDefinitions().Values.Count(definition =>
    {
        var tier = Player.PlayerHeroes.AllHeroes.FirstOrDefault(hero => hero.DefinitionKey == definition.Key)?.Tier ?? 0;
        return HasBlueprints(definition, tier == 0 ? definition.TierStart : tier + 1);
    });

    static bool HasBlueprints(HeroDefinition hero, int tier) =>
        Definitions.Tables.HeroTiers.Find($"{HeroTierDefinition.HeroTierDefinitionPrefix}{tier}") is { } definition
        && Player.PlayerInventory.GetItemCount(hero.BlueprintId) >= definition.BlueprintQuantity;

    static int CountParts()
    {
        var (count, parts) = (0, Player.PlayerHeroParts);
        foreach (var (type, owned) in parts.GetAllAvailableParts())
        {
            var left = Definitions.GetHeroPartsDefinition(type) is null ? 0 : owned;
            foreach (var needed in Player.PlayerHeroes.AllHeroes.SelectMany(FindEmptyPlaces))
            {
                if (left == 0)
                    break;
                if (needed == type)
                {
                    left--;
                    count++;
                }
                else if (parts.GetAvailableHeroPartsCount(needed) == 0 && CanCraft(needed))
                {
                    count++;
                }
            }
        }
        return count;
    }

    /// <summary>The parts that a hero still lacks.</summary>
    static IEnumerable<string> FindEmptyPlaces(PlayerHeroData hero)
    {
        if (Definitions.GetHeroDefinition(hero.DefinitionKey) is not { DefenseOnly: false } definition)
            return [];
        var collection = Definitions.GetHeroCollectionsDefinition($"{definition.CollectionType}_{hero.Collection.Level}");
        return collection?.Parts.Where((_, place) => !hero.Collection.Parts[place]) ?? [];
    }

    static bool CanCraft(string part) =>
        Definitions.GetHeroPartsDefinition(part)?.CheckCraftRequirements(
            Definitions.Tables, Player.PlayerHeroParts.GetAvailableHeroPartsCount) == true;
}
