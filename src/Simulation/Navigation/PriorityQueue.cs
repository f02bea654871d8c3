namespace Kelvarn.AI.Nav;

/// <summary>
/// The nodes a search may expand next, the one of lowest priority first. Which of several equal nodes comes first decides
/// which of several equal ways a unit takes, so every comparison here is part of how battles run.
/// </summary>
/// <param name="nodeCount">Nodes are numbers below this one.</param>
sealed class PriorityQueue(int nodeCount)
{
    readonly int[] positions = new int[nodeCount];
    (float Priority, int Node)[] heap = new (float, int)[256];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Push(int node, float priority)
    {
        if (Count == heap.Length)
            Array.Resize(ref heap, Count * 2);

        var position = Count++;
        while (position > 0)
        {
            var parent = (position - 1) / 2;
            if (!(priority < heap[parent].Priority))
                break;
            Place(position, heap[parent]);
            position = parent;
        }
        Place(position, (priority, node));
    }

    public int Pop()
    {
        var top = heap[0].Node;
        var last = heap[--Count];
        var position = 0;
        for (var child = 1; child < Count; child = 2 * position + 1)
        {
            // The left one wins a tie. Adding the outcome spares a jump that no processor could foresee.
            if (child + 1 < Count)
                child += heap[child + 1].Priority < heap[child].Priority ? 1 : 0;
            if (!(heap[child].Priority < last.Priority))
                break;
            Place(position, heap[child]);
            position = child;
        }
        Place(position, last);
        return top;
    }

    /// <summary>
    /// Moves a node that has become cheaper past its neighbours in the list rather than up the tree. The queue is no longer
    /// strictly ordered afterwards; the ways units take depend on that.
    /// </summary>
    public void Update(int node, float priority)
    {
        var position = positions[node];
        for (; position > 0 && heap[position - 1].Priority > priority; position--)
            Place(position, heap[position - 1]);
        for (; position + 1 < Count && heap[position + 1].Priority < priority; position++)
            Place(position, heap[position + 1]);
        Place(position, (priority, node));
    }

    void Place(int position, (float Priority, int Node) entry)
    {
        heap[position] = entry;
        positions[entry.Node] = position;
    }
}
