namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Quorvel.App;

/// <summary>When the player last saw each announcement, in milliseconds since 1970.</summary>
public sealed class PlayerAnnouncements
{
    const float Hour = 3_600_000;

    IReadOnlyDictionary<string, long> playerAnnouncements = new Dictionary<string, long>();

    public void UpdateAnnouncements() => playerAnnouncements = Manager.LocalPlayer.Read<SeenAnnouncements>().Times;

    /// <summary>-1 for one that he hasn't seen.</summary>
    public long GetTimestampOfAnnouncement(string key) => playerAnnouncements.GetValueOrDefault(key, -1);

    /// <summary>Whether it is its time, and he hasn't seen it or may see it again.</summary>
    public bool CanShowAnnouncement(AnnouncementDefinition tuning)
    {
        var (now, seen) = (Manager.ServerNowUtc, GetTimestampOfAnnouncement(tuning.AnnouncementKey));
        return tuning.TimeStart < now && now < tuning.TimeEnd
            && (seen == -1 || (tuning.ReappearHours > 0 && seen + (long)(tuning.ReappearHours * Hour) < now));
    }
}
