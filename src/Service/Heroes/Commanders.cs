namespace Kelvarn.Service.Heroes;

using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Who leads a player's troops, and what he wears.</summary>
sealed class Commanders : IScripts
{
    /// <summary>Only heroes of the player lead.</summary>
    public Answer<string> Switch(Turn turn, SwitchCommander order)
    {
        var player = turn.Player;
        if (player.FindHeroOfKind(order.CommanderId) is not { } hero || !turn.Tables.Commanders.ContainsKey(hero.Type))
            return new Refused("unknown_hero");
        player.Set(new Command(player.Get<Command>().Commander with { CommanderId = hero.Type }));
        player.Set(player.Get<HeroCamp>() with { Commander = hero.InstanceId });
        return "ok";
    }

    public Answer<string> Change(Turn turn, ChangeCommanderSet order)
    {
        var commander = turn.Player.Get<Command>().Commander;
        if (!commander.EquipmentSets.ContainsKey(order.SetId))
            return new Refused("unknown_set");
        turn.Player.Set(new Command(commander with { SetId = order.SetId }));
        return "ok";
    }

    /// <summary>It takes the place of what is worn there.</summary>
    public Answer<string> Equip(Turn turn, EquipCommander order)
    {
        var (player, tables, _) = turn;
        var commander = player.Get<Command>().Commander;
        if (!commander.EquipmentSets.TryGetValue(order.SetId, out var set))
            return new Refused("unknown_set");
        if (player.Get<Wardrobe>().All.FirstOrDefault(item => item.Value == order.ItemKey) is not { Key: { } id }
            || tables.Equipment.Find(order.ItemKey) is not { } equipment)
            return new Refused("not_enough_items");
        Dress(player, commander, order.SetId, (set.Items ?? new Dictionary<string, string>()).With(equipment.SlotType, id));
        return "ok";
    }

    public Answer<string> Unequip(Turn turn, UnequipCommander order)
    {
        var commander = turn.Player.Get<Command>().Commander;
        if (commander.EquipmentSets.GetValueOrDefault(order.SetId)?.Items is not { } items
            || items.FirstOrDefault(item => item.Value == order.InstanceId) is not { Key: { } slot })
            return new Refused("not_worn");
        Dress(turn.Player, commander, order.SetId, items.Without(slot));
        return "ok";
    }

    static void Dress(Player player, ActiveCommander commander, string setId, IReadOnlyDictionary<string, string> items) =>
        player.Set(new Command(commander with { EquipmentSets = commander.EquipmentSets.With(setId, new EquipmentSet(items)) }));
}
