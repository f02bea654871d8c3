namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Marks the root of a scene that only those who build the game open.</summary>
public sealed class TestSceneHarness : Component;

/// <summary>The tiles that such a scene lays its things out on.</summary>
public sealed class DebugGrid : Component
{
    public bool ShowGrid { get; init; }

    public int MaxWidth { get; init; } = 60;

    public int MaxLength { get; init; } = 60;

    /// <summary>Where the last thing was put.</summary>
    public Vector3? LastPosition { get; set; }
}
