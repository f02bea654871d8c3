namespace Kelvarn.Map;

using Kelvarn.MapTypes;
using Kelvarn.Player;

public enum LocationType
{
    Home,
    Event,
    Other,
}

/// <summary>A place of the player in one of the areas of the world.</summary>
/// <param name="AreaName">What players call the area.</param>
/// <param name="AreaType">Its map.</param>
public sealed record MapLocation(string AreaId, string AreaName, LocationType Type, string AreaType, Coord Location)
{
    public static MapLocation Decode(string areaId, BaseSite place) => new(
        areaId,
        place.AreaName,
        place.Type.Equals("home", StringComparison.OrdinalIgnoreCase) ? LocationType.Home : LocationType.Other,
        place.Map,
        new Coord(place.X, place.Y));
}
