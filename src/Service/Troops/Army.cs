namespace Kelvarn.Service.Troops;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>What several scripts do with the player's troops.</summary>
static class Army
{
    /// <summary>The player's troops, after those whose training is over have left their queues and joined the others.</summary>
    public static HiredTroops Muster(this Turn turn)
    {
        var hired = turn.Player.Get<HiredTroops>();
        var ready = hired.Queues.Values.SelectMany(queue => queue).Where(troop => troop.IsOver(turn.Now)).ToList();
        if (ready.Count == 0)
            return hired;
        var troops = hired.Troops.ToDictionary();
        foreach (var troop in ready)
            troops[troop.TroopId] = troops.GetValueOrDefault(troop.TroopId) + 1;
        var queues = new Dictionary<string, IReadOnlyList<TroopInTraining>>();
        foreach (var (building, queue) in hired.Queues)
        {
            if (queue.Where(troop => !troop.IsOver(turn.Now)).ToList() is { Count: > 0 } waiting)
                queues.Add(building, waiting);
        }
        hired = new HiredTroops(troops, queues);
        turn.Player.Set(hired);
        turn.Player.Count(Deeds.TroopsTrained, ready.Count);
        foreach (var troop in ready.Select(troop => TroopKey.Parse(troop.TroopId)))
        {
            if (TroopFamily.StatisticOf(troop.Name, troop.Tier) is { } statistic)
                turn.Player.Count(statistic);
        }
        return hired;
    }

    public static void Recruit(this Turn turn, string troopId, int count)
    {
        var hired = turn.Muster();
        turn.Player.Set(hired with { Troops = hired.Troops.With(troopId, hired.Troops.GetValueOrDefault(troopId) + count) });
    }

    /// <summary>How many troops the player's buildings have room for.</summary>
    public static int GetTroopCapacity(this Turn turn) => turn.Player.Get<HomeBase>().Buildings.Values
        .Sum(building => turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level)?.TroopCapacity ?? 0);

    /// <summary>Whoever is in training has his place already.</summary>
    public static bool HasRoomForTroops(this Turn turn)
    {
        var hired = turn.Player.Get<HiredTroops>();
        return hired.Troops.Values.Sum() + hired.Queues.Values.Sum(queue => queue.Count) < turn.GetTroopCapacity();
    }

    /// <summary>Whether a building stands and nobody is raising it.</summary>
    public static bool IsOpen(this Turn turn, Building building) =>
        building.Level > 0
        && turn.Player.Get<HomeBase>().Upgrades.GetValueOrDefault(building.InstanceId)?.State.IsOver(turn.Now) != false;
}

/// <summary>Troops out of crates.</summary>
sealed class TroopGift : IGift
{
    public string Type => RecipeComponent.Key_type_troop;

    public void Give(Turn turn, Reward reward) => turn.Recruit(reward.Id, (int)reward.Count);
}
