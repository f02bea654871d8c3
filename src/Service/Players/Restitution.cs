namespace Kelvarn.Service.Players;

using Kelvarn.Player;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Storage;

/// <summary>Gives back what ran out only because the machine's clock was ahead when the game was started.</summary>
sealed class Restitution(Store store, Roster players, Post post, TimeProvider time) : IHappening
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
            if (player.Get<Protection>() is { Shield: { } shield } && shield.Expiration > since)
                player.Set(new Protection(shield with { Expiration = shield.Expiration + lost }));
            if (player.Get<VIPStatus>() is var vip && vip.Expiration > since)
                player.Set(vip with { Expiration = vip.Expiration + lost });
        }
        post.Postpone(since, lost);
        clock.Settle();
    }
}
