/*
 * Answers three orders about hero parts: fitting one, trading a complete collection for that of
 * the next level, and turning a recipe's inputs into its outputs. Each method goes through its
 * checks first and returns a refusal with a code, so nothing of the player has changed when a
 * check fails. Heroes aren't altered in place: a copy made by "with" goes to Player.Keep. Hero
 * parts are counted apart from the inventory, so Exchange takes the two kinds of input by
 * different calls.
 */
namespace Kelvarn.Service.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Makes parts, and fits them to heroes.</summary>
sealed class Outfitting(IEnumerable<IGift> gifts) : IScripts
{
    /// <summary>
    /// Two gifts of the same type would make ToDictionary throw when this is constructed.
    /// </summary>
    readonly Dictionary<string, IGift> gifts = gifts.ToDictionary(gift => gift.Type);

    public Answer<string> Fit(Turn turn, FitHeroPart order)
    {
        var (player, tables, _) = turn;
        if (player.FindHero(order.HeroId) is not { Collection: { } worn } hero)
            return new Refused("unknown_hero");
        var slot = HeroCollection.FindSlot(order.SlotKey);
        // The slot has to be known to exist before it serves as an index. Then the part must be
        // the very one that the definition names for this slot at the collection's present level.
        if (slot < 0 || tables.FindCollection(hero, worn.Level)?.Parts[slot] != order.PartKey
            || tables.HeroParts.Find(order.PartKey) is not { } part)
            return new Refused("unfit_part");
        if (worn.Parts[slot])
            return new Refused("slot_taken");
        if (HeroTraining.GetLevel(tables, hero.XP) < part.HeroLevelRequired)
            return new Refused("hero_too_low");
        if (player.CountParts(part.Key) < 1)
            return new Refused("not_enough_parts");
        player.AddParts(part.Key, -1);
        player.Keep(hero with { Collection = worn.Fill(slot) });
        return "ok";
    }

    /// <summary>The parts become one with the hero, and make room for better ones.</summary>
    public Answer<string> Upgrade(Turn turn, UpgradeHeroCollection order)
    {
        if (turn.Player.FindHero(order.HeroId) is not { Collection: { } worn } hero)
            return new Refused("unknown_hero");
        if (!worn.IsComplete)
            return new Refused("parts_missing");
        // The definition is looked up just to learn whether there is a next level: a complete
        // collection of level 5 stays as it is when there is no level 6.
        if (turn.Tables.FindCollection(hero, worn.Level + 1) is null)
            return new Refused("highest_collection");
        turn.Player.Keep(hero with { Collection = HeroCollection.GetDefaultHeroCollection(worn.Level + 1) });
        return "ok";
    }

    /// <summary>Only what takes something and gives something is an exchange: rewards and prices are recipes, too.</summary>
    public Answer<string> Exchange(Turn turn, ExchangeRecipe order)
    {
        var (player, tables, _) = turn;
        // An output whose type has no gift is refused here, before anything is taken. The lookup
        // by type further down relies on that.
        if (tables.Recipes.Find(order.RecipeKey) is not { Input.Count: > 0, Output.Count: > 0, Requisites.Count: 0 } recipe
            || recipe.Output.Any(output => !gifts.ContainsKey(output.Type)))
            return new Refused("unknown_recipe");
        // A lookup gives an empty sequence for a missing key, so a recipe of parts alone, or of
        // items alone, needs no case of its own.
        var inputs = recipe.Input.ToLookup(input => input.Type == RecipeComponent.Key_type_hero_part);
        if (inputs[true].Any(part => player.CountParts(part.Id) < part.Count))
            return new Refused("not_enough_parts");
        // This both checks and takes, so it comes after the count of parts and nothing behind it
        // may refuse.
        if (!player.Inventory.TryTake(inputs[false].Select(item => item.AsInventoryItem())))
            return new Refused("not_enough_items");
        foreach (var part in inputs[true])
            player.AddParts(part.Id, -part.Count);
        foreach (var output in recipe.Output)
            gifts[output.Type].Give(turn, new Reward(output.Id, output.Count, output.Type));
        return "ok";
    }
}
