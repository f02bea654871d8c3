namespace Kelvarn.Service.Rankings;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>Notes how strong each player is, so that all of them can be put in order at once.</summary>
sealed class Standings(Store store) : IFollower
{
    public void Follow(Player player)
    {
        var power = player.Get<Strength>().Power.Values.Sum(part => (long)part);
        store.Run($"""
            INSERT INTO standings (player, power) VALUES ({player.Key}, {power})
            ON CONFLICT (player) DO UPDATE SET power = {power} WHERE power <> {power}
            """);
    }
}
