namespace Kelvarn.Service.Players;

using Kelvarn.Player;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Storage;

/// <summary>
/// Gives back what ran out only because the machine's clock was ahead when the game was started. What began after that lost nothing by
/// it, and is never longer from now on than it was at its beginning.
/// </summary>
sealed class Restitution(Store store, Roster players, Post post, Rules rules, TimeProvider time) : IHappening
{
    public long Due => time is WorldTime { Excess: not null } ? 0 : long.MaxValue;

    public void Happen(long now)
    {
        var clock = (WorldTime)time;
        if (clock.Excess is not var (from, length))
            return;
        var (since, lost) = (from.ToUnixTimeMilliseconds(), (long)length.TotalMilliseconds);
        foreach (var player in store.Read($"SELECT DISTINCT player FROM accounts", row => row.GetInt64(0)).Select(players.Get))
        {
            // Whoever gave up his shield himself doesn't get it back.
            if (player.Get<Protection>() is { Shield: { } shield } && shield.Expiration > since && shield.Expiration != shield.Deactivation)
                player.Set(new Protection(shield with { Expiration = shield.Expiration + OwedFor(shield) }));
            if (player.Get<VIPStatus>() is var vip && vip.Expiration > since)
                player.Set(vip with { Expiration = vip.Expiration + OwedAfter(player.Get<VIPTerm>()) });
        }
        post.Postpone(since, lost, now);
        clock.Settle();

        // When it began follows from its length. One that got time back before seems younger than it is, but not so young that it matters.
        long OwedFor(Shield shield) =>
            Math.Clamp(now - shield.Expiration + (rules.Tables.InventoryItems.Find(shield.ItemKey)?.Value ?? 0) * 1000L, 0, lost);

        // The time before may have ended too early, and new time has followed.
        long OwedAfter(VIPTerm term) => term.Begin + lost <= now ? lost : Math.Max(0, term.Before + lost - term.Begin);
    }
}
