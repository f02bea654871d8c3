namespace Kelvarn.UI;

/// <summary>How far a screen has come, from being asked for to being gone.</summary>
public enum UILoadState
{
    Started,
    Preloading,
    Preloaded,
    Entering,
    Entered,
    Exiting,
    Exited,
}
