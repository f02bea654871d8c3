namespace Kelvarn.Inbox;

using System.Globalization;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;
using Mail = Kelvarn.Player.Mail;

/// <summary>A mail in its list: large and blue while it is unread, small and dim afterwards.</summary>
public sealed class InboxMailListItemController : Button
{
    static readonly Plate unreadPlate = new()
    {
        Top = Colour.Hex("2E5E96"),
        Bottom = Colour.Hex("203C5E"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Colour.Hex("7FB6F2"),
    };

    static readonly Plate lostPlate = new()
    {
        Top = Colour.Hex("8E3A2E"),
        Bottom = Colour.Hex("4A1F1A"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Colour.Hex("E08A78"),
    };

    readonly bool isUnread;
    readonly Image ground;
    readonly Photo enemy;
    readonly Sign sign;
    readonly Label titleText;
    readonly Label bodyText;
    readonly Label statusOrDateText;
    readonly TickBox toggle;

    public InboxMailListItemController(bool isUnread)
    {
        this.isUnread = isUnread;
        Height = isUnread ? 124 : 84;
        ground = Object.Add(new Image(isUnread ? unreadPlate : Plates.Row));
        Object.Add(new ButtonSFXController { soundType = ButtonSFXController.SoundType.MailboxOpen });
        Object.Add(new ReadingLine { Padding = new Edges(18, 8, 8, 8), Spacing = 16 });
        AddChildren(
            enemy = new Photo { Name = "Enemy", Size = new(Height - 20), Covers = new(0.5f, 0.7f), Active = false },
            sign = new Sign("mail", isUnread ? 54 : 34) { Colour = isUnread ? Palette.Amber : Palette.Grey },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Spacing = 2,
                Children =
                [
                    titleText = new Label("", isUnread ? TextKind.Button : TextKind.Row)
                    {
                        InCapitals = isUnread, IsQuiet = !isUnread,
                    },
                    bodyText = new Label("", TextKind.Value) { IsQuiet = !isUnread, Overflow = Overflow.Cut },
                    statusOrDateText = new Label("", TextKind.Caption) { IsQuiet = true },
                ],
            },
            toggle = new TickBox());
    }

    public Mail? Mail { get; private set; }

    public void Load(Mail mail, bool isChecked, Action opened, Action<bool> valueChanged)
    {
        Mail = mail;
        (Clicked, toggle.Switched) = (opened, valueChanged);
        toggle.Show(isChecked);
        var definition = DefinitionSystem.Instance.Tables.Mails.Find(mail.TuningKey);
        sign.Icon = definition?.AssetName is { Length: > 0 } icon ? icon : "mail";
        titleText.Phrase = TitleOf(mail, definition);
        bodyText.Phrase = definition?.SubjectLineLocalizationKey is { Length: > 0 } subject ? Phrase.Key(subject) : "";
        if (definition?.Type == MailDefinition.ReportMailType)
            ShowEnemy(Fighter.Enemy(mail), definition.IsDefeatReport);
        bodyText.Active = !bodyText.Phrase.IsEmpty;
        statusOrDateText.Value = definition?.Type is MailDefinition.InfoMailType or MailDefinition.ReportMailType
            ? DateOf(mail)
            : StatusOf(mail);
    }

    /// <summary>News can neither be marked nor deleted.</summary>
    public void Load(AnnouncementDefinition announcement, Action opened)
    {
        (Mail, Clicked, toggle.Active) = (null, opened, false);
        sign.Icon = "news";
        (titleText.Phrase, bodyText.Phrase) = (Phrase.Key(announcement.HeadlineLocalizationKey), Phrase.Key(announcement.SubjectLineLocalizationKey));
        statusOrDateText.Value = DateOf(announcement.TimeStart);
    }

    void ShowEnemy(Fighter fighter, bool wasLost)
    {
        enemy.Active = fighter.Face is not null || fighter.Thumbnail.Length > 0;
        fighter.ShowFace(enemy);
        bodyText.Phrase = fighter.Guild.Length > 0 ? $"{fighter.Name} - {Markup.Plain(fighter.Guild)}" : fighter.Name;
        if (isUnread)
            ground.Sprite = wasLost ? lostPlate : unreadPlate;
    }

    /// <summary>Its head tells of which event it brings something.</summary>
    public static Phrase TitleOf(Mail mail, MailDefinition? definition)
    {
        if (definition?.MailKey != MailDefinition.EventMilestoneRewardMailTuningKey)
            return Phrase.Key(definition?.TitleLocalizationKey ?? "");
        var contest = DefinitionSystem.Instance.Tables.Events.Find(mail.TagAt(3));
        return Phrase.Key(definition.TitleLocalizationKey, contest is null ? "" : Phrase.Key(contest.LocalizationKey));
    }

    /// <summary>When it came, by the player's clock.</summary>
    public static string DateOf(Mail mail) => DateOf(mail.Recieved);

    /// <param name="time">In milliseconds since 1970.</param>
    public static string DateOf(long time)
    {
        var received = TimeUtility.TimestampToDateTime(time);
        received += Kelvarn.Game.Current.Time.LocalTimeZone.GetUtcOffset(received);
        return $"{received.ToString("HH:mm", CultureInfo.CurrentCulture)}   {received.ToString("d", CultureInfo.CurrentCulture)}";
    }

    static string StatusOf(Mail mail)
    {
        if (mail.Read)
            return Localization.Get("INBOX_MAIL_CLAIMED_LABEL");
        if (mail.ExpirationTimestamp < 0)
            return DateOf(mail);
        var left = mail.ExpirationTimestamp - Manager.ServerNowUtc;
        return left > 0
            ? $"{Localization.Get("INBOX_MAIL_EXPIRES_LABEL")} {TimeUtility.TimeToDisplayStringConverter(left, true)}"
            : Localization.Get("INBOX_MAIL_EXPIRED_LABEL");
    }
}
