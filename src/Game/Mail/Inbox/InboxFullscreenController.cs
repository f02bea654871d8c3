namespace Kelvarn.Inbox;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's mail: its sections, the list of each, and what a mail says.</summary>
public sealed class InboxFullscreenController : Fullscreen
{
    const string MainMenu = "main_menu", RewardDetails = "reward_mail_details", SystemDetails = "system_mail_details",
        ReportDetails = "battle_report_details", MiningDetails = "war_depot_mining_details", AnnouncementDetails = "announcement";

    static readonly (InboxType Type, string Page, string Title)[] sections =
    [
        (InboxType.Info, "system_mail_list", "INBOX_FULLSCREEN_SYSTEM_MAIL_HEADER_TEXT"),
        (InboxType.Announcement, "announcement_mail_list", "INBOX_FULLSCREEN_ANNOUNCEMENT_MAIL_HEADER_TEXT"),
        (InboxType.Reward, "reward_mail_list", "INBOX_FULLSCREEN_REWARD_MAIL_HEADER_TEXT"),
        (InboxType.BattleReport, "battle_log_list", "INBOX_FULLSCREEN_BATTLE_LOG_HEADER_TEXT"),
    ];

    readonly ScreenFrame frame;
    readonly ContentDirector contentController;
    InboxType selectedTab = InboxType.None;
    Action? back;

    public enum InboxType
    {
        Info = 0,
        Announcement = 1,
        Reward = 2,
        BattleReport = 3,

        /// <summary>The sections themselves.</summary>
        None = 4,
    }

    public InboxFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "mail",
            Close = OnCloseClicked,
            Children =
            [
                contentController = new ContentDirector
                {
                    Definitions =
                    [
                        new(MainMenu, () => new InboxMainMenuContentController()),
                        .. sections.Select(section =>
                            new ContentDefinition(section.Page, () => new InboxMailListController(section.Type))),
                        new(RewardDetails, () => new RewardMailDetailsController()),
                        new(SystemDetails, () => new SystemMailDetailsController()),
                        new(ReportDetails, () => new BattleLogReportDetailsController()),
                        new(MiningDetails, () => new BattleLogWarDepotMiningReportController()),
                        new(AnnouncementDetails, () => new AnnouncementMailDetailsController()),
                    ],
                },
            ],
        },
    ];

    public override void StartFullScreen() => ShowMainMenu();

    public void ShowMainMenu()
    {
        selectedTab = InboxType.None;
        Show(MainMenu, this, "INBOX_FULLSCREEN_MAIN_MENU_TEXT", null);
    }

    public void ShowSystemMail() => ShowSection(InboxType.Info);

    public void ShowAnnouncementMail() => ShowSection(InboxType.Announcement);

    public void ShowRewardsMail() => ShowSection(InboxType.Reward);

    public void ShowBattleLog() => ShowSection(InboxType.BattleReport);

    public void ShowSection(InboxType section)
    {
        selectedTab = section;
        var (_, page, title) = sections[(int)section];
        Show(page, this, title, ShowMainMenu);
    }

    /// <summary>Opens a mail. What it brings is the player's from then on.</summary>
    /// <param name="list">The list from which the player goes on reading; none when he comes from there.</param>
    public void ShowDetails(Mail mail, IReadOnlyList<string>? list = null)
    {
        var section = selectedTab;
        // An unread one leaves its place when it is opened.
        list ??= PlayerSystem.Instance.PlayerMails.SectionOf(mail.Type)?.InOrder ?? [];
        RequestSystem.Instance.OpenMail(
            mail,
            content =>
            {
                // He may have gone elsewhere in the inbox meanwhile.
                if (!IsAlive || content is null || selectedTab != section)
                    return;
                Show(mail, content, list, section);
                if (section == InboxType.BattleReport)
                    AnalyticsInboxAction("Read");
            },
            error => Log.Error($"[InboxFullscreenController] mail {mail.MailKey} didn't open: {error}"));
    }

    /// <summary>What an opened mail says.</summary>
    public void Show(Mail mail, MsgPackMap content, IReadOnlyList<string> list, InboxType section) => Show(
        section switch
        {
            InboxType.Reward => RewardDetails,
            InboxType.BattleReport when BattleLogReportDetailsController.Tells(mail.TuningKey) => ReportDetails,
            InboxType.BattleReport when BattleLogWarDepotMiningReportController.Tells(mail.TuningKey) => MiningDetails,
            _ => SystemDetails,
        },
        new MailDetailsPayload(mail, content, list, this),
        sections[(int)section].Title,
        () => ShowSection(section));

    public void ShowAnnouncementDetails(AnnouncementDefinition announcement) => Show(
        AnnouncementDetails,
        new AnnouncementMailDetailsPayload(announcement, this),
        sections[(int)InboxType.Announcement].Title,
        ShowAnnouncementMail);

    public override bool LeavePage()
    {
        var isInside = back is not null;
        back?.Invoke();
        return isInside;
    }

    public void OnCloseClicked()
    {
        AnalyticsInboxAction("Close");
        Close();
    }

    public void AnalyticsInboxAction(string action)
    {
        if (selectedTab is InboxType.Info or InboxType.BattleReport)
            AnalyticsSystem.Existing?.InboxAction(selectedTab == InboxType.Info ? "Mail" : "Reports", action);
    }

    void Show(string page, object about, string title, Action? back)
    {
        this.back = back;
        frame.Title = Phrase.Key(title);
        frame.Icon = back is null ? "mail" : "";
        frame.Back = back;
        contentController.LoadContent(page, about);
    }
}

/// <param name="Mail">As it was before it was opened.</param>
/// <param name="Data">What it says.</param>
/// <param name="List">The ids of the mails as their list stood when the player left it to read.</param>
public sealed record MailDetailsPayload(Mail Mail, MsgPackMap Data, IReadOnlyList<string> List, InboxFullscreenController Inbox)
{
    /// <summary>The one below it in the list, and after the last one the first.</summary>
    public Mail? Next => Beside(1);

    public Mail? Previous => Beside(-1);

    /// <summary>Those that are gone meanwhile are left out.</summary>
    Mail? Beside(int step)
    {
        var mails = PlayerSystem.Instance.PlayerMails.SectionOf(Mail.Type)?.Mails;
        var place = List.ToList().IndexOf(Mail.MailId);
        for (var i = 1; place >= 0 && i < List.Count; i++)
        {
            if (mails?.GetValueOrDefault(List[(place + i * step + i * List.Count) % List.Count]) is { } mail)
                return mail;
        }
        return null;
    }
}
