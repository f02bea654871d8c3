namespace Kelvarn.AI.Nav;

/// <summary>
/// What a search knows about the nodes it has reached. Nodes are numbers, so that the tables are flat; each node is marked
/// with the number of the search that reached it, so that the next search starts at once instead of clearing them.
/// </summary>
sealed class SearchSpace(int nodeCount)
{
    /// <summary>Before the start there is no node.</summary>
    public const int None = -1;

    struct Node
    {
        public int Mark;
        public int CameFrom;
        public float Cost;
    }

    readonly Node[] nodes = new Node[nodeCount];
    readonly PriorityQueue open = new(nodeCount);
    int openMark;
    int closedMark;

    /// <summary>Every node that could be reached has been closed.</summary>
    public bool IsExhausted => open.Count == 0;

    /// <summary>Forgets the last search and starts from a node.</summary>
    public void Begin(int start, float priority)
    {
        openMark = closedMark + 1;
        closedMark = openMark + 1;
        open.Clear();
        nodes[start] = new Node { Mark = openMark, CameFrom = None };
        open.Push(start, priority);
    }

    /// <summary>Takes the most promising node. It stays open until it is closed.</summary>
    public int TakeNext() => open.Pop();

    public void Close(int node) => nodes[node].Mark = closedMark;

    /// <summary>Whether a way of this cost would be the first or a cheaper one to a node that is not closed.</summary>
    public bool CanImprove(int node, float cost)
    {
        ref var known = ref nodes[node];
        return known.Mark != closedMark && (known.Mark != openMark || cost < known.Cost);
    }

    public float CostTo(int node) => nodes[node].Cost;

    public int CameFrom(int node) => nodes[node].CameFrom;

    /// <summary>Notes a way to a node, if it improves anything.</summary>
    /// <param name="estimate">What is left from there to the target.</param>
    public void Reach(int node, int cameFrom, float cost, float estimate)
    {
        if (!CanImprove(node, cost))
            return;
        ref var known = ref nodes[node];
        var isNew = known.Mark != openMark;
        known = new Node { Mark = openMark, CameFrom = cameFrom, Cost = cost };
        if (isNew)
            open.Push(node, cost + estimate);
        else
            open.Update(node, cost + estimate);
    }
}
