namespace XKCore;

public enum ScrollbarVisibility
{
    Permanent,

    /// <summary>Only while there is more than can be seen.</summary>
    AutoHide,
}

public enum FillingModes
{
    /// <summary>As many items as its count says.</summary>
    Fixed,

    /// <summary>There is always a next one.</summary>
    Infinite,
}

/// <summary>How the room that an item gets and its own size go together.</summary>
public enum CellSizeModes
{
    /// <summary>All get the same room and stand in its middle.</summary>
    CellSizeFixed,
    StretchPrefabToCell,
    StretchCellToPrefab,
}

/// <summary>Where the first item stands; the others follow away from there.</summary>
public enum StartCornerModes
{
    UpperLeft,
    UpperRight,
    LowerLeft,
    LowerRight,
}

/// <summary>How many items stand in a line.</summary>
public enum ConstraintModes
{
    /// <summary>As many as there is room for.</summary>
    Flexible,
    Fixed,
}

/// <summary>Where the lines stand in the view, and all of them while they don't fill it.</summary>
public enum ContentAlignmentModes
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}

/// <summary>Units between the ends of the content and its items.</summary>
public sealed record ContentPadding(int Left, int Right, int Top, int Bottom)
{
    public int Horizontal => Left + Right;

    public int Vertical => Top + Bottom;
}

/// <summary>Where a list stands, to go back there.</summary>
/// <param name="Index">The first item that it has.</param>
/// <param name="Offset">How far it is scrolled from there.</param>
public sealed record InfiniteScrollState(int Index, float Offset);
