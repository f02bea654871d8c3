namespace Kelvarn.UI;

/// <summary>
/// What comes and goes below the bar at the top, one under the other, in units from the upper edge: the running news, on the map the
/// name of the land, then notes.
/// </summary>
static class TopRows
{
    public const float News = 134, NewsHeight = 42;

    public const float Land = News + NewsHeight + Gap, LandHeight = 112;

    /// <summary>Notes stand where the land's name would be, and make room for it while it is seen.</summary>
    public const float Notes = Land, NotesBelowLand = Land + LandHeight + Gap;

    const float Gap = 4;
}
