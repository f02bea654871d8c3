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
    public static int CountParts(PlayerHeroData hero) => PlayerHeroParts.FindOpenSlots(hero).Count(slot =>
        Player.PlayerHeroParts.GetAvailableHeroPartsCount(slot.Part) > 0 || Player.PlayerHeroParts.CheckCraftRequirements(slot.Part));

    static int CountParts()
    {
        var (count, parts) = (0, Player.PlayerHeroParts);
        var open = Player.PlayerHeroes.AllHeroes.SelectMany(PlayerHeroParts.FindOpenSlots).Select(slot => slot.Part).ToList();
        foreach (var (type, owned) in parts.GetAllAvailableParts())
        {
            var left = Tables.HeroParts.Get(type) is null ? 0 : owned;
            foreach (var needed in open)
            {
                if (left == 0)
                    break;
                if (needed == type)
                {
                    left--;
                    count++;
                }
                else if (parts.GetAvailableHeroPartsCount(needed) == 0 && parts.CheckCraftRequirements(needed))
                {
                    count++;
                }
            }
        }
        return count;
    }
}
