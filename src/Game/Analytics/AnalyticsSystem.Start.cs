/*
 * Reports the player's first steps: starting the game, loading, intro video, tutorial, permissions
 * and taps on the menu bars. Some Telemetry calls here take the filled map as an argument, while
 * others take none or only an id; where details belong to those, Fill runs first so that the
 * shared map is ready when the call is made. Started calls ApplicationOpen, which also keeps a
 * lasting count of starts in the preferences.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Engine;

// The way into the game, lessons, notifications and the buttons of the bars.
public sealed partial class AnalyticsSystem
{
    public void ApplicationOpen()
    {
        // The login goes out before the count rises, so anything reading the count during this
        // call still sees the earlier starts only.
        Telemetry.OnLogin();
        Preferences.Current.SetInt(NumberOfAppOpens, Preferences.Current.GetInt(NumberOfAppOpens) + 1);
    }

    /// <summary>
    /// The funnel's name travels beside the map, not in it. The seconds are written as given,
    /// without the minimum of one that Spent applies.
    /// </summary>
    public void TrackLoadingProgress(string funnelEventName, string stepName, int seconds) =>
        Telemetry.TrackLoadingProcess(funnelEventName, Fill((TimeSpent, seconds), (StepName, stepName)));

    public void IntroVideoStarted(string fileName)
    {
        // The map is filled before the call because OnIntroVideoStarted takes no values; the
        // finished and skipped reports below keep the same order.
        Fill((VideoAction, VideoActionBegin), (TimeElapsed, 0), (VideoFileName, fileName));
        Telemetry.OnIntroVideoStarted();
    }

    public void IntroVideoFinished(string fileName, int timeElapsed)
    {
        Fill((VideoAction, VideoActionFinish), (TimeElapsed, timeElapsed), (VideoFileName, fileName));
        Telemetry.OnIntroVideoFinished();
    }

    public void IntroVideoSkipped(string fileName, int timeElapsed)
    {
        Fill((VideoAction, VideoActionSkip), (TimeElapsed, timeElapsed), (VideoFileName, fileName));
        Telemetry.OnIntroVideoSkipped();
    }

    public void OnPolicyPopupShow() => Telemetry.OnPolicyPopupShow();

    public void OnPlayClickedInPP() => Telemetry.OnPlayClickedInPP();

    /// <param name="previousEvent">When the step before was done, by the service's clock; below 1 when there was none.</param>
    public void TutorialStepCompleted(
        string eventId,
        string tutorialKey,
        int tutorialKeyOrder,
        string description,
        string tutorialVersion,
        long previousEvent,
        int idleTime)
    {
        // Idle time below 0 is raised to 0, as subtracting it would lengthen the step. With 40
        // seconds since the last step and 15 idle, 25 are told; a first step has nothing to
        // measure from and is told as 1.
        Fill(
            (TimeSpent, Spent(previousEvent < 1 ? 0 : SecondsSince(previousEvent), Math.Max(0, idleTime))),
            (TuteVersion, tutorialVersion),
            (TrackTutorialKey, tutorialKey),
            (TrackTutorialKeyOrder, tutorialKeyOrder),
            (Description, description));
        Telemetry.TrackTutorialProgress(eventId);
    }

    /// <summary>What is known of how the player came to the game.</summary>
    public void TrackInstallAttribution(Attribution attribution) => Telemetry.AttributionAttribute(Fill(
        ("acquisitionChannel", ""),
        ("attributionActivityKind", ""),
        ("attributionAdgroup", attribution.AdGroup),
        ("attributionCampaign", attribution.Campaign),
        ("attributionCostAmount", attribution.CostAmount ?? 0),
        ("attributionCostCurrency", attribution.CostCurrency),
        ("attributionCostType", attribution.CostType),
        ("attributionCreative", attribution.Creative),
        ("attributionNetwork", attribution.Network),
        ("attributionTrackerName", attribution.TrackerName),
        ("attributionTrackerToken", attribution.TrackerToken)));

    public void PushNotificationAccept() => Telemetry.PushNotificationsAccept();

    public void PushNotificationDeny() => Telemetry.PushNotificationsDeny();

    public void HqLevelUp(int hqLevel)
    {
        // Called for its effect: it empties the shared map and writes the resource totals, which
        // must be there before the level is reported.
        GetPlayerResourcesResources();
        Telemetry.HQLevelUp();
    }

    public void PlayerLevelUp() => Telemetry.PlayerLevelUp();

    public void HudClicked(string menu, bool isOpen, int notificationCount, bool sendIsOpen, bool sendNotificationCount)
    {
        Fill((MenuName, menu));
        // The flags decide whether an entry exists at all, so a menu without a counter is told
        // without one rather than with 0.
        if (sendNotificationCount)
            Add((NotificationCount, notificationCount));
        if (sendIsOpen)
            Add((MenuIsOpen, isOpen));
    }
}
