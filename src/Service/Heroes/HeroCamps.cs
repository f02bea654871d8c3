namespace Kelvarn.Service.Heroes;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>What several scripts do with a player's heroes and their parts.</summary>
static class HeroCamps
{
    public static OwnedHero? FindHero(this Player player, string id) => player.Get<HeroCamp>().Heroes.GetValueOrDefault(id);

    public static OwnedHero? FindHeroOfKind(this Player player, string key) =>
        player.Get<HeroCamp>().Heroes.Values.FirstOrDefault(hero => hero.Type == key);

    /// <summary>He is neither in a battle, nor on his way, nor in a garage.</summary>
    public static bool IsFree(this Turn turn, OwnedHero hero) => HeroStates.ParseHeroState(hero.State) == HeroState.Idle
        && !turn.Player.Get<OpenBattles>().Battles.Values.Any(battle => battle.Heroes.Values.Contains(hero.InstanceId));

    public static void Keep(this Player player, OwnedHero hero)
    {
        var camp = player.Get<HeroCamp>();
        player.Set(camp with { Heroes = camp.Heroes.With(hero.InstanceId, hero) });
    }

    /// <summary>The hero joins the player, whole and without parts.</summary>
    public static void Enlist(this Turn turn, HeroDefinition hero)
    {
        var ids = turn.Player.Get<HeroCamp>().Heroes.Keys.Select(id => LevelKey.Number(id));
        var id = (ids.DefaultIfEmpty().Max() + 1).ToString(CultureInfo.InvariantCulture);
        turn.Player.Keep(new OwnedHero(
            id, hero.Key, 1, 0, hero.TierStart, hero.XPStart, HeroCollection.GetDefaultHeroCollection(1)));
        turn.Player.Reach(Deeds.Heroes, turn.Player.Get<HeroCamp>().Heroes.Count);
    }

    /// <summary>What the hero wears; nothing when the tables lack it.</summary>
    public static HeroCollectionsDefinition? FindCollection(this Tables tables, OwnedHero hero, int level) =>
        tables.Heroes.Find(hero.Type) is { } definition
            ? tables.HeroCollections.Find($"{definition.CollectionType}_{level}")
            : null;

    public static int CountParts(this Player player, string part) =>
        player.Get<PartStock>().Parts.GetValueOrDefault(part)?.Count ?? 0;

    /// <param name="count">Below 0 to take some away.</param>
    public static void AddParts(this Player player, string part, long count)
    {
        var stock = player.Get<PartStock>().Parts;
        player.Set(new PartStock(stock.With(part, new OwnedPart((int)(player.CountParts(part) + count)))));
    }
}
