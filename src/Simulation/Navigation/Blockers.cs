namespace Kelvarn.AI.Nav;

using Kelvarn.AI.Platoons;

public enum BlockerType
{
    Heavy = 0,
    Light = 1,
}

/// <summary>What stands in the way on the battle's grid.</summary>
public static class Blockers
{
    /// <summary>The cell that a blocker is placed by.</summary>
    public readonly record struct Anchor(int X, int Z);

    /// <summary>Cells along X and Z.</summary>
    public readonly record struct Size(int Width, int Length);

    /// <summary>An obstacle or a building. Its anchor is the cell with the lowest X and Z.</summary>
    public readonly record struct Structure(Anchor Anchor, Size Size, BlockerType Type, BattleRole Role);

    /// <summary>A unit that others walk around; a square about its anchor.</summary>
    public sealed record Unit(int PlatoonId, Anchor Position, int Width, BlockerType Type, BattleRole Role)
    {
        public Anchor Position { get; internal set; } = Position;

        /// <summary>The cells it marks now.</summary>
        public HashSet<Anchor> Occupancy { get; } = [];
    }

    /// <summary>The cells that the units of one platoon mark, once for each unit.</summary>
    public sealed record Platoon(BattleRole Role, BlockerType Type)
    {
        public List<Anchor> Occupancy { get; } = [];
    }
}
