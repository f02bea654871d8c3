namespace Kelvarn.Service.Map;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Quorvel;

/// <summary>
/// Moves bases that stand where nobody can live, because the land has changed under them, to the nearest gap in the same land. They move a few
/// at a time, so nobody who connects meanwhile waits for them.
/// </summary>
sealed class Resettling(Land land, Settlement settlement, Roster players, TimeProvider time) : IHappening
{
    const int AtOnce = 30, Pause = 25;

    long? due;

    // Bases that were fine stay so while the service runs.
    public long Due => due ??= Lost().Any() ? 0 : long.MaxValue;

    public void Happen(long now)
    {
        foreach (var home in Lost().Take(AtOnce).ToList())
        {
            var (area, player) = (land.FindArea(home.Area)!, players.Get(home.Key));
            settlement.Settle(player, area, settlement.FindFreeNear(area, home.Place.X, home.Place.Y));
            // Nobody is to look for his base in vain.
            if (players.IsPlayed(home.Key))
                player.Set(player.Get<Places>() with { IsEvicted = true, Eviction = new Eviction(area.Name, new Tile(home.Place.X, home.Place.Y), now, "tile") });
        }
        due = Lost().Any() ? time.Now + Pause : long.MaxValue;
    }

    IEnumerable<Landmark> Lost() => land.All(AreaEntityType.PLAYER).Where(home =>
        land.FindArea(home.Area) is { } area && !settlement.IsGround(area, home.Place.X, home.Place.Y));
}
