namespace Kelvarn.AI.Nav;

using System.Numerics;

/// <summary>The points of a path that a mover has not passed yet. It keeps its memory from one path to the next.</summary>
sealed class Route
{
    readonly List<Vector3> points = [];
    int passed;

    public int Count => points.Count - passed;

    public Vector3 this[int index] => points[passed + index];

    public Vector3 Last => points[^1];

    public void Take(List<Vector3> path)
    {
        Clear();
        points.AddRange(path);
    }

    public void PassPoint() => passed++;

    public void Clear()
    {
        points.Clear();
        passed = 0;
    }
}
