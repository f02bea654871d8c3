namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The player's columns on the map.</summary>
public sealed class PlayerConvoys
{
    public IReadOnlyList<Tickable> Tickables => [];

    public void UpdateConvoys() { }
}
