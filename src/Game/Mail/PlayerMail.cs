namespace Kelvarn.Player;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>A mail of the player, before it is opened.</summary>
/// <param name="MailKey">By which the mailbox knows it.</param>
/// <param name="TuningKey">The key of its definition.</param>
/// <param name="ExpirationTimestamp">In milliseconds since 1970; -1 for one that stays.</param>
/// <param name="Tags">What its head says besides: of a report the enemy, his commander and his alliance.</param>
public sealed record Mail(
    long MailKey, string MailId, string Type, string TuningKey, long Recieved, long ExpirationTimestamp, bool Read,
    IReadOnlyList<string> Tags)
{
    public string EnemyName => TagAt(3);

    public string EnemyCommander => TagAt(4);

    public string EnemyGuild => TagAt(5);

    /// <summary>Whether somebody was at the own base. Squads that hold a factory are attacked, too.</summary>
    public bool TellsOfBase => MailDefinition.TellsOfDefence(TuningKey) && TagAt(6).Length == 0;

    public string TagAt(int place) => Tags.ElementAtOrDefault(place) ?? "";
}

/// <summary>A section of the inbox as its list shows it: unread mail and read mail, each with the newest first.</summary>
public sealed class MailSection
{
    readonly Dictionary<string, Mail> mails = [];
    readonly List<Mail> unread = [], read = [];

    /// <summary>By their ids.</summary>
    public IReadOnlyDictionary<string, Mail> Mails => mails;

    public IReadOnlyList<Mail> Unread => unread;

    public IReadOnlyList<Mail> Read => read;

    /// <summary>The ids of all, from the first unread to the last read.</summary>
    public IReadOnlyList<string> InOrder => [.. unread.Concat(read).Select(mail => mail.MailId)];

    internal void Clear()
    {
        mails.Clear();
        unread.Clear();
        read.Clear();
    }

    internal void Add(Mail mail)
    {
        if (mails.TryAdd(mail.MailId, mail))
            (mail.Read ? read : unread).Add(mail);
    }

    internal void Sort()
    {
        // Squads come home by the dozen. Who was at the own base mustn't be looked for among them.
        unread.Sort((one, other) => (other.TellsOfBase, other.Recieved).CompareTo((one.TellsOfBase, one.Recieved)));
        read.Sort((one, other) => other.Recieved.CompareTo(one.Recieved));
    }
}

/// <summary>The player's mail by kind, and what of it is unread.</summary>
public sealed class PlayerMail
{
    const long Never = -1;

    readonly List<Mail> mails = [];

    /// <summary>All that hasn't expired, in the order in which it came.</summary>
    public IReadOnlyList<Mail> Mails => mails;

    public MailSection Info { get; } = new();

    public MailSection Rewards { get; } = new();

    public MailSection Reports { get; } = new();

    public int UnreadInfoMailCount => Info.Unread.Count;

    public int UnreadReportMailCount => Reports.Unread.Count;

    public int UnreadRewardMailCount => Rewards.Unread.Count;

    public int UnreadVictoryReportCount { get; private set; }

    public int UnreadDefeatReportCount { get; private set; }

    /// <summary>When the adviser last wrote, in milliseconds since 1970.</summary>
    public long TutorialMailLastSentTs { get; private set; }

    /// <summary>Which of his letters that was, from 0.</summary>
    public int TutorialMailLastSentIdx { get; private set; }

    /// <summary>He waits with the next one until the last has been read.</summary>
    public bool TutorialMailLastRead { get; private set; }

    /// <summary>What he writes next; nothing after the last one.</summary>
    public TutorialMailDefinition? NextTutorialMail =>
        DefinitionSystem.Instance.Tables.TutorialMails.Find(TutorialMailDefinition.KeyOf(TutorialMailLastSentIdx + 2));

    public long NextTutorialMailTime => TutorialMailLastSentTs + TutorialMailDefinition.Pause;

    /// <summary>Reads the mailbox anew.</summary>
    public void UpdatePlayerMails()
    {
        mails.Clear();
        Info.Clear();
        Rewards.Clear();
        Reports.Clear();
        var letters = Manager.LocalPlayer.Read<AdviserLetters>();
        (TutorialMailLastSentTs, TutorialMailLastSentIdx, TutorialMailLastRead) = (letters.SentAt, letters.Index, letters.IsRead);
        var isRead = Manager.LocalPlayer.Read<MailCache>().IsRead;
        foreach (var head in (Manager.LocalMailbox?.Info.Mail ?? []).DistinctBy(head => head.MailKey))
        {
            if (Decode(head, isRead) is not { } mail)
                continue;
            mails.Add(mail);
            SectionOf(mail.Type)?.Add(mail);
        }
        Info.Sort();
        Rewards.Sort();
        Reports.Sort();
        UnreadVictoryReportCount = Reports.Unread.Count(report => DefinitionOf(report)?.IsVictoryReport == true);
        UnreadDefeatReportCount = Reports.Unread.Count(report => DefinitionOf(report)?.IsDefeatReport == true);
    }

    public bool ExistInLeaderboardRewardMails() =>
        Rewards.Unread.Any(mail => mail.TuningKey is MailDefinition.leaderboard_guild or MailDefinition.leaderboard_player);

    /// <summary>Whether the reward of a day still waits to be taken out of its mail.</summary>
    public bool ExistInDailyLoginRewardMails(string streakId, int streakIndex) =>
        FindDailyLoginRewardMail(streakId, streakIndex) is not null;

    /// <summary>The unread mail that brings it.</summary>
    public Mail? FindDailyLoginRewardMail(string streakId, int streakIndex) => Rewards.Unread.FirstOrDefault(mail =>
        mail.TuningKey == MailDefinition.daily_login
        && mail.TagAt(3) == streakId
        && mail.TagAt(4) == streakIndex.ToString(CultureInfo.InvariantCulture));

    /// <summary>Where the inbox shows a kind of mail.</summary>
    public MailSection? SectionOf(string type) => type switch
    {
        MailDefinition.InfoMailType => Info,
        MailDefinition.ReportMailType => Reports,
        MailDefinition.SystemRewardMailType or MailDefinition.FeatureRewardMailType or MailDefinition.TutorialMailType => Rewards,
        _ => null,
    };

    static MailDefinition? DefinitionOf(Mail mail) => DefinitionSystem.Instance.Tables.Mails.Find(mail.TuningKey);

    /// <summary>Nothing for one that has expired or that nobody can describe.</summary>
    static Mail? Decode(InfoMailHead head, IReadOnlyDictionary<string, bool> isRead)
    {
        var expires = head.Expires is >= 0 and var duration ? head.Received + duration : Never;
        if (expires != Never && expires <= Manager.ServerNowUtc)
            return null;
        IReadOnlyList<string> tags = head.Tags ?? [];
        var (id, key, type) = (tags.ElementAtOrDefault(0) ?? "", tags.ElementAtOrDefault(1) ?? "", tags.ElementAtOrDefault(2) ?? "");
        if (!DefinitionSystem.Instance.Tables.Mails.ContainsKey(key))
        {
            Log.Warning($"Can't decode mail. Mail key: {head.MailKey} Title: {head.Title}");
            return null;
        }
        return new Mail(head.MailKey, id, type, key, head.Received, expires, isRead.GetValueOrDefault(id), tags);
    }
}
