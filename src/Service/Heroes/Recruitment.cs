/*
 * Handles the orders that bring a player a new hero, raise a hero's tier and raise his experience.
 * The methods check the order against the tables and the player, then pay by Inventory.TryTake,
 * and change the hero after that has succeeded. As the payment is also the last check, a refusal
 * must not be added behind it. Unlock and Promote share TakeBlueprints, while Train pays with
 * boosts and a currency at once.
 */
namespace Kelvarn.Service.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Calls heroes, promotes them and makes them more experienced.</summary>
sealed class Recruitment : IScripts
{
    public Answer<string> Unlock(Turn turn, UnlockHero order)
    {
        // A key that isn't collectible and a hero for defense only get the same answer.
        if (turn.Tables.Heroes.Collectible.GetValueOrDefault(order.HeroKey) is not { DefenseOnly: false } hero)
            return new Refused("unknown_hero");
        if (turn.Player.FindHeroOfKind(hero.Key) is not null)
            return new Refused("hero_owned");
        if (!TakeBlueprints(turn, hero, tier: 0))
            return new Refused("not_enough_dog_tags");
        turn.Enlist(hero);
        return "ok";
    }

    public Answer<string> Promote(Turn turn, PromoteHero order)
    {
        var (player, tables, _) = turn;
        if (player.FindHero(order.HeroId) is not { } owned || tables.Heroes.Find(owned.Type) is not { } hero)
            return new Refused("unknown_hero");
        if (HeroPromotion.GetNextTier(tables, hero, owned.Tier) is not { } next)
            return new Refused("highest_tier");
        // Somebody who asks twice has seen only the first price.
        if (order.Blueprints != next.BlueprintQuantity)
            return new Refused("other_price");
        // The price goes by the tier the hero has now, not by the one he is about to reach.
        if (!TakeBlueprints(turn, hero, owned.Tier))
            return new Refused("not_enough_dog_tags");
        player.Keep(owned with { Tier = next.TierLevel });
        return "ok";
    }

    public Answer<string> Train(Turn turn, TrainHero order)
    {
        var (player, tables, _) = turn;
        if (player.FindHero(order.HeroId) is not { } owned)
            return new Refused("unknown_hero");
        // Counts the experience that the boosts bring together. The loop takes nothing yet, so a
        // bad entry at the end still leaves the inventory whole.
        var extra = 0L;
        foreach (var (key, count) in order.Boosts)
        {
            if (count < 1 || tables.InventoryItems.Find(key) is not { } item || !item.IsXpBoost())
                return new Refused("unfit_item");
            if (player.Inventory.Count(key) < count)
                return new Refused("not_enough_items");
            // The cast comes before the multiplication, which is thus done in 64 bits: 50,000
            // times 100,000 is 5,000,000,000, more than an int holds.
            extra += (long)item.Value * count;
        }
        // An order without boosts skips the loop and ends here, as do boosts that are worth
        // nothing.
        if (extra <= 0)
            return new Refused("unfit_item");
        var (level, highest) = (
            HeroTraining.GetLevel(tables, owned.XP), HeroTraining.GetMaxLevel(tables, player.Get<Progress>().Level));
        if (level >= highest)
            return new Refused("highest_level");
        var experience = HeroTraining.GetExperienceAfter(tables, owned.XP, extra, highest);
        // The cost depends on the level before and on the level that the new experience reaches,
        // so the experience has to be worked out first.
        var cost = HeroTraining.GetCost(
            tables, turn.GetBonuses(), level, owned.XP, extra, HeroTraining.GetLevel(tables, experience));
        var currency = tables.GameConfig.Get(GameConfigKey.hero_level_up_resource_type, absent: "silver");
        var boosts = order.Boosts.Select(boost => new InventoryItem(boost.Key, boost.Value, 0));
        // Boosts and currency go into one call, so a single answer decides about both.
        if (!player.Inventory.TryTake(boosts.Append(new InventoryItem(currency, cost, 0))))
            return new Refused("not_enough_resources");
        player.Keep(owned with { XP = experience });
        return "ok";
    }

    static bool TakeBlueprints(Turn turn, HeroDefinition hero, int tier) => turn.Player.Inventory.TryTake(
        new InventoryItem(hero.BlueprintId, HeroPromotion.GetBlueprintsNeeded(turn.Tables, hero, tier), 0));
}
