namespace Kelvarn.AI.Nav;

using System.Numerics;

/// <summary>The answer to a path request; its owner reuses it for every search.</summary>
public sealed class PathFindingOutput
{
    /// <summary>Set by <see cref="Copy"/>: this holds somebody's answer.</summary>
    public bool Valid { get; private set; }

    public bool PathFound { get; internal set; }

    /// <summary>The cells from start to target, both included; empty when they are the same.</summary>
    public List<Vector3> Path { get; } = [];

    public void Clear()
    {
        Path.Clear();
        PathFound = false;
    }

    public void Copy(PathFindingOutput other)
    {
        Clear();
        Path.AddRange(other.Path);
        PathFound = other.PathFound;
        Valid = true;
    }
}
