namespace Kelvarn.Service.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>A hero. Somebody who has it already gets the dog tags that it is worth.</summary>
sealed class HeroGift : IGift
{
    public string Type => "hero";

    public void Give(Turn turn, Reward reward)
    {
        var (player, tables, _) = turn;
        if (tables.Heroes.Collectible.GetValueOrDefault(reward.Id) is not { DefenseOnly: false } hero)
        {
            Log.Error($"[HeroGift] nobody can have a {reward.Id}");
            return;
        }
        var spare = reward.Count;
        if (player.FindHeroOfKind(hero.Key) is null)
        {
            turn.Enlist(hero);
            spare--;
        }
        var worth = HeroPromotion.GetBlueprintsNeeded(tables, hero, tier: 0)
            * tables.GameConfig.Get(GameConfigKey.duplicate_hero_bp_multiplier, absent: 1f);
        player.Inventory.Add(hero.BlueprintId, (long)(Math.Max(spare, 0) * worth));
    }
}

sealed class HeroPartGift : IGift
{
    public string Type => RecipeComponent.Key_type_hero_part;

    public void Give(Turn turn, Reward reward)
    {
        if (turn.Tables.HeroParts.ContainsKey(reward.Id))
            turn.Player.AddParts(reward.Id, reward.Count);
        else
            Log.Error($"[HeroPartGift] there is no part {reward.Id}");
    }
}
