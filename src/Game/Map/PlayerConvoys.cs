namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The player's columns on the map.</summary>
public sealed class PlayerConvoys
{
    /// <summary>Those that are back and wait to be taken in.</summary>
    public int ReturnedConvoys => 0;

    public IReadOnlyList<Tickable> Tickables => [];

    public void UpdateConvoys() { }
}
