namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Items that shorten whatever takes time.</summary>
static class SpeedUps
{
    /// <summary>Takes the items from the player, and what he lacks of them from his gold when he wants to buy.</summary>
    /// <param name="queue">What is shortened, as the items name it: "building", "research" and so on.</param>
    /// <returns>Why not; nothing when the state is shorter now.</returns>
    public static Refused? SpeedUp(
        this Turn turn, ref TimedState state, string queue, IReadOnlyDictionary<string, int> speedUps, bool buy)
    {
        if (state.IsOver(turn.Now))
            return new Refused("already_finished");
        if (turn.TakeSpeedUps(queue, speedUps, buy, out var saved) is { } refused)
            return refused;
        state = state with { FinalTime = Math.Max(turn.Now, state.FinalTime - saved) };
        return null;
    }

    /// <summary>The same for what isn't a single state.</summary>
    /// <param name="saved">How many milliseconds they are worth.</param>
    public static Refused? TakeSpeedUps(
        this Turn turn, string queue, IReadOnlyDictionary<string, int> speedUps, bool buy, out long saved)
    {
        saved = 0;
        foreach (var (key, count) in speedUps)
        {
            if (turn.Tables.InventoryItems.Find(key) is not { } item || !item.IsGenericOrSpecificSpeedUp(queue))
                return new Refused("unfit_item");
            saved += (long)item.Value * count * 1000;
        }
        if (saved <= 0)
            return new Refused("unfit_item");
        return turn.Take(speedUps, buy);
    }
}
