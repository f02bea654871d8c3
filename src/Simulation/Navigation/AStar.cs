namespace Kelvarn.AI.Nav;

/// <summary>
/// Looks for the cheapest way across the battlefield, a slice at a time, so that a long search never holds up a step of the
/// battle. It estimates generously and therefore heads for the target: the way is a good one, not always the very best.
/// </summary>
public abstract class AStar
{
    readonly SearchSpace space;
    PathFindingOutput output = new();
    float heuristicMultiplier;
    float straightTime;
    float diagonalTime;

    private protected AStar(CostMap costMap, int headings)
    {
        CostMap = costMap;
        CellCount = costMap.Width * costMap.Length;
        space = new SearchSpace(CellCount * headings);
    }

    protected CostMap CostMap { get; }

    /// <summary>A node is a cell's number, plus this many for each step of its heading.</summary>
    protected int CellCount { get; }

    protected Tile Start { get; private set; }

    protected Tile Target { get; private set; }

    /// <summary>Damage per second, by which blockers are shot out of the way.</summary>
    protected float Firepower { get; private set; }

    /// <summary>Starts a search in place of the last one.</summary>
    /// <param name="nodesExplored">Counts every attempt to expand a node, over all searches of a step.</param>
    /// <returns>Whether it is over, with or without a way. Otherwise the budget ran out: go on with
    /// <see cref="ContinueSearch"/>.</returns>
    public bool NewSearch(PathFindingInput input, PathFindingOutput output, ref int nodesExplored, int maxNodes)
    {
        this.output = output;
        output.Clear();
        (Start, Target) = (input.Start, input.Target);
        if (!CostMap.Contains(Start.X, Start.Z) || !CostMap.Contains(Target.X, Target.Z))
            return true;
        if (Start == Target)
        {
            output.PathFound = true;
            return true;
        }

        heuristicMultiplier = input.HeuristicMultiplier;
        (straightTime, diagonalTime) = (1 / input.MaxSpeed, Helper.SQRT_2 / input.MaxSpeed);
        Firepower = input.DamagePerShot / input.SecondsBetweenShots;
        var heading = Prepare(input);
        space.Begin(Start.X + CostMap.Width * Start.Z + CellCount * heading, Estimate(Start));
        return ContinueSearch(ref nodesExplored, maxNodes);
    }

    public bool ContinueSearch(ref int nodesExplored, int maxNodes)
    {
        while (!space.IsExhausted)
        {
            if (nodesExplored++ >= maxNodes)
                return false;

            var node = space.TakeNext();
            var tile = TileOf(node);
            if (IsSuccess(tile))
            {
                output.PathFound = true;
                TracePath(node);
                return true;
            }
            space.Close(node);
            Expand(node, tile);
        }
        return true;
    }

    /// <summary>Takes over what this kind of search reads from a request, and gives the heading at its start.</summary>
    protected abstract int Prepare(PathFindingInput input);

    protected abstract bool IsSuccess(Tile tile);

    /// <summary>Whether the way on from a cell depends on the move that led there.</summary>
    protected abstract bool KeepsHeading(Tile tile);

    /// <summary>What a move to a neighbouring cell costs, in seconds.</summary>
    /// <param name="time">The time to drive or walk there when nothing is in the way.</param>
    protected abstract float Cost(Tile tile, int heading, Tile neighbour, int neighbourHeading, float time);

    void Expand(int node, Tile tile)
    {
        var cost = space.CostTo(node);
        var heading = node / CellCount;
        var keepsHeading = KeepsHeading(tile);
        for (var move = 0; move < TileNeighbor.Count; move++)
        {
            var next = new Tile(tile.X + TileNeighbor.X[move], tile.Z + TileNeighbor.Z[move]);
            if (!CostMap.Contains(next.X, next.Z))
                continue;
            var nextHeading = keepsHeading ? move : 0;
            var neighbour = next.X + CostMap.Width * next.Z + CellCount * nextHeading;
            var time = (move & 1) == 0 ? straightTime : diagonalTime;
            // Most neighbours have been reached on a shorter way. That shows before the map is read.
            if (space.CanImprove(neighbour, cost + time))
                space.Reach(neighbour, node, cost + Cost(tile, heading, next, nextHeading, time), Estimate(next));
        }
    }

    float Estimate(Tile tile) => Helper.Heuristic(tile, Target, heuristicMultiplier);

    Tile TileOf(int node)
    {
        var (z, x) = Math.DivRem(node % CellCount, CostMap.Width);
        return new Tile(x, z);
    }

    void TracePath(int node)
    {
        for (; node != SearchSpace.None; node = space.CameFrom(node))
            output.Path.Add(TileOf(node).ToVector3());
        output.Path.Reverse();
    }
}
