/*
 * Schedules searches under the platoon's id and hands a way that was found to the traverser. A
 * blocked platoon stops where it is; RetryBlockedPath, given the time of each step, then repeats
 * the last search until one finds a way.
 */
namespace Kelvarn.AI.Platoons;

using Kelvarn.AI.Nav;

/// <summary>How a platoon finds its way.</summary>
public sealed partial class PlatoonEntity
{
    const float MaxBlockedTime = 1;

    readonly AStarScheduler pathSearches;
    readonly CostMap costMap;
    readonly PathFindingOutput pathFindingOutput = new();
    readonly Action onPathSearched;
    readonly Action onBlocked;

    PathFindingInput? lastPathInput;
    Action? onSearchComplete;
    bool blocked;
    float blockedTimer;

    // A new order while a search runs replaces the search: the old way would lead to the old target.
    public void SearchPath(PathFindingInput input, Action? onComplete)
    {
        (lastPathInput, onSearchComplete) = (input, onComplete);
        // Overwrites what the caller put into these fields; the caller's callback waits in
        // onSearchComplete until OnPathSearched runs it.
        input.StartPosition = Position;
        input.Width = 2 * Radius;
        input.IgnoredTiles = costMap.FindOwnTiles(PlatoonId.Value);
        input.OnComplete = onPathSearched;
        pathSearches.Schedule(input, pathFindingOutput, SearchPriorityLevel.Normal, PlatoonId.Value);
    }

    public void CancelSearchPath() => pathSearches.UnSchedule(PlatoonId.Value);

    public void OnBlockedPlatoon(PathFindingInput input)
    {
        if (blocked)
            return;
        blocked = true;
        lastPathInput = input;
        pathTraverser.CompletePath();
    }

    public void ForceAttack() => pathTraverser.CompletePath();

    void OnPathSearched()
    {
        if (pathFindingOutput.PathFound)
        {
            pathTraverser.Init(pathFindingOutput.Path, onBlocked);
            blocked = false;
        }
        // Comes last, so that whoever is told already finds the new way in the traverser.
        onSearchComplete?.Invoke();
    }

    void RetryBlockedPath(float delta)
    {
        if (!blocked)
            return;
        // With steps of 0.25 seconds, the fourth one searches.
        blockedTimer += delta;
        if (blockedTimer < MaxBlockedTime)
            return;
        blockedTimer = 0;
        SearchPath(lastPathInput!, null);
    }
}
