/*
 * Reports what happens to heroes, troops and convoys by writing it into the attribute map that the
 * whole class shares. A report empties the map with Fill; Add, AddHero and AddRewards then put
 * entries into it and return that same map, so whichever comes last can hand the complete event to
 * Telemetry. Fill has to come first, since the others only add or overwrite and would leave
 * entries of the previous event in place.
 */
namespace Kelvarn.Analytics;

using Attributes = System.Collections.Generic.OrderedDictionary<string, object?>;

// Heroes, troops and battles. A hero's health is told in percent.
public sealed partial class AnalyticsSystem
{
    public void HeroDeployed(
        string heroName,
        int heroLevel,
        int heroTier,
        int partCollectionLevel,
        int partsEquipped,
        int health,
        long dogtagCount,
        string battleType)
    {
        Fill();
        AddHero(heroName, heroLevel, heroTier, partCollectionLevel, partsEquipped, health, dogtagCount);
        Telemetry.HeroDeployed(Add((BattleType, battleType)));
    }

    /// <summary>
    /// The values stay in the shared map, where StringifyAttributes can show them until the next
    /// Fill; no Telemetry call follows.
    /// </summary>
    public void TroopDeployed(string troopName, int troopLevel, int troopTier, string battleType) =>
        Fill((TroopName, troopName), (TroopLevel, troopLevel), (TroopTier, troopTier), (BattleType, battleType));

    public void BattleConvoyReturn(long goldCost, bool goldUsed, long remainingTimeMilliseconds)
    {
        // MathF.Round takes a half to the even neighbour: 2500 ms become 2 seconds, 3500 ms become
        // 4, and 500 ms become 0. Dividing by 1000f keeps the fraction that whole-number division
        // would drop before the rounding.
        var seconds = (int)MathF.Round(remainingTimeMilliseconds / 1000f);
        Fill((GoldCost, goldCost), (GoldUsed, goldUsed), (TimeCost, seconds));
        Telemetry.BattleInstantReturn(goldCost, goldUsed, seconds);
    }

    public void HeroUnlocked(string heroName, int heroLevel, int heroTier, long dogtagCount) => Telemetry.HeroUnlock(
        Fill((HeroName, heroName), (HeroLevel, heroLevel), (HeroTier, heroTier), (HeroDogtagCount, dogtagCount)));

    public void HeroUpgrade(
        string heroName,
        int heroLevel,
        int heroTier,
        int heroPartLevel,
        int heroPartsEquipped,
        int health,
        long dogtagCount,
        string itemKey,
        long amount)
    {
        Fill();
        // The item gets a Reward entry only when GetRewardsKey has a name for it; otherwise the
        // event carries the hero alone.
        AddReward(itemKey, amount);
        Telemetry.HeroUpgrade(AddHero(heroName, heroLevel, heroTier, heroPartLevel, heroPartsEquipped, health, dogtagCount));
    }

    public void HeroLeveledUp(
        string heroName,
        int heroLevel,
        int heroTier,
        int heroPartLevel,
        int heroPartsEquipped,
        long silverCost,
        int health,
        long dogtagCount,
        IReadOnlyDictionary<string, long> items)
    {
        Fill();
        // Items that share a name in events are summed into one entry, and those without a name
        // are left out.
        AddRewards(items);
        AddHero(heroName, heroLevel, heroTier, heroPartLevel, heroPartsEquipped, health, dogtagCount);
        Telemetry.HeroLevelUp(Add((SilverCost, silverCost)));
    }

    /// <param name="time">In seconds.</param>
    public void HeroRepaired(
        string heroName,
        int heroLevel,
        int heroTier,
        int heroPartLevel,
        int heroPartsEquipped,
        long steelCost,
        long oilCost,
        long time) =>
        Telemetry.HeroRepair(Fill(
            (HeroName, heroName),
            (HeroLevel, heroLevel),
            (HeroTier, heroTier),
            (HeroPartLevel, heroPartLevel),
            (HeroPartsEquipped, heroPartsEquipped),
            (SteelCost, steelCost),
            (OilCost, oilCost),
            (TimeCost, time)));

    public void HeroPartsTierUnlocked(
        string heroName,
        int heroLevel,
        int heroTier,
        int heroPartLevel,
        int heroPartsEquipped,
        int health,
        long dogtagCount,
        IReadOnlyDictionary<string, long> items)
    {
        Fill();
        AddHero(heroName, heroLevel, heroTier, heroPartLevel, heroPartsEquipped, health, dogtagCount);
        Telemetry.HeroPartsLevelUnlock(AddRewards(items));
    }

    /// <param name="heroPartsEquipped">Without the new one.</param>
    public void HeroPartEquipped(
        string heroName,
        int heroLevel,
        int heroTier,
        int heroPartLevel,
        int heroPartsEquipped,
        string partId,
        int health,
        long dogtagCount)
    {
        Fill();
        // A caller passing 2 gets 3 in the event, which is the state after equipping.
        AddHero(heroName, heroLevel, heroTier, heroPartLevel, heroPartsEquipped + 1, health, dogtagCount);
        Telemetry.HeroPartEquip(Add((PartName, partId)));
    }

    public void HeroPartCrafted(
        string heroName,
        int heroLevel,
        int heroTier,
        int heroPartLevel,
        int heroPartsEquipped,
        IReadOnlyDictionary<string, long> rewards,
        int health,
        long dogtagCount)
    {
        Fill();
        AddHero(heroName, heroLevel, heroTier, heroPartLevel, heroPartsEquipped, health, dogtagCount);
        // The rewards become one text under a single key, such as "a:2; b:1; ", and don't pass
        // through GetRewardsKey, so items without an event name are told here too.
        Telemetry.HeroPartCrafted(Add((Reward, RewardsToString(rewards))));
    }

    /// <summary>
    /// Several events share these entries, so a key changed here changes in each of them. The map
    /// isn't cleared, and a key already present takes the new value.
    /// </summary>
    Attributes AddHero(string name, int level, int tier, int partLevel, int partsEquipped, int health, long dogtagCount) => Add(
        (HeroName, name),
        (HeroLevel, level),
        (HeroTier, tier),
        (HeroPartLevel, partLevel),
        (HeroPartsEquipped, partsEquipped),
        (HeroHealth, health),
        (HeroDogtagCount, dogtagCount));
}
