namespace Kelvarn.DailyReward;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Mail = Kelvarn.Player.Mail;

/// <summary>All days of the player's streak with what they bring; on its last day, those of the next one.</summary>
sealed class RewardInfoContentController : Element
{
    readonly ItemList<Day> dailyRewards;

    public RewardInfoContentController()
    {
        Object.Add(new VerticalLayout { Padding = new Edges(14, 0, 14, 14), Spacing = 12 });
        AddChildren(
            new Holder
            {
                Height = 64,
                Children =
                [
                    new SignButton("back") { Name = "Back", Place = Place.Left, Clicked = () => ToggleAction?.Invoke() },
                    new Label(Phrase.Key("DAILY_REWARD_ALL_DAYS"), TextKind.Title) { Inset = new(70, 0), Align = Anchor.Center, InCapitals = true },
                    new CloseButton { Place = Place.Right, Clicked = () => Close?.Invoke() },
                ],
            },
            dailyRewards = new ItemList<Day>(new GridLayout { Columns = 2, Cell = new(0, 216), Spacing = 10 })
            {
                KeyOf = day => day.Number,
                Rows = { { () => new DailyRewardController(), Fill } },
            });
    }

    public Action? ToggleAction { get; init; }

    /// <summary>Takes the reward of a day out of its mail.</summary>
    public required Action<Mail> ClaimAction { get; init; }

    public Action? Close { get; init; }

    public void Load()
    {
        var player = PlayerSystem.Instance;
        var logins = player.PlayerDailyReward;
        var (streak, today) = logins.GetShownDay();
        var tables = DefinitionSystem.Instance.Tables.DailyLogins;
        if (!tables.TryGetValue(streak, out var shown))
            return;
        var isOver = today == shown.Rewards.Count - 1;
        if (isOver && !tables.TryGetValue(shown.NextStreakId, out shown))
            return;
        // What can be had now hasn't been delivered, though its day had its reward in an earlier streak.
        var delivered = isOver ? -1 : logins.IsRewardAvailable() ? today - 1 : logins.GetDailyReward()?.LastDeliveredIndex ?? -1;
        dailyRewards.Items =
        [
            .. shown.Rewards.Select((reward, i) => new Day(
                reward,
                i + 1,
                i <= delivered,
                i == shown.Rewards.Count - 1,
                player.PlayerMails.FindDailyLoginRewardMail(streak, i))),
        ];
    }

    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Load());

    protected override void Activated() => Load();

    void Fill(DailyRewardController tile, Day day) => tile.SetAsGenericDayElement(
        day.Reward, day.Number, day.IsDelivered, day.IsLast, day.Mail is { } mail ? () => ClaimAction(mail) : null);

    /// <param name="Mail">In which the reward still waits.</param>
    sealed record Day(Definitions.DailyLoginRewardDefinition Reward, int Number, bool IsDelivered, bool IsLast, Mail? Mail);
}
