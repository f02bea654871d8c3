namespace Kelvarn.Buildings;

/// <summary>Finds out where structures may stand on a field of whole tiles, with a gap around each.</summary>
public sealed class BuildingPlacementValidator(
    int maxBoundX, int maxBoundZ, int minBoundX, int minBoundZ, int buildingBuffer, BuildingPlacementValidator.Alignment align = default)
{
    const float Diagonal = 0.70710677f;

    readonly Dictionary<string, Structure> structures = [];

    public enum Error
    {
        None = 0,
        NotFound = 1,
        AlreadyExists = 2,
        PositionBlocked = 3,
        OutOfBounds = 4,
        ZeroDimension = 5,
    }

    /// <summary>How the tiles lie on the field.</summary>
    public enum Alignment
    {
        Normal = 0,

        /// <summary>Turned around the middle of the field by an eighth of a circle.</summary>
        Rotated45 = 1,
    }

    /// <summary>A tile, or the first tile of a structure.</summary>
    public readonly record struct Anchor(int X, int Z);

    public readonly record struct Size(int Width, int Length);

    public readonly record struct Structure(Size Size, Anchor Anchor);

    /// <summary>How far the field on which troops can be dropped reaches beyond the one that is built on.</summary>
    public readonly record struct DeployArea(int BeyondMinX, int BeyondMinZ, int BeyondMaxX, int BeyondMaxZ);

    /// <summary>The first tile of the field, and the one after its last.</summary>
    public (Anchor Min, Anchor Max) Bounds { get; private set; } = (new(minBoundX, minBoundZ), new(maxBoundX, maxBoundZ));

    public void UpdateBounds(int maxX, int maxZ, int minX, int minZ) => Bounds = (new(minX, minZ), new(maxX, maxZ));

    public Error Add(string id, Structure structure)
    {
        if (structures.ContainsKey(id))
            return Error.AlreadyExists;
        if (structure.Size.Width == 0 || structure.Size.Length == 0)
            return Error.ZeroDimension;
        var result = Check(id, structure);
        if (result == Error.None)
            structures.Add(id, structure);
        return result;
    }

    public Error Remove(string id) => structures.Remove(id) ? Error.None : Error.NotFound;

    public void Clear() => structures.Clear();

    public Error TestPoint(Anchor anchor) => TestStructure(new(default, anchor));

    /// <summary>Whether something could stand there.</summary>
    public Error TestStructure(Structure structure) => Check("", structure);

    /// <summary>Whether a structure could be moved there.</summary>
    public Error TestUpdate(string id, Anchor anchor) =>
        structures.TryGetValue(id, out var structure) ? Check(id, structure with { Anchor = anchor }) : Error.NotFound;

    /// <summary>Moves a structure, if it may stand there.</summary>
    public Error Update(string id, Anchor anchor)
    {
        var result = TestUpdate(id, anchor);
        if (result == Error.None)
            structures[id] = structures[id] with { Anchor = anchor };
        return result;
    }

    /// <summary>The free place nearest to the middle, looked for in a spiral.</summary>
    /// <returns>The very first tile when all is taken.</returns>
    public Anchor GetValidPosition(Size size)
    {
        var (halfX, halfZ) = (Bounds.Max.X / 2, Bounds.Max.Z / 2);
        var side = Math.Max(Bounds.Max.X, Bounds.Max.Z);
        var (x, z, stepX, stepZ) = (0, 0, 0, -1);
        for (var left = side * side; left > 0; left--)
        {
            var anchor = new Anchor(halfX + x, halfZ + z);
            if (Math.Abs(x) <= halfX && Math.Abs(z) <= halfZ && TestStructure(new(size, anchor)) == Error.None)
                return anchor;
            if (x == z || (x < 0 && x == -z) || (x > 0 && x == 1 - z))
                (stepX, stepZ) = (-stepZ, stepX);
            (x, z) = (x + stepX, z + stepZ);
        }
        return default;
    }

    /// <summary>The corners of the field, turned as its tiles are.</summary>
    public (float X0, float X1, float Z0, float Z1) GetBounds()
    {
        var ((x0, z0), (x1, z1)) = Bounds;
        if (align == Alignment.Normal)
            return (x0, x1, z0, z1);
        var (middleX, middleZ) = (x1 / 2, z1 / 2);
        var (first, last) = (Turn(x0 - middleX, z0 - middleZ), Turn(x1 - middleX, z1 - middleZ));
        return (middleX + first.X, middleX + last.X, middleZ + first.Z, middleZ + last.Z);
    }

    /// <summary>Whether something can be dropped on a tile, so far from all structures.</summary>
    public Error IsDropPointValid(Anchor anchor, int buffer)
    {
        if (!InBounds(new(default, anchor)))
            return Error.OutOfBounds;
        return IsOpen(anchor, buffer) ? Error.None : Error.PositionBlocked;
    }

    /// <summary>The tiles so far from all structures.</summary>
    public IEnumerable<Anchor> GetOpenSpaces(int displayBuffer) => Tiles.Where(tile => IsOpen(tile, displayBuffer));

    /// <summary>All other tiles.</summary>
    public IReadOnlySet<Anchor> GetClosedSpaces(int displayBuffer) =>
        Tiles.Where(tile => !IsOpen(tile, displayBuffer)).ToHashSet();

    /// <summary>Every tile of the field.</summary>
    public IEnumerable<Anchor> Tiles =>
        from x in Enumerable.Range(Bounds.Min.X, Bounds.Max.X - Bounds.Min.X)
        from z in Enumerable.Range(Bounds.Min.Z, Bounds.Max.Z - Bounds.Min.Z)
        select new Anchor(x, z);

    /// <summary>Whether two structures are nearer to each other than so many tiles beyond the gap around each.</summary>
    public bool Intersects(Structure one, Structure other, int displayBuffer) =>
        Overlap(one, other, displayBuffer + buildingBuffer);

    public bool InBounds(Structure structure)
    {
        var ((width, length), (x, z)) = structure;
        if (align == Alignment.Rotated45)
        {
            var (middleX, middleZ) = (Bounds.Max.X * 0.5f, Bounds.Max.Z * 0.5f);
            var away = Turn(x - middleX, z - middleZ);
            var (turnedX, turnedZ) = (middleX + away.X, middleZ + away.Z);
            return turnedX >= Bounds.Min.X && turnedZ >= Bounds.Min.Z
                && turnedX + width <= Bounds.Max.X && turnedZ + length <= Bounds.Max.Z;
        }
        return x >= Bounds.Min.X && z >= Bounds.Min.Z && x + width < Bounds.Max.X && z + length < Bounds.Max.Z;
    }

    /// <summary>By an eighth of a circle around the middle.</summary>
    static (float X, float Z) Turn(float x, float z) => ((x - z) * Diagonal, (x + z) * Diagonal);

    bool IsOpen(Anchor tile, int buffer) =>
        !structures.Values.Any(other => Overlap(new(new(1, 1), tile), other, buffer + buildingBuffer));

    Error Check(string id, Structure structure)
    {
        if (!InBounds(structure))
            return Error.OutOfBounds;
        return structures.Any(other => other.Key != id && Overlap(structure, other.Value, buildingBuffer))
            ? Error.PositionBlocked
            : Error.None;
    }

    static bool Overlap(Structure one, Structure other, int gap) =>
        other.Anchor.X + other.Size.Width > one.Anchor.X - gap && one.Anchor.X + one.Size.Width + gap > other.Anchor.X
        && other.Anchor.Z + other.Size.Length > one.Anchor.Z - gap && one.Anchor.Z + one.Size.Length + gap > other.Anchor.Z;
}
