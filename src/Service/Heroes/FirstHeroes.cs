namespace Kelvarn.Service.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>
/// Of the heroes that everybody begins with the first comes at once. The others wait to be called: the player has their dog tags.
/// </summary>
sealed class FirstHeroes : IBeginning
{
    /// <summary>The sets of equipment between which commanders change.</summary>
    static readonly string[] sets = ["1", "2", "3"];

    public void Begin(Turn turn)
    {
        var (player, tables, _) = turn;
        if (player.Get<HeroCamp>().Heroes.Count > 0)
            return;
        if (tables.Heroes.Values.FirstOrDefault(hero => hero.Default) is not { } leader)
            return;
        turn.Enlist(leader);
        foreach (var other in tables.Heroes.Values.Where(hero => hero.Default && hero != leader))
            player.Inventory.Add(other.BlueprintId, HeroPromotion.GetBlueprintsNeeded(tables, other, tier: 0));
        // Until he chooses one of his heroes, he has a face of his own.
        var face = tables.GameConfig.Get(GameConfigKey.default_commander_hero, absent: leader.Key);
        if (player.Get<Command>().Commander.CommanderId.Length == 0)
            player.Set(new Command(new ActiveCommander(face, sets[0], sets.ToDictionary(set => set, _ => new EquipmentSet()))));
    }
}
