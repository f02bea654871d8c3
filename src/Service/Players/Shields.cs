namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>What keeps players from being attacked, and how they lose it.</summary>
static class Shields
{
    /// <summary>The shield over a base that was just plundered.</summary>
    const string Respite = "shield_8h";

    public static bool IsShielded(this Player player, long now) => player.Get<Protection>().Shield?.Expiration > now;

    /// <summary>Whoever attacks somebody or moves his base gives up his shield, and has to do without one, longer each time.</summary>
    public static void GiveUpShield(this Turn turn)
    {
        var (player, tables, now) = turn;
        if (player.Get<Protection>().Shield is not { } shield || shield.Expiration <= now)
            return;
        var before = now - shield.Deactivation < Milliseconds(GameConfigKey.shield_penalty_reset_time_seconds)
            ? shield.DeactivationCount
            : 0;
        var penalty = Milliseconds(GameConfigKey.shield_penalty_base_time_seconds)
            + before * Milliseconds(GameConfigKey.shield_penalty_increment_time_seconds);
        player.Set(new Protection(shield with
        {
            Expiration = now,
            Deactivation = now,
            DeactivationCount = before + 1,
            PenaltyExpiration = now + penalty,
        }));

        long Milliseconds(GameConfigKey key) => tables.GameConfig.Get(key, absent: 0) * 1000L;
    }

    /// <summary>Nobody is plundered twice in a row, and beginners have some peace, unless they begin a war themselves.</summary>
    public static void Shelter(this Turn turn, string item = Respite)
    {
        var (player, tables, now) = turn;
        if (tables.InventoryItems.Find(item) is not { } peace)
            return;
        var shield = player.Get<Protection>().Shield ?? new Shield("", 0, 0, 0, 0);
        var end = now + peace.Value * 1000L;
        if (shield.Expiration < end)
            player.Set(new Protection(shield with { ItemKey = item, Expiration = end, PenaltyExpiration = 0 }));
    }
}
