/*
 * Builds the page once in the constructor and afterwards only changes what its elements show.
 * UpdateContent reads the shown streak and day from the player's data, looks the streak up in the
 * definition tables, and from these fills the three rewards, the streak line, the bonus, the day
 * bars and the claim button. Created runs it once and again at each change of the player, while
 * ShowWait refreshes the waiting time on a timer of its own. Claiming, switching to the whole
 * streak and closing are left to the actions that the owner hands in.
 */
namespace Kelvarn.DailyReward;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Today's reward on the ground, tomorrow's and the last one of the streak still in the air, and how many days in a row the player
/// has come.
/// </summary>
sealed class DailyLoginContentController : Element
{
    const int Days = 7;
    const float LowestBar = 30;
    /// <summary>
    /// Each bar is 13 higher than the one before: the first is 30, the seventh 30 + 6 * 13 = 108.
    /// With the 28 kept below for the label that makes 136, which fits the 140 of its holder.
    /// </summary>
    const float BarStep = 13;

    /// <summary>
    /// This plate and the dark one are shared by the bars, which UpdateContent switches between
    /// them, so a change to either shows on more than one day.
    /// </summary>
    static readonly Plate lit = new() { Top = Colour.Hex("FFD36A"), Bottom = Palette.DarkAmber };
    static readonly Plate dark = new() { Top = Colour.Hex("4A5860"), Bottom = Colour.Hex("333D43") };
    static readonly Plate bonusPlate = new() { Top = Palette.Shade(30), Bottom = Palette.Shade(20), Cut = 10 };

    readonly Label loginStreakText;
    readonly HangingReward today;
    readonly HangingReward tomorrow;
    readonly HangingReward upcoming;
    readonly ActionButton claimButton;
    readonly Label wait;
    readonly Label streakBonusStateText;
    readonly Label streakBonusCountText;
    /// <summary>
    /// Index 0 is the first day, the same counting that GetShownDay uses. It is made before the
    /// rest of the page because the row of days is built from it, and UpdateContent later recolours
    /// these same elements.
    /// </summary>
    readonly (Image Bar, Label Text)[] days;

    public DailyLoginContentController()
    {
        Object.Add(new VerticalLayout());
        days =
        [
            .. Enumerable.Range(0, Days).Select(day => (
                new Image { Place = Place.FillBottom, Position = new(0, 28), Height = LowestBar + day * BarStep, TakesPointer = false },
                new Label(Phrase.Key("DAILY_REWARD_FORMAT_DAY_TEXT", $"{day + 1:D2}"))
                {
                    Place = Place.FillBottom, Height = 26, Align = Anchor.Center,
                })),
        ];
        AddChildren(
            new Holder
            {
                Height = 700,
                Children =
                [
                    new Image(Meadow.Landing) { Inset = 0, Cut = new(11, 0), TakesPointer = false },
                    Cloud(new(-216, -84), 190),
                    Cloud(new(64, -60), 150),
                    Cloud(new(236, -440), 170),
                    today = new HangingReward("chute_landed", Phrase.Key("DAILY_REWARD_TODAY_LABEL"), isGolden: true)
                    {
                        Name = "Today",
                        Place = Place.Bottom,
                        Position = new(0, 2),
                        Size = new(460, 290),
                        ParachuteInset = new Edges(-25, -103, -25, -117),
                        PalletInset = new Edges(57, 34, 57, -90),
                        RewardInset = new Edges(62, 2, 62, 42),
                        CountSize = 52,
                    },
                    upcoming = new HangingReward("chute_gold", Phrase.Key("DAILY_REWARD_UPCOMING_LABEL"), isGolden: true)
                    {
                        Name = "Upcoming",
                        Place = Place.TopRight,
                        Position = new(30, -62),
                        Size = new(382, 418),
                        RewardInset = new Edges(98, 190, 98, 78),
                        CountSize = 30,
                    },
                    tomorrow = new HangingReward("chute_blue", Phrase.Key("DAILY_REWARD_TOMORROW_LABEL"), isGolden: false)
                    {
                        Name = "Tomorrow",
                        Place = Place.TopLeft,
                        Position = new(-8, -128),
                        Size = new(316, 352),
                        RewardInset = new Edges(80, 155, 80, 72),
                        CountSize = 28,
                    },
                    loginStreakText = new Label("", TextKind.Title)
                    {
                        Place = Place.FillTop,
                        Position = new(0, -10),
                        Size = new(-150, 62),
                        Align = Anchor.Center,
                        FontSize = 44,
                        Colour = Colour.Hex("FFD25A"),
                        HasEdge = true,
                        InCapitals = true,
                    },
                    new SignButton("calendar") { Name = "Calendar", Place = Place.TopLeft, Clicked = () => ToggleAction?.Invoke() },
                    new CloseButton { Place = Place.TopRight, Clicked = () => Close?.Invoke() },
                ],
            },
            new VerticalLayout
            {
                Padding = new Edges(12, 10, 12, 12),
                Spacing = 10,
                Children =
                [
                    claimButton = new ActionButton { Name = "Claim", Height = 80, FontSize = 34 },
                    wait = new Label("", TextKind.Value) { Height = 24, Align = Anchor.Center, IsQuiet = true },
                    new ReadingLine
                    {
                        Height = 140,
                        Spacing = 12,
                        Children =
                        [
                            new ReadingLine
                            {
                                Name = "Days",
                                Spacing = 5,
                                Grow = new(1, 0),
                                Children =
                                [
                                    .. days.Select(day => new Holder { Grow = new(1, 0), Height = 140, Children = [day.Item1, day.Item2] }),
                                ],
                            },
                            new Holder
                            {
                                Size = new(142, 140),
                                Children =
                                [
                                    new Image(bonusPlate) { Inset = 0, TakesPointer = false },
                                    streakBonusStateText = new Label("", TextKind.Caption)
                                    {
                                        Place = Place.FillTop, Position = new(0, -10), Size = new(-12, 26), Align = Anchor.Center,
                                    },
                                    streakBonusCountText = new Label
                                    {
                                        Place = Place.FillBottom,
                                        Position = new(0, 8),
                                        Height = 92,
                                        Align = Anchor.Center,
                                        FontSize = 70,
                                        HasEdge = true,
                                    },
                                ],
                            },
                        ],
                    },
                ],
            });
    }

    /// <summary>Leads to all days of the streak.</summary>
    public Action? ToggleAction { get; init; }

    /// <summary>Takes the reward of today.</summary>
    public required Action ClaimAction { get; init; }

    /// <summary>
    /// Looked up when the cross is pressed, since it is set only after the constructor has run.
    /// Null makes the press do nothing.
    /// </summary>
    public Action? Close { get; init; }

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>
    /// Runs again at each change of the player, so it only sets values on elements that exist and
    /// adds none.
    /// </summary>
    public void UpdateContent()
    {
        var logins = Player.PlayerDailyReward;
        var (streak, day) = logins.GetShownDay();
        var tables = DefinitionSystem.Instance.Tables.DailyLogins;
        // An unknown streak, or a day past its last reward, leaves the page as it was rather than
        // half filled.
        if (!tables.TryGetValue(streak, out var current) || day >= current.Rewards.Count)
            return;
        // Where the tables hold no next streak this is an empty list, so the lookups below give
        // null instead of failing.
        var next = tables.Find(current.NextStreakId)?.Rewards ?? [];
        // Without a daily reward on record the count is 0, which also turns the bonus off.
        var (rewards, count) = (current.Rewards, logins.GetDailyReward()?.LoginStreakCount ?? 0);
        today.Load(rewards[day], count > 0);
        // After the last day comes the first of the next streak. With 7 rewards, day 5 gives
        // rewards[6], and day 6 gives the next streak's first, or null if there is none.
        var following = day < rewards.Count - 1 ? rewards[day + 1] : next.FirstOrDefault();
        tomorrow.Load(following, count > 0);
        // From the last day but one, tomorrow's place already shows the final reward, so this one
        // moves on to the end of the next streak. With 7 rewards, days 0 to 4 show rewards[6],
        // days 5 and 6 the next streak's last.
        upcoming.Load(day < rewards.Count - 2 ? rewards[^1] : next.LastOrDefault(), count > 0);

        // Exactly 1 takes the singular. 0 takes the plural, and a negative count would be shown as
        // 0.
        loginStreakText.Phrase = Phrase.Key(
            count == 1 ? "DAILY_REWARD_LOGIN_STREAK_SINGULAR_TEXT" : "DAILY_REWARD_LOGIN_STREAK_PLURAL_TEXT", Math.Max(count, 0));
        // The multiplier is that of tomorrow's reward, or 1 where there is none.
        ShowBonus(count > 0, following?.StreakMultiplier ?? 1);
        for (var i = 0; i < days.Length; i++)
        {
            // Today is lit as well: day 2 lights bars 0, 1 and 2 and leaves the other four dark.
            days[i].Bar.Sprite = i <= day ? lit : dark;
            days[i].Text.Colour = i <= day ? Palette.Amber : Palette.Quiet;
        }
        // The mail decides whether the button can be pressed, because the reward is taken from
        // that mail.
        ShowClaim(Player.PlayerMails.ExistInDailyLoginRewardMails(streak, day));
    }

    protected override void Created()
    {
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateContent());
        UpdateContent();
        ShowWait();
        // The remaining time falls without any change of the player, and UpdateContent doesn't
        // touch it, so it needs its own timer.
        Every(1, ShowWait);
    }

    /// <summary>
    /// The size is set at once, three quarters as high as wide (150 gives 112.5), because the
    /// picture comes through a callback and the cloud is returned without waiting for it.
    /// </summary>
    static Element Cloud(System.Numerics.Vector2 place, float width)
    {
        var cloud = new Photo { Place = Place.Top, Position = place, Size = new(width, width * 0.75f) };
        Assets.Current.Load<Sprite>("Pictures/cloud", picture => cloud.Sprite = picture);
        return cloud;
    }

    /// <summary>
    /// An inactive bonus reads x1 whatever multiplier is passed, so tomorrow's factor doesn't show
    /// before there is a streak.
    /// </summary>
    void ShowBonus(bool isActive, int multiplier)
    {
        streakBonusStateText.Phrase = Phrase.Key(
            isActive ? "DAILY_REWARD_STREAK_BONUS_ACTIVE_LABEL" : "DAILY_REWARD_STREAK_BONUS_INACTIVE_LABEL");
        streakBonusCountText.Value = isActive ? $"x{multiplier}" : "x1";
        streakBonusStateText.Colour = isActive ? Palette.Text : Palette.Quiet;
        streakBonusCountText.Colour = isActive ? Palette.Amber : Palette.Quiet;
    }

    /// <summary>
    /// There are three cases. With the mail there, the button offers the claim and can be pressed;
    /// with the reward available but no mail yet, it reads the same but is locked; with neither, it
    /// reads claimed and is locked.
    /// </summary>
    void ShowClaim(bool isWaiting)
    {
        // One that is still on its way hasn't been taken.
        claimButton.Label = Phrase.Key(
            isWaiting || Player.PlayerDailyReward.IsRewardAvailable() ? "DAILY_REWARD_CLAIM_NOW_LABEL" : "DAILY_REWARD_CLAIMED_LABEL");
        // Set here because ClaimAction is still null while the constructor runs.
        claimButton.Clicked = ClaimAction;
        claimButton.IsInteractable = isWaiting;
        // With no daily reward on record the last comparison is null > 0, which is false, so
        // today's reward isn't marked as taken.
        today.IsTaken = !isWaiting && !Player.PlayerDailyReward.IsRewardAvailable() && Player.PlayerDailyReward.GetDailyReward()?.LoginStreakCount > 0;
    }

    /// <summary>Tells when the next reward comes.</summary>
    void ShowWait()
    {
        // At zero or below there is nothing left to wait for, and the line is emptied.
        var remaining = Player.PlayerDailyReward.GetRemainingTimeBeforeNextRewardIsAvailable();
        wait.Phrase = remaining > 0
            ? Phrase.Key("DAILY_REWARD_NEXT_IN", TimeUtility.TimeToDisplayStringConverter(remaining, false))
            : "";
    }
}
