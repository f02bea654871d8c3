namespace Kelv.Systems;

using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Leads new players through their first steps.</summary>
public sealed class TutorialSystem : SystemComponent<TutorialSystem>
{
    /// <summary>Whether a lesson runs. Some requests are then answered here instead of by the service.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Waits for what happens on a screen, such as "TroopsTrained"; none while no lesson does.</summary>
    public Action<string>? TutorialAction { get; set; }

    public void StartMainTutorial() { }

    /// <summary>Goes on with the lesson that the player left.</summary>
    public void RestartTutorial() { }

    /// <summary>Whoever sees his base for the first time is received there. Nobody has to tap to get on.</summary>
    public static void Welcome()
    {
        const string welcome = "welcome";
        const float readingTime = 4;
        if (PlayerSystem.Instance.PlayerCampaigns.GetProgress(welcome) > 0)
            return;
        RequestSystem.Instance.TrackPlayerEvent(new Dictionary<string, int> { [welcome] = 1 });
        DialogSystem.Existing?.RunDialog(welcome, null, readingTime);
    }

    /// <summary>The game begins anew: the lesson waits for <see cref="RestartTutorial"/>.</summary>
    public void RestartRequired() { }

    /// <summary>Counts of what waits would lead a new player away from his lesson.</summary>
    public bool HideBadgeNotification => false;

    /// <summary>The home base while it is open, for lessons that point at something there.</summary>
    public LOD1Controller? LOD1ControllerInstance { get; set; }
}
