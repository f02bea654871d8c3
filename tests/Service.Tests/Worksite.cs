/*
 * Answers an order of the tests by putting a building into the player's home and a running
 * ten-hour upgrade beside it, both under the name that was ordered. Both dictionaries are copied
 * before the home is replaced, so the old home keeps its entries.
 */
namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

[Script("begin_work")]
public sealed partial record BeginWork([Key("building")] string Building) : IScript<string>;

/// <summary>Lets players begin to raise a building at once, which takes ten hours.</summary>
sealed class Worksite : IScripts
{
    public Answer<string> Begin(Turn turn, BeginWork order)
    {
        var home = turn.Player.Get<HomeBase>();
        var duration = (long)TimeSpan.FromHours(10).TotalMilliseconds;
        // The indexers overwrite an entry of the same name, so a second order starts the ten hours
        // again from turn.Now.
        turn.Player.Set(home with
        {
            Buildings = new Dictionary<string, Building>(home.Buildings)
            {
                [order.Building] = new(order.Building, "Yard", 1, ""),
            },
            Upgrades = new Dictionary<string, BuildingUpgrade>(home.Upgrades)
            {
                [order.Building] = new(TimedState.Begin(order.Building, "Upgrading", turn.Now, duration)),
            },
        });
        return "ok";
    }
}
