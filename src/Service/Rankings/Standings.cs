namespace Kelvarn.Service.Rankings;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>Notes how strong and how honoured each player is, so that all of them can be put in order at once.</summary>
sealed class Standings(Store store) : IFollower
{
    public void Follow(Player player)
    {
        var strength = player.Get<Strength>();
        var (power, medals) = (strength.Power.Values.Sum(part => (long)part), strength.Medals);
        store.Run($"""
            INSERT INTO standings (player, power) VALUES ({player.Key}, {power})
            ON CONFLICT (player) DO UPDATE SET power = {power} WHERE power <> {power}
            """);
        store.Run($"""
            INSERT INTO honours (player, medals) VALUES ({player.Key}, {medals})
            ON CONFLICT (player) DO UPDATE SET medals = {medals} WHERE medals <> {medals}
            """);
    }
}
