namespace Kelvarn.Map;

/// <summary>What a tile is to a player.</summary>
public enum TileDiplomacy
{
    Friendly = 0,
    Enemy = 1,
    PVE = 2,
    Resource = 3,
    Neutral = 4,
    Self = 5,
}
