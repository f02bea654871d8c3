namespace Kelvarn.Inbox;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A mail that was opened: its title, when it came, and what it says.</summary>
public abstract class MailDetailsController : Content<MailDetailsPayload>
{
    static readonly Plate sky = new() { Top = Colour.Hex("3E82C4"), Bottom = Colour.Hex("BFDDEB"), Cut = 12, Edge = Palette.Edge };

    readonly Label titleText = new("", TextKind.Title) { InCapitals = true };
    readonly Label dateText = new("", TextKind.Caption) { IsQuiet = true };
    readonly MailFooter footer = new(Phrase.Key("INBOX_NEXT_MAIL"));

    /// <param name="picture">What stands above the letter.</param>
    protected MailDetailsController(string picture)
    {
        var image = new Photo { Inset = 14 };
        Assets.Current.Load<Sprite>($"Pictures/{picture}", sprite => image.Sprite = sprite);
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                new VerticalLayout
                {
                    Grow = new(0, 1),
                    Padding = 16,
                    Spacing = 14,
                    Children =
                    [
                        new Holder { Height = 300, Children = [new Image(sky) { Inset = 0 }, image] },
                        titleText,
                        dateText,
                        Message,
                        More,
                    ],
                },
                footer,
            ],
        });
    }

    protected Paragraph Message { get; } = new("", TextKind.Button);

    /// <summary>What stands below the message.</summary>
    protected VerticalLayout More { get; } = new() { Spacing = 10 };

    public override void Load(MailDetailsPayload payload)
    {
        var definition = DefinitionSystem.Instance.Tables.Mails.Find(payload.Mail.TuningKey);
        titleText.Phrase = InboxMailListItemController.TitleOf(payload.Mail, definition);
        dateText.Value = InboxMailListItemController.DateOf(payload.Mail);
        footer.Load(payload);
        if (definition is not null)
            Show(definition, payload);
    }

    protected abstract void Show(MailDefinition definition, MailDetailsPayload payload);
}

/// <summary>A mail with gifts. Opening it has taken them.</summary>
public sealed class RewardMailDetailsController() : MailDetailsController("chat_gift")
{
    protected override void Show(MailDefinition definition, MailDetailsPayload payload)
    {
        var data = RewardMailData.Decode(payload.Data);
        if (!payload.Mail.Read)
            data.ReportClaim();
        var (ranked, reached) = (NameOf(data.LeaderboardData.EventKey), data.EventMilestoneData);
        object?[] values = definition.MailKey switch
        {
            MailDefinition.daily_login => [(data.DailyLoginData.StreakIndex + 1).ToString(CultureInfo.CurrentCulture)],
            MailDefinition.leaderboard_player or MailDefinition.leaderboard_guild =>
                [ranked.IsEmpty ? Phrase.Key("LEADERBOARD_POWER_RANKING_TEXT") : ranked],
            MailDefinition.EventMilestoneRewardMailTuningKey => [reached.Milestone, NameOf(reached.EventId)],
            _ => [],
        };
        Message.Value = DialogSystem.ReplacePlayerName(Localization.GetFormat(definition.ContentLocalizationKey, values));
        foreach (var part in More.Object.Children.ToArray())
            part.Destroy();
        var tiles = new GridLayout { Columns = 4, Cell = new(0, 140), Spacing = 8 };
        foreach (var reward in data.Rewards.Stack())
        {
            var tile = new RewardItemUI { HasName = true };
            tiles.AddChildren(tile);
            tile.Load(reward);
        }
        More.AddChildren(new Label(Phrase.Key("INBOX_REWARD_DETAILS_GIFTS_RECEIVED_LABEL")) { Colour = Palette.Green });
        More.AddChildren(new Scroller { Children = [new VerticalLayout { Spacing = 10, Children = [tiles, .. RankBoard.Make(data.LeaderboardData)] }] });
    }

    static Phrase NameOf(string contest) =>
        DefinitionSystem.Instance.Tables.Events.Find(contest) is { } found ? Phrase.Key(found.LocalizationKey) : default;
}

/// <summary>A message of the game, with the names of those whom it is about.</summary>
public sealed class SystemMailDetailsController : MailDetailsController
{
    public SystemMailDetailsController() : base("radar_5") => More.Grow = new(0, 1);

    protected override void Show(MailDefinition definition, MailDetailsPayload payload)
    {
        var data = InfoMailData.Decode(payload.Data);
        foreach (var part in More.Object.Children.ToArray())
            part.Destroy();
        if (DefinitionSystem.Instance.Tables.Information.Find(definition.InformationTemplate) is { } letter)
        {
            Message.Phrase = "";
            var items = new VerticalLayout { Spacing = 14 };
            More.AddChildren(new Scroller { Children = [items] });
            foreach (var item in letter.Sections.SelectMany(section => section.Components))
                Write(items, item);
            return;
        }
        if (definition.ContentLocalizationKey.Length == 0)
            Message.Phrase = "";
        else if (definition.MailKey == MailDefinition.guild_disband && data.PlayerKey > 0)
            PlayerProfileData.GetPlayerProfile(data.PlayerKey, profile =>
            {
                if (IsAlive && profile is not null)
                    Message.Phrase = Phrase.Key(definition.ContentLocalizationKey, People.TitleOf(profile.ProfileBasicInformation.PlayerName));
            });
        else if (data.GuildName.Length == 0)
            Message.Phrase = Phrase.Key(definition.ContentLocalizationKey);
        else
            AllianceSystem.Instance.GetAllianceSummary(data.GuildName, alliance =>
            {
                if (IsAlive)
                    Message.Phrase = Phrase.Key(definition.ContentLocalizationKey, alliance?.Tag ?? "", alliance?.Name ?? "");
            });
    }

    static void Write(VerticalLayout letter, InformationItem item)
    {
        switch (item)
        {
            case InformationText text:
                Add(new InformationTextController()).Load(text);
                break;
            case InformationTable table:
                Add(new InformationTableController()).Load(table);
                break;
            case InformationBullets bullets:
                Add(new InformationBulletListController()).Load(bullets);
                break;
            case InformationImage image:
                Add(new InformationImageController()).Load(image);
                break;
        }

        T Add<T>(T part) where T : Element
        {
            letter.AddChildren(part);
            return part;
        }
    }
}
