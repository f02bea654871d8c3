namespace Kelvarn.Map;

using System.Numerics;

/// <summary>What a popup about a tile of the map is opened with.</summary>
/// <param name="DeslectAction">Takes the mark off the tile.</param>
public sealed record TileOptionPayload(Vector2 Coord, Action? DeslectAction);
