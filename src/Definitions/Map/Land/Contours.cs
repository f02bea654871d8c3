namespace Kelvarn.Map;

/// <summary>Where a tile lies in the outline of its ground.</summary>
public enum ContourType
{
    Center = 0,
    Straight = 1,
    InnerCorner = 2,
    OuterCorner = 3,
}

/// <summary>The side to which a tile's ground ends.</summary>
public enum Adjacency
{
    North = 0,
    Northeast = 1,
    East = 2,
    Southeast = 3,
    South = 4,
    Southwest = 5,
    West = 6,
    Northwest = 7,
    Central = 8,
    NorthMirrored = 9,
    EastMirrored = 10,
    SouthMirrored = 11,
    WestMirrored = 12,
    Central90 = 13,
    Central180 = 14,
    Central270 = 15,
}
