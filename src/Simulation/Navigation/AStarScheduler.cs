namespace Kelvarn.AI.Nav;

using System.Runtime.InteropServices;

public enum SearchPriorityLevel
{
    Immediate = 0,
    Normal = 1,
    Low = 2,
}

/// <summary>
/// Runs the path searches of a battle, one after the other, and never expands more nodes in a step than it may: however many
/// units are sent off at once, the battle goes on smoothly and they set out one by one.
/// </summary>
public sealed class AStarScheduler(AStarSimple astarSimple, AStarDirectional astarDirectional, int maxNodesPerUpdate)
{
    record struct Request(int OwnerId, PathFindingInput Input, PathFindingOutput Output)
    {
        public bool InProgress;
    }

    readonly List<Request>[] requests = [[], [], []];

    /// <summary>Nodes expanded in the last update.</summary>
    public int NodesExplored { get; private set; }

    /// <summary>
    /// Asks for a way. An owner has one request at a time: a new one takes the place of the last, which is never answered.
    /// </summary>
    public void Schedule(PathFindingInput input, PathFindingOutput output, SearchPriorityLevel priority, int ownerId)
    {
        UnSchedule(ownerId);
        requests[(int)priority].Add(new Request(ownerId, input, output));
        for (var lower = (int)priority + 1; lower < requests.Length; lower++)
            StopSearch(requests[lower]);
    }

    public void UnSchedule(int ownerId)
    {
        foreach (var level in requests)
        {
            for (var i = 0; i < level.Count; i++)
            {
                if (level[i].OwnerId != ownerId)
                    continue;
                level.RemoveAt(i);
                return;
            }
        }
    }

    public void Update(float deltaTime)
    {
        var nodesExplored = 0;
        foreach (var level in requests)
        {
            while (level.Count > 0)
            {
                var request = level[0];
                var search = SearchFor(request.Input);
                var finished = request.InProgress
                    ? search.ContinueSearch(ref nodesExplored, maxNodesPerUpdate)
                    : search.NewSearch(request.Input, request.Output, ref nodesExplored, maxNodesPerUpdate);
                if (!finished)
                {
                    level[0] = request with { InProgress = true };
                    NodesExplored = maxNodesPerUpdate;
                    return;
                }
                // The owner may ask for its next way at once.
                level.RemoveAt(0);
                request.Input.OnComplete();
            }
        }
        NodesExplored = nodesExplored;
    }

    /// <summary>Answers one question on foot now, whatever it takes. A search in progress starts afresh later.</summary>
    public bool DoImmediate(PathFindingInput input, PathFindingOutput output)
    {
        foreach (var level in requests)
            StopSearch(level);
        var nodesExplored = 0;
        return astarSimple.NewSearch(input, output, ref nodesExplored, int.MaxValue);
    }

    AStar SearchFor(PathFindingInput input) => input is PathFindingInputSteered ? astarDirectional : astarSimple;

    static void StopSearch(List<Request> level)
    {
        foreach (ref var request in CollectionsMarshal.AsSpan(level))
            request.InProgress = false;
    }
}
