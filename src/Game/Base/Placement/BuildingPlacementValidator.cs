namespace Kelvarn.Buildings;

/// <summary>Finds out where structures may stand on a field of whole tiles, with a gap around each.</summary>
public sealed class BuildingPlacementValidator(int maxBoundX, int maxBoundZ, int minBoundX, int minBoundZ, int buildingBuffer)
{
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

    /// <summary>A tile, or the first tile of a structure.</summary>
    public readonly record struct Anchor(int X, int Z);

    public readonly record struct Size(int Width, int Length);

    public readonly record struct Structure(Size Size, Anchor Anchor);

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

    /// <summary>Whether something could stand there.</summary>
    public Error TestStructure(Structure structure) => Check("", structure);

    /// <summary>Moves a structure, if it may stand there.</summary>
    public Error Update(string id, Anchor anchor)
    {
        if (!structures.TryGetValue(id, out var structure))
            return Error.NotFound;
        var result = Check(id, structure with { Anchor = anchor });
        if (result == Error.None)
            structures[id] = structure with { Anchor = anchor };
        return result;
    }

    /// <summary>The free place nearest to the middle, looked for in a spiral.</summary>
    /// <returns>Nothing when all is taken.</returns>
    public Anchor? GetValidPosition(Size size)
    {
        var (halfX, halfZ) = (maxBoundX / 2, maxBoundZ / 2);
        var (x, z, stepX, stepZ) = (0, 0, 0, -1);
        for (var left = Math.Max(maxBoundX, maxBoundZ) * Math.Max(maxBoundX, maxBoundZ); left > 0; left--)
        {
            var anchor = new Anchor(halfX + x, halfZ + z);
            if (Math.Abs(x) <= halfX && Math.Abs(z) <= halfZ && TestStructure(new(size, anchor)) == Error.None)
                return anchor;
            if (x == z || (x < 0 && x == -z) || (x > 0 && x == 1 - z))
                (stepX, stepZ) = (-stepZ, stepX);
            (x, z) = (x + stepX, z + stepZ);
        }
        return null;
    }

    /// <summary>The tiles on which something can be dropped, so far from all structures.</summary>
    public IEnumerable<Anchor> GetOpenSpaces(int displayBuffer) =>
        from x in Enumerable.Range(minBoundX, maxBoundX - minBoundX)
        from z in Enumerable.Range(minBoundZ, maxBoundZ - minBoundZ)
        let tile = new Structure(new(1, 1), new(x, z))
        where !structures.Values.Any(other => Overlap(tile, other, displayBuffer + buildingBuffer))
        select tile.Anchor;

    Error Check(string id, Structure structure)
    {
        var ((width, length), (x, z)) = structure;
        if (x < minBoundX || z < minBoundZ || x + width >= maxBoundX || z + length >= maxBoundZ)
            return Error.OutOfBounds;
        return structures.Any(other => other.Key != id && Overlap(structure, other.Value, buildingBuffer))
            ? Error.PositionBlocked
            : Error.None;
    }

    static bool Overlap(Structure one, Structure other, int gap) =>
        other.Anchor.X + other.Size.Width > one.Anchor.X - gap && one.Anchor.X + one.Size.Width + gap > other.Anchor.X
        && other.Anchor.Z + other.Size.Length > one.Anchor.Z - gap && one.Anchor.Z + one.Size.Length + gap > other.Anchor.Z;
}
