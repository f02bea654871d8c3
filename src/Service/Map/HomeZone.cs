namespace Kelvarn.Service.Map;

using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Players;

/// <summary>What players may do depends on the land where they live.</summary>
static class HomeZone
{
    /// <param name="action">One of the names in <see cref="MapZoneGroupDefinition"/>.</param>
    public static bool Allows(this Tables tables, Player player, string action) =>
        player.Get<Places>().Locations.Values.FirstOrDefault() is not { } home
        || tables.Areas.Find(home.Map)?.GetZoneGroup(tables, new Coord(home.X, home.Y))?.CanPerform(action) != false;
}
