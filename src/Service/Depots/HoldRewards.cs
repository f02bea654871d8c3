namespace Kelvarn.Service.Depots;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;

static class HoldRewards
{
    /// <summary>What a squad gets for each attack that it beats off.</summary>
    const string Recipe = "depot_held";

    /// <summary>What it has earned by holding its lane, however it ends there.</summary>
    public static IReadOnlyList<Reward> GetHoldRewards(this Tables tables, DepotSquad squad) => squad.Defended == 0 || squad.IsComputer
        ? []
        : [.. tables.GetContents(Recipe).Select(reward => new Reward(reward.Id, reward.Count * squad.Defended, reward.Type))];
}
