namespace Kelvarn.Tests.Navigation;

using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;

/// <summary>
/// A map drawn as text, its north side first: # is an obstacle, S a start, T a target, and * marks the way between them.
/// </summary>
sealed class Battleground
{
    readonly string[] rows;

    public Battleground(string drawing)
    {
        rows = drawing.ReplaceLineEndings("\n").Split('\n');
        Map = new CostMap(rows[0].Length, rows.Length);
        Map.AddObstacles([.. Cells('#').Select(cell => new Blockers.Structure(
            new Blockers.Anchor(cell.X, cell.Z), new Blockers.Size(1, 1), BlockerType.Heavy, BattleRole.Defender))]);
    }

    public CostMap Map { get; }

    /// <summary>Asks for the way from S to T.</summary>
    public T Request<T>(T input) where T : PathFindingInput
    {
        input.StartPosition = Cells('S').Single().ToVector3();
        input.TargetPosition = Cells('T').Single().ToVector3();
        return input;
    }

    /// <summary>The same map with another way marked on it.</summary>
    public string Draw(PathFindingOutput way)
    {
        var drawn = rows.Select(row => row.Replace('*', '.').ToCharArray()).ToArray();
        foreach (var cell in way.Path.Select(Tile.FromVector3))
        {
            ref var mark = ref drawn[^(cell.Z + 1)][cell.X];
            mark = mark is 'S' or 'T' ? mark : '*';
        }
        return string.Join('\n', drawn.Select(row => new string(row)));
    }

    IEnumerable<Tile> Cells(char mark) =>
        from z in Enumerable.Range(0, rows.Length)
        from x in Enumerable.Range(0, rows[0].Length)
        where rows[^(z + 1)][x] == mark
        select new Tile(x, z);
}
