namespace Kelvarn.Inbox;

using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using InboxType = Kelvarn.Inbox.InboxFullscreenController.InboxType;

/// <summary>An entry of a list: a mail, or the line between those that are unread and those that are read.</summary>
/// <param name="Mail">None for the line.</param>
/// <param name="Announcement">News in place of a mail.</param>
public sealed record InboxMailData(Mail? Mail, AnnouncementDefinition? Announcement = null);

/// <summary>
/// A section's mail, what is unread first. Marked ones are read or deleted together; gifts that are still in them are taken
/// first.
/// </summary>
public sealed class InboxMailListController : Content<InboxFullscreenController>
{
    readonly InboxType section;
    readonly HashSet<string> selected = [];
    readonly ScrollList<InboxMailData> mailDataList;
    readonly TickBox selectAll;
    readonly ActionButton markAsReadButton;
    readonly ActionButton deleteButton;
    InboxFullscreenController inbox = null!;

    public InboxMailListController(InboxType section)
    {
        this.section = section;
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Children =
                [
                    new Holder
                    {
                        Grow = new(0, 1),
                        Children =
                        [
                            mailDataList = new ScrollList<InboxMailData>(new VerticalLayout { Padding = 12, Spacing = 10 })
                            {
                                KeyOf = entry => entry.Mail?.MailId ?? entry.Announcement?.AnnouncementKey ?? "",
                                Empty = new EmptyNote("mail_open", Phrase.Key(NothingIn(section))),
                                Rows =
                                {
                                    {
                                        () => new InboxLetterListItemController(true),
                                        (row, entry) => row.Load(entry.Announcement!, () => inbox!.ShowAnnouncementDetails(entry.Announcement!)),
                                        entry => entry.Announcement is not null
                                    },
                                    {
                                        () => new Image { Height = 2, Colour = Palette.Rim },
                                        (_, _) => { },
                                        entry => entry.Mail is null
                                    },
                                    { () => MakeRow(isUnread: true), Load, entry => !entry.Mail!.Read },
                                    { () => MakeRow(isUnread: false), Load },
                                },
                            },
                        ],
                    },
                    new ReadingLine
                    {
                        // News are the same for all, and nobody deletes them.
                        Active = section != InboxType.Announcement,
                        Padding = 12,
                        Spacing = 12,
                        Children =
                        [
                            new Image(Plates.Navigation) { Inset = 0, IsFree = true, TakesPointer = false },
                            selectAll = new TickBox { Name = "SelectAll", Switched = _ => SelectAll() },
                            new Button
                            {
                                Grow = new(1, 0),
                                Height = 56,
                                Clicked = () => selectAll!.IsOn = !selectAll.IsOn,
                                Children = [new Image { Inset = 0, Colour = Colour.Clear }, new Label(Phrase.Key("INBOX_SELECT_ALL")) { Inset = 0 }],
                            },
                            markAsReadButton = new ActionButton(Tone.Grey)
                            {
                                Name = "MarkRead",
                                Icon = "mail_open",
                                Label = Phrase.Key(section == InboxType.Reward ? "INBOX_TAKE" : "INBOX_MARK_READ").InCapitals,
                                Clicked = OnMarkAsReadClicked,
                            },
                            deleteButton = new ActionButton(Tone.Grey)
                            {
                                Name = "Delete", Icon = "delete", Label = Phrase.Key("INBOX_DELETE").InCapitals, Clicked = OnDeleteClicked,
                            },
                        ],
                    },
                ],
            },
        ];
    }

    MailSection? Mails => section switch
    {
        InboxType.Info => PlayerSystem.Instance.PlayerMails.Info,
        InboxType.Reward => PlayerSystem.Instance.PlayerMails.Rewards,
        InboxType.BattleReport => PlayerSystem.Instance.PlayerMails.Reports,
        _ => null,
    };

    public override void Load(InboxFullscreenController inbox)
    {
        this.inbox = inbox;
        UpdateInbox();
    }

    public void OnMarkAsReadClicked() => Send(RequestSystem.Instance.OpenMails);

    public void OnDeleteClicked()
    {
        if (section != InboxType.Reward)
            AnalyticsSystem.Existing?.InboxAction(section == InboxType.BattleReport ? "Reports" : "Mail", "Delete");
        Send(RequestSystem.Instance.OpenAndDeleteMails);
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateInbox());

    static string NothingIn(InboxType section) => section switch
    {
        InboxType.Reward => "INBOX_NO_REWARDS",
        InboxType.BattleReport => "INBOX_NO_REPORTS",
        InboxType.Announcement => "INBOX_NO_ANNOUNCEMENTS",
        _ => "INBOX_NO_MESSAGES",
    };

    InboxMailListItemController MakeRow(bool isUnread) => section == InboxType.BattleReport
        ? new InboxBattleLogListItemController(isUnread)
        : new InboxLetterListItemController(isUnread);

    void Load(InboxMailListItemController row, InboxMailData entry) => row.Load(
        entry.Mail!,
        selected.Contains(entry.Mail!.MailId),
        () => inbox.ShowDetails(row.Mail!),
        isOn => Select(row.Mail!.MailId, isOn));

    void Select(string mailId, bool isOn)
    {
        if (isOn)
            selected.Add(mailId);
        else
            selected.Remove(mailId);
        ShowChoice();
    }

    void SelectAll()
    {
        selected.Clear();
        if (selectAll.IsOn)
            selected.UnionWith(Mails?.Mails.Keys ?? []);
        mailDataList.Refresh();
        ShowChoice();
    }

    void UpdateInbox()
    {
        List<InboxMailData> entries = [];
        if (Mails is { } mails)
        {
            selected.IntersectWith(mails.Mails.Keys);
            entries.AddRange(mails.Unread.Select(mail => new InboxMailData(mail)));
            if (mails.Unread.Count > 0 && mails.Read.Count > 0)
                entries.Add(new InboxMailData(null as Mail));
            entries.AddRange(mails.Read.Select(mail => new InboxMailData(mail)));
        }
        selectAll.IsInteractable = entries.Count > 0;
        if (section == InboxType.Announcement)
            entries.AddRange(CurrentAnnouncements.All.Select(news => new InboxMailData(null, news)));
        mailDataList.Items = entries;
        ShowChoice();
    }

    void ShowChoice()
    {
        selectAll.Show(selected.Count > 0 && selected.Count == Mails?.Mails.Count);
        markAsReadButton.IsInteractable = deleteButton.IsInteractable = selected.Count > 0;
    }

    /// <summary>Does something with all that is marked, and shows what it has brought.</summary>
    void Send(Action<IReadOnlyList<Mail>, Action<IReadOnlyDictionary<long, MsgPackMap>>, Action<string>> request)
    {
        var mails = selected.Select(id => Mails?.Mails.GetValueOrDefault(id)).OfType<Mail>().ToList();
        if (mails.Count == 0)
            return;
        markAsReadButton.IsInteractable = deleteButton.IsInteractable = false;
        var isNew = mails.Where(mail => !mail.Read).Select(mail => mail.MailKey).ToHashSet();
        request(
            mails,
            contents =>
            {
                selected.Clear();
                if (section != InboxType.Reward)
                    return;
                var taken = contents.Where(content => isNew.Contains(content.Key))
                    .Select(content => RewardMailData.Decode(content.Value))
                    .ToList();
                foreach (var mail in taken)
                    mail.ReportClaim();
                new RewardsPopupPayload(CrateRewards.UnifyCrates(taken.Select(mail => mail.Rewards))).Open();
            },
            error =>
            {
                Log.Error($"[InboxMailListController] {error}");
                if (IsAlive)
                    ShowChoice();
            });
    }
}

/// <summary>A small square with a tick in it, or without.</summary>
public sealed class TickBox : Toggle
{
    static readonly Plate plate = new() { Top = Palette.Shade(45), Bottom = Palette.Shade(35), Edge = Palette.Rim };

    public TickBox()
    {
        Size = new(56);
        var tick = new Sign("check", 24) { Colour = Palette.Amber };
        AddChildren(new Image { Inset = 0, Colour = Colour.Clear }, new Image(plate) { Inset = 11, TakesPointer = false }, tick);
        Mark = tick;
    }
}
