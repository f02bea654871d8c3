namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>What the player could do for his heroes, for the badges that lead him to them.</summary>
public static class HeroNotifications
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Whether the player has the dog tags to call the hero, or to promote it.</summary>
    public static bool CanUnlockOrPromote(HeroDefinition hero) => HeroPromotion.IsReady(
        Tables,
        hero,
        Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(hero.Key)?.Tier ?? 0,
        Player.PlayerInventory.GetItemCount(hero.BlueprintId));

    /// <summary>Whether one of his heroes can rise to a higher tier.</summary>
    public static bool CanPromote() => Player.PlayerHeroes.HeroesByDefinitionKey.Keys
        .Any(key => Tables.Heroes.Get(key) is { DefenseOnly: false } hero && CanUnlockOrPromote(hero));

    /// <summary>Parts that heroes are waiting for, and heroes who can be called or promoted.</summary>
    public static int Count() =>
        CountParts() + Tables.Heroes.Collectible.Values.Count(hero => !hero.DefenseOnly && CanUnlockOrPromote(hero));

    /// <summary>Free places of a hero for which the player has the part, or can make it.</summary>
    public static int CountParts(PlayerHeroData hero) => FindPlaces(hero).Count(slot =>
        Player.PlayerHeroParts.GetAvailableHeroPartsCount(slot.Part) > 0 || Player.PlayerHeroParts.CheckCraftRequirements(slot.Part));

    /// <summary>Where several wait for the same part, only as many count as the player has or can make.</summary>
    static int CountParts()
    {
        var parts = Player.PlayerHeroParts;
        return Player.PlayerHeroes.AllHeroes.SelectMany(FindPlaces).GroupBy(slot => slot.Part, (part, places) =>
            (int)Math.Min(parts.GetAvailableHeroPartsCount(part) + parts.CheckCraftCount(part), places.Count())).Sum();
    }

    /// <summary>Free places whose parts the hero's level allows.</summary>
    static IEnumerable<(int Index, string Part)> FindPlaces(PlayerHeroData hero) =>
        PlayerHeroParts.FindOpenSlots(hero).Where(slot => hero.Level >= Tables.HeroParts.Find(slot.Part)?.HeroLevelRequired);
}
