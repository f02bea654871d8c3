namespace XKCore;

/// <summary>Whether a view may still be held back for what its parts ask for.</summary>
public enum LoadState
{
    NotLoaded,
    Loaded,
}
