namespace Kelvarn.Bookmarks;

/// <summary>The places on the map that the player marked.</summary>
public sealed class PlayerBookmarks
{
    public void UpdatePlayerBookmarks() { }
}
