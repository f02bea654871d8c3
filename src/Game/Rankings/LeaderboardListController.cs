/*
 * Shows ranking groups in a scrolling list, with a heading, an event card or a plain card for each
 * line. Load numbers the lines by their place in the payload, and a click on a card sends that
 * number back through the payload's callback. Both kinds of card pass their rankings of players,
 * alliances and allies to small chips, which show the place reached or a dash. An event card gives
 * the event's definition to a banner, while a plain card has a clock that its Update refreshes
 * against the server's time.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <param name="CombinedData">Rankings, and the headlines above them.</param>
/// <param name="LeaderboardSelected">Told the place of one in that list.</param>
public sealed record LeaderboardListPayload(IReadOnlyList<CombinedLeaderboardData> CombinedData, Action<int> LeaderboardSelected);

/// <summary>All rankings, each with how far up the player stands.</summary>
public sealed class LeaderboardListController : Content<LeaderboardListPayload>
{
    /// <summary>
    /// The number is kept beside the data because a clicked card has to report its place in the
    /// payload.
    /// </summary>
    readonly ScrollList<(int Index, CombinedLeaderboardData Data)> list;
    /// <summary>
    /// Cards read this field when the click comes, not when they are loaded, so a later Load also
    /// redirects cards that are already there.
    /// </summary>
    Action<int>? leaderboardSelected;

    /// <summary>
    /// The last kind of row has no condition: it takes the lines that are neither a heading nor an
    /// event.
    /// </summary>
    public LeaderboardListController() => AddChildren(list = new(
        new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 12, Padding = 12 }) { Scrollbar = new ListBar() })
    {
        // Key alone wouldn't tell a heading from a card with the same Key, so IsHeader and the
        // kind of event are part of what identifies a line.
        KeyOf = line => (line.Data.IsHeader, line.Data.Key, line.Data.EventType),
        Rows =
        {
            { () => new LeaderboardHeaderItemController(), (row, line) => row.Load(line.Data.EventType), line => line.Data.IsHeader },
            {
                () => new EventLeaderboardItemController(),
                (row, line) => row.Load(line.Data, () => leaderboardSelected?.Invoke(line.Index)),
                line => line.Data.IsEventLeaderboard
            },
            { () => new LeaderboardItemController(), (row, line) => row.Load(line.Data, () => leaderboardSelected?.Invoke(line.Index)) },
        },
        Empty = new EmptyNote("ranking", Phrase.Key("LEADERBOARDS_EMPTY")),
    });

    public override void Load(LeaderboardListPayload payload)
    {
        leaderboardSelected = payload.LeaderboardSelected;
        // Headings are counted, too: with a heading, A and B in the payload, a click on B reports
        // 2, not 1. Whoever receives the number must look it up in the same unfiltered list.
        list.Items = [.. payload.CombinedData.Index()];
    }
}

/// <summary>What the rankings below it have in common.</summary>
public sealed class LeaderboardHeaderItemController : Holder
{
    readonly Label text;

    public LeaderboardHeaderItemController()
    {
        Height = 40;
        AddChildren(text = new Label("", TextKind.Button) { Inset = new(8, 0), Colour = Palette.Amber, InCapitals = true });
    }

    /// <summary>
    /// A kind without a case of its own gets the power heading, whose phrase is also the title of
    /// the plain cards that are no event.
    /// </summary>
    public void Load(LeaderboardEventType kind) => text.Phrase = Phrase.Key(kind switch
    {
        LeaderboardEventType.Wardepot => "LEADERBOARD_GROUP_MULTIDAY",
        LeaderboardEventType.Solo => "LEADERBOARD_GROUP_SOLO",
        LeaderboardEventType.Guild => "LEADERBOARD_GROUP_GUILD",
        _ => "LEADERBOARD_GROUP_POWER",
    });
}

/// <summary>Rankings that belong together: where the player stands, his alliance, and he among his allies, and how long it runs.</summary>
public sealed class LeaderboardItemController : Button, IUpdated
{
    readonly Label leaderboardName;
    readonly Countdown timer;
    readonly Photo face;
    readonly RankChip player, guild, ally;
    /// <summary>
    /// Null before the first Load and for a group without a default ranking, so each use has to
    /// allow for that.
    /// </summary>
    LeaderboardData? firstLeaderboard;

    public LeaderboardItemController()
    {
        Height = 330;
        Object.Add(new ButtonSFXController());
        // Later children lie over earlier ones: the face is above the blue ground, but below the
        // dark strip and the frame, and the texts and chips come last so that nothing covers them.
        AddChildren(
            new Image(Rays.Blue.At(0.75f, 0.4f)) { Inset = 0, Cut = new(12) },
            face = new Photo { Place = Place.BottomRight, Position = new(-6, 60), Size = new(270, 262) },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 170, Cut = new(0, 12), TakesPointer = false },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            leaderboardName = new Label
            {
                Place = Place.FillTop, Position = new(0, -16), Size = new(-40, 46), FontSize = 36, Colour = Colour.White, HasEdge = true, InCapitals = true,
            },
            timer = new Countdown { Place = Place.TopLeft, Position = new(20, -66), Size = new(150, 34) },
            new HorizontalLayout
            {
                Place = Place.FillBottom,
                Position = new(0, 14),
                Size = new(-28, 96),
                Spacing = 10,
                Children =
                [
                    player = new RankChip("profile", "LEADERBOARD_TAB_PLAYERS"),
                    guild = new RankChip("alliance", "LEADERBOARD_TAB_ALLIANCES"),
                    ally = new RankChip("people", "LEADERBOARD_TAB_ALLIES"),
                ],
            });
    }

    /// <summary>
    /// The default ranking has to be stored first, since the title, the face and the closing call
    /// of Update all depend on it. That call refreshes the clock without waiting for the next
    /// regular update.
    /// </summary>
    public void Load(CombinedLeaderboardData data, Action selected)
    {
        (Name, Clicked, firstLeaderboard) = (data.Key, selected, data.DefaultLeaderboard);
        // An event takes its title from its default ranking, or an empty key if it has none. Other
        // groups share one fixed title.
        leaderboardName.Phrase = Phrase.Key(data.IsEventLeaderboard ? firstLeaderboard?.LocalizationKey ?? "" : "LEADERBOARD_GROUP_POWER");
        player.Show(data.PlayerLeaderboard);
        guild.Show(data.GuildLeaderboard);
        ally.Show(data.AllyLeaderboard);
        var members = firstLeaderboard?.LeaderboardMembersData ?? [];
        // Prefers the player's own entry, then the first one. Without any members the result is
        // null, and ShowPerson hides the picture.
        face.ShowPerson(members.FirstOrDefault(member => member.IsOwn) ?? members.FirstOrDefault());
        Update();
    }

    public void Update()
    {
        if (firstLeaderboard is not null)
            timer.Show(firstLeaderboard.EndTimeInSeconds);
    }
}

/// <summary>The rankings of an event, below its banner.</summary>
public sealed class EventLeaderboardItemController : Button
{
    /// <summary>
    /// The card's height is built from these: 196 + 52 + 22 = 270. Of the last 22, 12 lie below the
    /// chips and 10 remain between chips and banner.
    /// </summary>
    const float Banner = 196, Chips = 52;

    readonly EventDetailsHelper eventDetailsHelper;
    readonly RankChip player, guild, ally;

    public EventLeaderboardItemController()
    {
        Height = Banner + Chips + 22;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            eventDetailsHelper = new EventDetailsHelper { Place = Place.FillTop, Height = Banner },
            new HorizontalLayout
            {
                Place = Place.FillBottom,
                Position = new(0, 12),
                Size = new(-24, Chips),
                Spacing = 10,
                Children =
                [
                    player = new RankChip("profile", "LEADERBOARD_TAB_PLAYERS", isLow: true),
                    guild = new RankChip("alliance", "LEADERBOARD_TAB_ALLIANCES", isLow: true),
                    ally = new RankChip("people", "LEADERBOARD_TAB_ALLIES", isLow: true),
                ],
            });
    }

    public void Load(CombinedLeaderboardData data, Action selected)
    {
        (Name, Clicked) = (data.Key, selected);
        // For an event, the group's Key is also the key of its definition.
        if (DefinitionSystem.Instance.GetEventDefinition(data.Key) is { } contest)
            eventDetailsHelper.Load(contest, isSmallBanner: true);
        foreach (var (chip, board) in new[] { (player, data.PlayerLeaderboard), (guild, data.GuildLeaderboard), (ally, data.AllyLeaderboard) })
        {
            // An event needn't rank everybody, so a chip without a ranking disappears here. A
            // plain card keeps all three chips and shows a dash instead.
            chip.Active = board is not null;
            chip.Show(board);
        }
    }
}

/// <summary>Whom a ranking ranks, and which place the player or his alliance has there.</summary>
sealed class RankChip : Holder
{
    static readonly Plate plate = new() { Top = Palette.Shade(60), Bottom = Palette.Shade(45), Cut = 8 };

    readonly Label rank;

    /// <param name="isLow">The place stands beside the words, not below them.</param>
    public RankChip(string icon, string title, bool isLow = false)
    {
        Grow = new(1, 0);
        // When isLow is set, words and place both span the whole chip and are kept apart by their
        // alignment, left and right. Otherwise the words have a strip of 28 at the top and the
        // place one of 48 at the bottom.
        AddChildren(
            new Image(plate) { Inset = 0, TakesPointer = false },
            new ReadingLine
            {
                Place = isLow ? Place.Fill : Place.FillTop,
                Position = new(0, isLow ? 0 : -6),
                Size = new(-20, isLow ? 0 : 28),
                Spacing = 6,
                Align = isLow ? Anchor.Left : Anchor.Center,
                Children =
                [
                    new Sign(icon, 20) { Colour = Palette.Quiet },
                    new Label(Phrase.Key(title), TextKind.Caption) { IsQuiet = true },
                ],
            },
            rank = new Label
            {
                Place = isLow ? Place.Fill : Place.FillBottom,
                Position = new(0, isLow ? 0 : 8),
                Size = new(isLow ? -28 : -16, isLow ? 0 : 48),
                FontSize = isLow ? 30 : 40,
                Align = isLow ? Anchor.Right : Anchor.Center,
            });
    }

    /// <summary>A ranking without the player says nothing of him.</summary>
    public void Show(LeaderboardData? board)
    {
        // A missing ranking makes this comparison false, just as rank 0 does, which is what an
        // entity without a rank is read as. That is why board can be used without a check once
        // isRanked holds.
        var isRanked = board?.Rank > 0;
        rank.Value = isRanked ? StringUtility.FancyFormat(board!.Rank) : "--";
        rank.Colour = isRanked ? Palette.Amber : Palette.Quiet;
    }
}

/// <summary>How long something still runs; once it is over, that it is.</summary>
sealed class Countdown : ReadingLine
{
    static readonly Plate plate = new() { Top = Palette.Shade(60), Bottom = Palette.Shade(60), Radius = 4 };

    readonly Sign clockImage;
    readonly Label text;
    long shown = -1;

    public Countdown()
    {
        (Padding, Spacing) = (new Edges(10, 0), 8);
        Object.Add(new Image(plate) { TakesPointer = false });
        AddChildren(
            clockImage = new Sign("time", 22) { Colour = Palette.Quiet },
            text = new Label { Name = "Time", Grow = new(1, 0), HasShadow = true });
    }

    /// <param name="end">In seconds since 1970.</param>
    public void Show(long end)
    {
        // The server's clock counts milliseconds, the end is in seconds. All times past the end
        // become -1, so the value stops changing then: with an end of 1000, a clock of 1000400
        // gives 0 and one of 1001000 gives -1.
        var left = Math.Max(end - Manager.ServerNowUtc / 1000, -1);
        // Show is called on each update, but the value changes only once a second; this saves
        // building the same text again in between.
        if (left == shown)
            return;
        shown = left;
        // 0 still counts as running; only -1 hides the clock sign.
        clockImage.Active = left >= 0;
        if (left >= 0)
            text.Value = TimeUtility.TimeToDisplayStringConverter(left * 1000, false);
        else
            text.Phrase = Phrase.Key("EVENT_ENDED_BANNER_TEXT");
    }
}
