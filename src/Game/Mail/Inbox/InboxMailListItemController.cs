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

/// <summary>A mail in its list: large and coloured while it is unread, small and dim afterwards. It can be marked.</summary>
public abstract class InboxMailListItemController : Button
{
    protected static readonly Plate UnreadPlate = new()
    {
        Top = Colour.Hex("2E5E96"),
        Bottom = Colour.Hex("203C5E"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Colour.Hex("7FB6F2"),
    };

    protected InboxMailListItemController() => Object.Add(new ButtonSFXController { soundType = ButtonSFXController.SoundType.MailboxOpen });

    public Mail? Mail { get; private set; }

    protected TickBox Toggle { get; } = new();

    public void Load(Mail mail, bool isChecked, Action opened, Action<bool> valueChanged)
    {
        Mail = mail;
        (Clicked, Toggle.Switched) = (opened, valueChanged);
        Toggle.Show(isChecked);
        Show(mail, DefinitionSystem.Instance.Tables.Mails.Find(mail.TuningKey));
    }

    /// <summary>Its head tells of which event it brings something.</summary>
    public static Phrase TitleOf(Mail mail, MailDefinition? definition)
    {
        if (MailDefinition.TellsOfDefence(mail.TuningKey) && !mail.TellsOfBase)
            return Phrase.Key("MAIL_FACTORY_TITLE");
        if (definition?.MailKey != MailDefinition.EventMilestoneRewardMailTuningKey)
            return Phrase.Key(definition?.TitleLocalizationKey ?? "");
        var contest = DefinitionSystem.Instance.Tables.Events.Find(mail.TagAt(3));
        return Phrase.Key(definition.TitleLocalizationKey, contest is null ? "" : Phrase.Key(contest.LocalizationKey));
    }

    /// <summary>When it came, by the player's clock.</summary>
    public static string DateOf(Mail mail) => DateOf(mail.Recieved);

    /// <param name="time">In milliseconds since 1970.</param>
    public static string DateOf(long time) => $"{DayOf(time)}   {TimeOf(time)}";

    protected static string TimeOf(long time) => LocalTimeOf(time).ToString("HH:mm", CultureInfo.CurrentCulture);

    protected static string DayOf(long time) => LocalTimeOf(time).ToString("d", CultureInfo.CurrentCulture);

    protected abstract void Show(Mail mail, MailDefinition? definition);

    static DateTime LocalTimeOf(long time)
    {
        var received = TimeUtility.TimestampToDateTime(time);
        return received + Kelvarn.Game.Current.Time.LocalTimeZone.GetUtcOffset(received);
    }
}

/// <summary>A letter, a gift or a piece of news.</summary>
public sealed class InboxLetterListItemController : InboxMailListItemController
{
    readonly Sign sign;
    readonly Label titleText;
    readonly Label bodyText;
    readonly Label statusOrDateText;

    public InboxLetterListItemController(bool isUnread)
    {
        Height = isUnread ? 124 : 84;
        Object.Add(new Image(isUnread ? UnreadPlate : Plates.Row));
        Object.Add(new ReadingLine { Padding = new Edges(18, 8, 8, 8), Spacing = 16 });
        AddChildren(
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
            Toggle);
    }

    /// <summary>News can neither be marked nor deleted.</summary>
    public void Load(AnnouncementDefinition announcement, Action opened)
    {
        (Clicked, Toggle.Active) = (opened, false);
        sign.Icon = "news";
        (titleText.Phrase, bodyText.Phrase) = (Phrase.Key(announcement.HeadlineLocalizationKey), Phrase.Key(announcement.SubjectLineLocalizationKey));
        statusOrDateText.Value = DateOf(announcement.TimeStart);
    }

    protected override void Show(Mail mail, MailDefinition? definition)
    {
        sign.Icon = definition?.AssetName is { Length: > 0 } icon ? icon : "mail";
        titleText.Phrase = TitleOf(mail, definition);
        bodyText.Phrase = definition switch
        {
            { SubjectLineLocalizationKey: { Length: > 0 } subject } => Phrase.Key(subject),
            // Several come in one night.
            { MailKey: MailDefinition.leaderboard_player or MailDefinition.leaderboard_guild } => RankingOf(mail),
            _ => "",
        };
        bodyText.Active = !bodyText.Phrase.IsEmpty;
        statusOrDateText.Value = definition?.Type == MailDefinition.InfoMailType ? DateOf(mail) : StatusOf(mail);
    }

    /// <summary>An event, or the ranking of all players.</summary>
    static Phrase RankingOf(Mail mail) => DefinitionSystem.Instance.Tables.Events.Find(mail.TagAt(3)) is { } contest
        ? Phrase.Key(contest.LocalizationKey)
        : Phrase.Key("LEADERBOARD_POWER_RANKING_TEXT");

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
