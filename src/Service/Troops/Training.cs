namespace Kelvarn.Service.Troops;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Faction buildings train the troops of their faction, one after another.</summary>
sealed class Training : IScripts
{
    /// <summary>Lessons are for beginners: up to this level of the command centre they make training short.</summary>
    const int LastLevelOfLessons = 2;

    public Answer<string> Train(Turn turn, TrainTroop order)
    {
        var (player, tables, now) = turn;
        var home = player.Get<HomeBase>();
        if (!home.Buildings.TryGetValue(order.BuildingId, out var building))
            return new Refused("unknown_building");
        if (tables.Troops.Find(order.TroopName) is not { Trainable: true } troop
            || troop.Faction != tables.Lod1.GetTuningBuilding(building.Type)?.Faction)
            return new Refused("unknown_troop");
        if (!turn.IsOpen(building) || player.Get<Studies>().Queue.ContainsKey(building.InstanceId))
            return new Refused("building_busy");
        var bonuses = turn.GetBonuses();
        if (order.Tier < 1 || order.Tier > troop.GetHighestTier(tables, bonuses) || troop.GetTier(tables, order.Tier) is null)
            return new Refused("tier_locked");

        var hired = turn.Muster();
        var queue = hired.Queues.GetValueOrDefault(building.InstanceId, []);
        var room = tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level)?.TroopTrainingQueueCapacity ?? 0;
        if (queue.Count >= room)
            return new Refused("training_full");
        if (!turn.HasRoomForTroops())
            return new Refused("troops_full");
        var cost = troop.GetTrainingCost(tables, building.Level, order.Tier, bonuses);
        if (!player.Inventory.TryTake(cost))
            return new Refused("not_enough_resources");

        var seconds = order.IsInTutorial && home.CommandCenterLevel() <= LastLevelOfLessons
            ? tables.GameConfig.Get<int>(GameConfigKey.tutorial_training_time)
            : troop.GetTrainingSeconds(tables, building.Level, order.Tier, bonuses);
        var (start, duration) = (queue is [.., var last] ? last.End : now, Math.Max(seconds * 1000L, 1));
        var trained = new TroopInTraining(
            new TroopKey(troop.TroopName, building.Level, order.Tier).ToString(),
            start,
            start + duration,
            duration,
            cost.ToDictionary(item => item.ItemName, item => item.Count));
        player.Set(hired with { Queues = hired.Queues.With(building.InstanceId, [.. queue, trained]) });
        return "ok";
    }

    /// <summary>
    /// Part of what a troop cost comes back, all of it unless a store is full: that one takes nothing. The troop at work can't be given up.
    /// </summary>
    public Answer<string> Cancel(Turn turn, CancelTroop order)
    {
        var hired = turn.Muster();
        var queue = hired.Queues.GetValueOrDefault(order.BuildingId, []);
        if (queue.FirstOrDefault(troop => troop.Start == order.Start) is not { } given)
            return new Refused("not_training");
        if (given.Start <= turn.Now)
            return new Refused("training_begun");
        var share = turn.Tables.GameConfig.Get<float>(GameConfigKey.cancel_troop_refund_scalar);
        foreach (var (item, count) in given.Paid ?? new Dictionary<string, long>())
        {
            if (turn.Player.Inventory.Room(item) > 0)
                turn.Player.Inventory.Add(item, (long)MathF.Round(count * share));
        }
        turn.Player.Set(hired with
        {
            Queues = hired.Queues.With(order.BuildingId, MoveUp(queue.Where(troop => troop != given), turn.Now, saved: 0)),
        });
        return "ok";
    }

    /// <summary>What the first needs less of is left for the next.</summary>
    public Answer<string> SpeedUp(Turn turn, SpeedUpTraining order)
    {
        var hired = turn.Muster();
        if (!hired.Queues.TryGetValue(order.BuildingId, out var queue))
            return new Refused("not_training");
        if (turn.TakeSpeedUps(InventoryItemDefinition.Training, order.SpeedUps, order.Buy, out var saved) is { } refused)
            return refused;
        turn.Player.Set(hired with { Queues = hired.Queues.With(order.BuildingId, MoveUp(queue, turn.Now, saved)) });
        turn.Muster();
        return "ok";
    }

    /// <summary>
    /// Has troops follow one another without a pause. Each begins as long before its end as its training takes, so one that was
    /// made faster seems to have begun earlier.
    /// </summary>
    /// <param name="saved">How many milliseconds less they take together.</param>
    static List<TroopInTraining> MoveUp(IEnumerable<TroopInTraining> queue, long now, long saved)
    {
        var (moved, end) = (new List<TroopInTraining>(), now);
        foreach (var troop in queue)
        {
            var left = troop.Start <= now ? troop.End - now : troop.Duration;
            var cut = Math.Min(left, saved);
            (end, saved) = (end + left - cut, saved - cut);
            moved.Add(troop with { Start = end - troop.Duration, End = end });
        }
        return moved;
    }
}
