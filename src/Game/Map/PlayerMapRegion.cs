namespace Kelvarn.Player;

/// <summary>The regions of the map that lie open to the player.</summary>
public sealed class PlayerMapRegion
{
    public void UpdateMapRegions() { }
}
