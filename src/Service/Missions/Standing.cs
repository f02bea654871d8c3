namespace Kelvarn.Service.Missions;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;

static class Standing
{
    /// <summary>What decides which tasks the player can do.</summary>
    public static PlayerStanding GetStanding(this Player player)
    {
        var home = player.Get<HomeBase>();
        return new PlayerStanding(
            [.. home.Buildings.Values.Select(building => new StandingBuilding(building.PlotId, building.Type, building.Level))],
            home.Upgrades.Count > 0,
            player.Get<Progress>().Level,
            player.Alliance is not null);
    }
}
