/*
 * Builds the bar at the foot of the window, keeps the numbers on its badges and reports each tap
 * to analytics before it opens a screen. Started subscribes to the scene, the player and the
 * alliance, and then applies their present state once. A change of the player runs
 * CheckForUpdates, which ends in CheckForGuildUpdates; a change of the alliance runs just the
 * latter. Both end in SetBadgesCount, which copies the count fields to the buttons. The toggle
 * follows the scene state, not the tap.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Store;
using Kelvarn.Systems;
using Lingrel;
using Quorvel.App;

/// <summary>The ways into the game: the world or the base, missions, alliance, heroes and store.</summary>
public sealed class GenericBottomHudController : BottomHud
{
    readonly BottomHudToggle bottomHudToggle;
    readonly NavigationButton missions;
    readonly NavigationButton alliance;
    readonly NavigationButton heroes;
    readonly UIGlint heroGlint;
    /// <summary>
    /// The three counts serve both the badges and the analytics. The click handlers read them at
    /// the time of the tap, so they report the latest count and not the one from construction.
    /// </summary>
    int heroNotificationCount;
    readonly Image ground;
    int guildNotificationCount;
    int missionsNotificationCount;

    public GenericBottomHudController()
    {
        (Place, Height, HudHeight) = (Place.FillBottom, NavigationBar.Full, 175);
        AddChildren(
            // Beyond the column, to the edges of a wide window.
            ground = new Image(Plates.Navigation) { Place = Place.FillBottom, Size = new(8000, NavigationBar.Full) },
            new NavigationBar
            {
                Children =
                [
                    bottomHudToggle = new BottomHudToggle { Name = "MapBase", Width = 222, Clicked = OnMapBaseToggleClicked },
                    missions = new NavigationButton("missions", Phrase.Key("HUD_MISSIONS"))
                    {
                        Name = "Missions", Clicked = () => Open(Destinations.Missions, "Missions", missionsNotificationCount),
                    },
                    alliance = new NavigationButton("alliance", Phrase.Key("HUD_ALLIANCE"))
                    {
                        Name = "Alliance", Clicked = () => Open(Destinations.Alliance, "Guild", guildNotificationCount),
                    },
                    heroes = new NavigationButton("heroes", Phrase.Key("HUD_HEROES"))
                    {
                        Name = "Heroes", Clicked = () => Open(Destinations.Heroes, "Heroes", heroNotificationCount),
                    },
                    new NavigationButton("store", Phrase.Key("HUD_STORE")) { Name = "Store", Clicked = OnStoreClicked },
                ],
            },
            new SaleNotificationController { Place = Place.BottomRight, Position = new(-10, NavigationBar.Full - 12) });
        // Has to come after the tree above, because heroes is assigned while that is being built.
        heroes.AddChildren(heroGlint = new UIGlint());
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

    /// <summary>
    /// Negative is downwards here, out of the window; the top HUD leaves with a positive offset.
    /// </summary>
    public override void AnimateOut(bool skipAnimation) => Slide(-HudHeight, skipAnimation, OnAnimateOutComplete);

    public override void ToggleBadges(bool active)
    {
        // The store is not among them, as it gets no count in this class.
        foreach (var button in new[] { missions, alliance, heroes })
            button.Badge.ToggleBadge(active);
    }

    public void SetMapBaseToggleState(SceneState scene)
    {
        // Any scene other than LOD1 lights the map side.
        if (scene == SceneState.LOD1)
            bottomHudToggle.ChooseBase();
        else
            bottomHudToggle.ChooseMap();
    }

    public void CheckForUpdates()
    {
        // Offline, the last counts stay as they are.
        if (!Manager.IsOnline)
            return;
        heroNotificationCount = HeroNotifications.Count();
        if (HeroNotifications.CanPromote())
            heroGlint.StartGlint();
        else
            heroGlint.StopGlint();
        // One badge for three sources: 2 objectives, 1 daily mission and 3 campaign rewards show
        // 6.
        missionsNotificationCount = Player.PlayerObjectives.UncollectedObjectiveCount
            + Player.PlayerDailyMissions.UncollectedMissionCount
            + Player.PlayerCampaigns.TotalUnclaimed;
        CheckForGuildUpdates();
    }

    public void CheckForGuildUpdates()
    {
        var alliance = Player.PlayerAlliance;
        // A member counts gifts and applications, so 2 gifts and 3 applications make 5. Whoever
        // has no alliance counts the invitations to one.
        guildNotificationCount = alliance.IsPlayerMemberGuild()
            ? alliance.PlayerGuildGift.Count + alliance.ApplicationCount
            : alliance.InvitationCount;
        SetBadgesCount();
    }

    protected override void Started()
    {
        HudRoom.Current.Add(ground);
        // Comes before the check for a player, so that the toggle follows the scene even when
        // there is none.
        if (StateSystem.Existing is { } state)
        {
            state.SceneStateChanged.Subscribe(this, SetMapBaseToggleState);
            SetMapBaseToggleState(state.CurrentSceneState);
        }
        if (PlayerSystem.Existing is not { } player)
            return;
        player.PlayerChangedEvent.Subscribe(this, _ => CheckForUpdates());
        player.AllianceChangedEvent.Subscribe(this, _ => CheckForGuildUpdates());
        // The events tell of later changes; this call fills the badges for the first time.
        CheckForUpdates();
    }

    void SetBadgesCount()
    {
        // While the tutorial hides badges, heroes and alliance are not written, but their fields
        // go on counting. Missions are shown regardless. Without a tutorial system the comparison
        // of null with true also lets all three through.
        if (TutorialSystem.Existing?.HideBadgeNotification != true)
        {
            heroes.Count = heroNotificationCount;
            alliance.Count = guildNotificationCount;
        }
        missions.Count = missionsNotificationCount;
    }

    static void OnMapBaseToggleClicked()
    {
        var isOnMap = StateSystem.Existing?.CurrentSceneState == SceneState.LOD2;
        // Reports where the tap leads, not where the player is: on the map it is "Base". The
        // slider moves once the scene state changes.
        AnalyticsSystem.Existing?.HudClicked(isOnMap ? "Base" : "Map", false, 0, false, false);
        if (isOnMap)
            StateSystem.Instance.LoadScene(SceneState.LOD1);
        else
            StateSystem.Instance.LoadScene(SceneState.LOD2);
    }

    static void OnStoreClicked()
    {
        AnalyticsSystem.Existing?.HudClicked("Store", false, 0, true, false);
        StoreWays.Open(StoreMainDefinition.Pack);
    }

    static void Open(Action open, string menu, int notificationCount)
    {
        AnalyticsSystem.Existing?.HudClicked(menu, false, notificationCount, false, true);
        open();
    }
}
