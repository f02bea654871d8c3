namespace Kelvarn.Player;

using System.Globalization;
using Kelvarn.Mail;
using Quorvel;
using Quorvel.App;

/// <summary>The player's mail by kind, and what of it is unread.</summary>
public sealed class PlayerMail
{
    const string DailyLoginMailKey = "daily_login_mail_rewards";

    public int UnreadInfoMailCount { get; private set; }

    public int UnreadReportMailCount { get; private set; }

    public int UnreadRewardMailCount { get; private set; }

    public void UpdatePlayerMails() { }

    /// <summary>Whether the reward of a day still waits to be taken out of its mail.</summary>
    public bool ExistInDailyLoginRewardMails(string streakId, int streakIndex) =>
        FindDailyLoginRewardMail(streakId, streakIndex) is not null;

    /// <summary>The unread mail that brings it.</summary>
    public InfoMailHead? FindDailyLoginRewardMail(string streakId, int streakIndex)
    {
        var read = Manager.LocalPlayer.Read<MailCache>().IsRead;
        return Manager.LocalMailbox?.Info.Mail.FirstOrDefault(mail =>
            mail.Tags is [var id, DailyLoginMailKey, _, var streak, var day, ..]
            && streak == streakId
            && day == streakIndex.ToString(CultureInfo.InvariantCulture)
            && !read.GetValueOrDefault(id));
    }
}
