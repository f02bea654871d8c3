namespace Kelvarn.Service.Players;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Remembers what players have read, so that nothing is announced twice.</summary>
sealed class Announcements : IScripts
{
    public Answer<string> Track(Turn turn, TrackAnnouncement announcement)
    {
        // A version may have no news, and its players say all the same that they have read them.
        if (!turn.Tables.Announcements.ContainsKey(announcement.AnnouncementKey))
            return "ok";
        var seen = turn.Player.Get<SeenAnnouncements>().Times;
        turn.Player.Set(new SeenAnnouncements(seen.With(announcement.AnnouncementKey, turn.Now)));
        return "ok";
    }
}
