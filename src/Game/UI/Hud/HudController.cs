/*
 * Builds the two side columns of buttons, the chat bar, the objective and the event banner, and
 * keeps their counts in step with the player's data. The constructor lays everything out; Started
 * then registers the covering parts with HudRoom, subscribes to events and runs UpdateData, which
 * runs again with PlayerChangedEvent. Full screens, through Hide and Show, and the fade for
 * dialogs in Update share one opacity, while GiveWay switches the column off separately. Derived
 * classes override Here and may extend Started, UpdateData and GiveWay, which rely on the base
 * being called.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Analytics;
using Kelvarn.BattleTrack;
using Kelvarn.DailyReward;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Inbox;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Missions;
using Kelvarn.Queues;
using Kelvarn.Rankings;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Lingrel;
using Group = Kelvarn.Engine.Group;

/// <summary>
/// The shortcuts at the sides of the window, over the home base and over the world map: what is under way, mail, chat,
/// inventory, help for allies. It stands on the scene's main canvas:
/// <c>new UISystem { Children = [new LOD1HudController()] }</c>.
/// </summary>
public abstract class HudController : Element, IUpdated
{
    /// <summary>
    /// SizeChanged writes this back together with each new horizontal offset, so both columns keep
    /// the same height however wide the window is.
    /// </summary>
    const float TopOfButtons = -240;

    /// <summary>
    /// Used as it is on the left and negated on the right, so both columns stand this far inside
    /// their edge.
    /// </summary>
    const float FromEdge = 10;

    /// <summary>What a column of buttons takes beside the bars.</summary>
    const float RoomOfButtons = 110;

    /// <summary>The last caption hangs below its button, and belongs to them.</summary>
    static readonly Edges captionRoom = new(0, 0, 0, 26);

    const float GlintTime = 0.5f;

    /// <summary>Seconds in which all of it leaves when somebody speaks. One talk may follow another, and nothing flickers between them.</summary>
    const float FadeTime = 0.25f;

    /// <summary>
    /// Sits on this element's own object and not on the column, so what a derived class adds beside
    /// the column fades with the rest.
    /// </summary>
    readonly Group canvasGroup;
    readonly Column column;
    readonly VerticalLayout queueManager;
    readonly VerticalLayout shortcuts;
    readonly ChatBar chat;
    readonly ObjectiveHUDElementController objective;
    /// <summary>
    /// Filled once in the constructor and not changed afterwards; the keys serve to find a group,
    /// the values to set its count.
    /// </summary>
    readonly Dictionary<QueueGroup, SquareButton> managers = [];
    readonly SquareButton inventory;
    readonly SquareButton mail;
    readonly SquareButton help;
    readonly SquareButton daily;
    readonly SquareButton overview;
    readonly EventBannerHudController events;
    readonly UIGlint lod3ButtonGlint = new() { DelayBetweenLoops = 1, RepeatCount = 1 };
    readonly BadgeController chatBadge;
    int currentReturnedConvoys;
    /// <summary>
    /// Kept from the last badge update, so that a tap reports the number that the button was given.
    /// </summary>
    int guildNotificationCount;
    /// <summary>
    /// Keeps Update from writing over the zero opacity that Hide has set.
    /// </summary>
    bool isHidden;
    /// <summary>
    /// Share of the fade from 0 to 1, kept apart from the real opacity: it goes on moving while
    /// everything is hidden, so Show finds the value that fits the dialogs of that moment.
    /// </summary>
    float shown = 1;

    protected HudController()
    {
        Place = Place.Fill;
        canvasGroup = Object.Add(new Group());
        AddChildren(column = new Column
        {
            Children =
            [
                queueManager = new VerticalLayout
                {
                    Name = "QueueManager",
                    Place = Place.TopLeft,
                    Position = new(FromEdge, TopOfButtons),
                    Padding = captionRoom,
                    Spacing = 26,
                },
                shortcuts = new VerticalLayout
                {
                    Name = "Shortcuts",
                    Place = Place.TopRight,
                    Position = new(-FromEdge, TopOfButtons),
                    Padding = captionRoom,
                    Spacing = 26,
                    Children =
                    [
                        mail = new SquareButton("mail", Phrase.Key("HUD_MAIL"))
                        {
                            Name = "Mail", Clicked = OnMessagesButtonTapped,
                        },
                        inventory = new SquareButton("inventory", Phrase.Key("HUD_INVENTORY"))
                        {
                            Name = "Inventory", Clicked = () => FullscreenSystem.Instance?.ShowFullscreen(new InventoryFullscreenController()),
                        },
                        help = new SquareButton("help", Phrase.Key("HUD_HELP"))
                        {
                            Name = "Help", Clicked = OnGuildHelpButtonTapped,
                        },
                        daily = new SquareButton("daily", Phrase.Key("HUD_DAILY"))
                        {
                            Name = "Daily", Clicked = DailyLoginPopupController.Open,
                        },
                        new LeaderboardHudController(),
                        overview = new SquareButton("world", Phrase.Key("HUD_OVERVIEW"))
                        {
                            Name = "Overview", Clicked = OnLOD3ButtonTapped,
                        },
                    ],
                },
                new ReturnedSquads(),
                chat = new ChatBar { Name = "Chat", Clicked = OnChatButtonTapped },
                objective = new ObjectiveHUDElementController
                {
                    Place = Place.FillBottom, Position = new(0, NavigationBar.Full + 66), Size = new(-20, 84),
                },
            ],
        });
        // The chat bar, the overview button and the queue column are assigned inside the
        // initializer above, so what hangs on them can only be attached from here on.
        chatBadge = chat.Object.Add(new BadgeController { Offset = new(-4, -4) });
        overview.AddChildren(lod3ButtonGlint);
        foreach (var group in QueueGroup.All)
        {
            // Each pass of the loop has its own group variable, so each button's action keeps the
            // group it was made for.
            var button = new SquareButton(group.Icon, group.Title) { Name = group.Menu, Clicked = () => Open(group) };
            managers.Add(group, button);
            queueManager.AddChildren(button);
        }
        // Added after the loop, so that the banner is the last child of the column, behind the
        // queue buttons.
        queueManager.AddChildren(events = new EventBannerHudController());
    }

    protected static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>
    /// Without a tutorial system the comparison is null == true, which is false, so badges are
    /// shown.
    /// </summary>
    static bool HidesBadges => TutorialSystem.Existing?.HideBadgeNotification == true;

    int UnreadMail => Player.PlayerMails.UnreadInfoMailCount
        + Player.PlayerMails.UnreadReportMailCount
        + Player.PlayerMails.UnreadRewardMailCount;

    /// <summary>
    /// Takes the same path as a tap on the button itself. First throws if no group in
    /// QueueGroup.All has this key, so the group must not be dropped without changing this method.
    /// </summary>
    public void OnExplorationManagerTapped() => Open(managers.Keys.First(group => group.Key == QueueManagerDefinition.ExplorationManager));

    /// <summary>Shows the newest line, too.</summary>
    public void UpdateChatBadges()
    {
        // Without a chat system the count falls back to 0 and the newest line is loaded from null.
        chatBadge.SetCount(ChatSystem.Existing?.TotalPipNotifications ?? 0);
        chat.Newest.Load(ChatSystem.Existing?.MainChatRoom);
    }

    /// <summary>Shows the player where to look at the whole world.</summary>
    public void GlintLod3Button()
    {
        lod3ButtonGlint.StartGlint();
        Tweens.Value(overview, 0, 1, GlintTime, share => overview.Sign.Colour = Blend(share)).Repeat(2, backAndForth: true);

        // Blends each channel by itself: a share of 0 gives the text colour, 1 gives amber, and
        // 0.5 lies halfway between, with the cast cutting off the fraction.
        static Colour Blend(float share) => new(
            (byte)float.Lerp(Palette.Text.R, Palette.Amber.R, share),
            (byte)float.Lerp(Palette.Text.G, Palette.Amber.G, share),
            (byte)float.Lerp(Palette.Text.B, Palette.Amber.B, share));
    }

    /// <summary>
    /// Brings back the left column alone, so the shortcuts on the right can stay hidden after
    /// ToggleHudElements(false).
    /// </summary>
    public void ActivateQueueManager() => queueManager.Active = true;

    /// <summary>Lessons hide what would lead the player away, and show it again.</summary>
    public void ToggleHudElements(bool active) => queueManager.Active = shortcuts.Active = active;

    /// <summary>Leaves the world to whoever shows it, and comes back.</summary>
    public virtual void GiveWay(bool isAway)
    {
        // Works on the column's activity and not on the opacity, so a Show or a running fade in
        // the meantime doesn't bring the buttons back.
        column.Active = !isAway;
        HudRoom.Current.IsClosed = isAway;
    }

    public void Hide()
    {
        isHidden = true;
        canvasGroup.Opacity = 0;
    }

    /// <summary>
    /// Returns to the current share of the fade and not to 1: if a dialog has taken it to 0, the
    /// buttons stay invisible until Update raises it again.
    /// </summary>
    public void Show()
    {
        isHidden = false;
        canvasGroup.Opacity = shown;
    }

    /// <summary>Whoever speaks has the picture for himself.</summary>
    public void Update()
    {
        // A frame of 0.05 seconds gives a step of 0.05 / 0.25 = 0.2, so a whole fade takes five
        // such frames. When a dialog ends halfway, the share turns round from where it stands and
        // nothing jumps.
        var step = Stage.Current.Time.Delta / FadeTime;
        shown = Math.Clamp(shown + (DialogSystem.Existing?.ActiveDialog == true ? -step : step), 0, 1);
        if (!isHidden)
            canvasGroup.Opacity = shown;
    }

    /// <summary>What the overview shows in its middle when it opens.</summary>
    protected virtual Coord Here => Player.PlayerLocation.HomeLocation;

    void OnLOD3ButtonTapped()
    {
        AnalyticsSystem.Existing?.HudClicked("LOD3", false, 0, true, false);
        // Here is virtual: the home location by default, and over the world map the coordinate
        // that the camera last reported.
        LOD3System.OpenAt(Here);
    }

    /// <summary>In a wide window the buttons stand at its edges, and the land between them is free.</summary>
    protected override void SizeChanged()
    {
        // The free land on each side of the column. A window of 1600 with a column of 1000 leaves
        // 300, so the offset becomes 10 - 300 = -290 and the buttons move out to 10 from the
        // window's edge. A window of 1100 leaves 50, less than RoomOfButtons, and they stay 10
        // inside the column.
        var beside = (Box.ActualSize.X - column.Box.ActualSize.X) / 2;
        var fromEdge = beside < RoomOfButtons ? FromEdge : FromEdge - beside;
        (queueManager.Position, shortcuts.Position) = (new(fromEdge, TopOfButtons), new(-fromEdge, TopOfButtons));
    }

    protected override void Started()
    {
        // The room belongs to Game.Current and not to this element, so the flag may still hold
        // what an earlier GiveWay set.
        HudRoom.Current.IsClosed = false;
        foreach (var part in new Element[] { queueManager, shortcuts, chat, objective })
            HudRoom.Current.Add(part);
        // Must come before UpdateData, which compares against it: with the initial 0, convoys that
        // were home already would count as new arrivals.
        currentReturnedConvoys = Player.PlayerConvoys.ReturnedConvoys;
        FullscreenSystem.Instance?.FullscreenActivatedEvent.Subscribe(this, _ => Hide());
        FullscreenSystem.Instance?.FullscreenDeactivatedEvent.Subscribe(this, _ => Show());
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        Player.AllianceChangedEvent.Subscribe(this, _ => UpdateGuildHelpBadge());
        Player.PlayerBattleTrack.OnBaseUnderAttack.Subscribe(this, SoundAlarm);
        GameContextSystem.Existing?.OnInventoryCacheChanged.Subscribe(this, OnInventoryCacheChanged);
        GameContextSystem.Existing?.StartPopupsRoutine();
        // The subscriptions only tell of later changes, so the first values are fetched here.
        UpdateData();
    }

    /// <summary>
    /// Runs once from Started and again with each change of the player, so whatever is added here,
    /// or in an override, must bear repetition.
    /// </summary>
    protected virtual void UpdateData()
    {
        UpdateChatBadges();
        if (!HidesBadges)
            mail.Count = UnreadMail;
        daily.Active = Player.PlayerDailyReward.IsDailyRewardPopupUnlocked();
        daily.Count = Player.PlayerDailyReward.HasSomethingToTake() ? 1 : 0;
        foreach (var (group, button) in managers)
        {
            // Null leaves the button's count as it stands, while 0 is a count like any other and
            // is written.
            if (group.CountNews() is { } count)
                button.Count = count;
        }
        // What he has to give himself counts, too.
        UpdateGuildHelpBadge();
        events.ReloadBanner();
        CheckReturnedConvoys();
    }

    static void Open(QueueGroup group)
    {
        group.Report(isOpen: false);
        Destinations.QueueManager(group.Key);
    }

    void OnMessagesButtonTapped()
    {
        // The mail is counted afresh at the tap, so the report can differ from the badge while the
        // tutorial holds badges back.
        AnalyticsSystem.Existing?.HudClicked("Message", false, UnreadMail, false, true);
        AnalyticsSystem.Existing?.OpenInbox();
        FullscreenSystem.Instance?.ShowFullscreen(new InboxFullscreenController());
    }

    static void OnChatButtonTapped()
    {
        AnalyticsSystem.Existing?.HudClicked("Chat", false, ChatSystem.Existing?.TotalPipNotifications ?? 0, false, true);
        FullscreenSystem.Instance?.ShowFullscreen(new ChatFullscreenController());
    }

    void OnGuildHelpButtonTapped()
    {
        AnalyticsSystem.Existing?.HudClicked("Guild", false, guildNotificationCount, false, true);
        Destinations.AllianceHelp();
    }

    /// <summary>Counts the allies whom the player can still help.</summary>
    void UpdateGuildHelpBadge()
    {
        guildNotificationCount = Player.PlayerAlliance.WantedHelpCount;
        help.Count = guildNotificationCount;
    }

    static void SoundAlarm(AttackState attack)
    {
        if (attack == AttackState.Attacking)
            AudioSystem.Existing?.PlaySFX("Home_Alarm");
    }

    /// <summary>Something new lies in the main inventory.</summary>
    void OnInventoryCacheChanged(GameContextSystem context)
    {
        var items = context.CachedInventoryCategoryViewStatuses.Values.SelectMany(items => items);
        // One matching item is enough, because the badge shows a mark and not a number; the search
        // stops there.
        if (items.Any(item => IsInventoryCategory(DefinitionSystem.Instance.GetInventoryItemDefinition(item)?.Category ?? "")))
            inventory.Badge.SetExclamationPoint();
        else
            inventory.Badge.ToggleBadge(false);
    }

    /// <summary>
    /// A category that isn't in the table yields null, which equals no name, so its items don't
    /// raise the mark.
    /// </summary>
    static bool IsInventoryCategory(string categoryId) =>
        DefinitionSystem.Instance.Tables.InventoryCategories.Find(categoryId)?.InventoryType == "Main_Inventory";

    /// <summary>Whoever comes home while the scene is still being made does so silently: its sounds aren't there yet.</summary>
    void CheckReturnedConvoys()
    {
        var returned = Player.PlayerConvoys.ReturnedConvoys;
        // Only a rise is heard: from 2 to 5 plays the sound once, from 3 to 2 nothing. Without a
        // state system the scene counts as loaded.
        if (returned > currentReturnedConvoys && StateSystem.Existing is not { Loading: true })
            AudioSystem.Existing?.PlaySFX("UI_Notification_Ostrenn_Returned");
        // Stored even when no sound was played, so an arrival passed over during loading isn't
        // announced at the next refresh, and after a fall the next rise is measured from the lower
        // number.
        currentReturnedConvoys = returned;
    }
}

/// <summary>The shortcuts over the home base.</summary>
public sealed class LOD1HudController : HudController
{
    /// <summary>Nothing in a scene without them.</summary>
    public static LOD1HudController? Instance => Game.Current.Find<LOD1HudController>();

    /// <summary>
    /// Makes this the object that Instance finds; Destroyed takes it out again, so the two belong
    /// together.
    /// </summary>
    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);
}
