/*
 * Answers the state system when scenes change, when the player wants to leave and when the
 * connection is lost. Both ends of a scene change run a curtain animation through Move, which
 * holds IsReadyForSceneTransition at false until the animation reports its end. Leaving and
 * reconnecting go through popups.
 */
namespace XKCore;

using Kelvarn.Engine;

/// <summary>Draws the curtain between the scenes, and asks before anything ends.</summary>
sealed class HostStateDriver : IStateSystemDriver
{
    /// <summary>
    /// Null until ConfigureUI has run, which must therefore come before any transition or
    /// reconnect.
    /// </summary>
    LoadingController curtain = null!;

    public int ForceRestartTimeMinutes => 30;

    public bool IsReadyForSceneTransition { get; private set; } = true;

    public SceneState StartupSceneState => LibraryHost.Startup;

    public void ConfigureUI(Component loadingPrefab) => curtain = (LoadingController)loadingPrefab;

    public void BeginSceneStateTransition() => Move(curtain.StartAnimation);

    public void EndSceneStateTransition() => Move(curtain.StopAnimation);

    public void OnSceneStateChanged(SceneState oldState, SceneState newState) =>
        XKDebug.LogFormat(StateSystem.StateSystemTag, "from {0} to {1}", oldState, newState);

    public void OnBackButtonClicked(SceneState currentSceneState) => AskToLeave();

    /// <summary>
    /// Static, so that the page's Leave button can open the same question as the back button
    /// without holding the driver.
    /// </summary>
    public static void AskToLeave() => PopupSystem.Instance.StandardPopup()
        .SetTitle("QUIT_POPUP_TITLE")
        .SetBody("QUIT_POPUP_BODY")
        .SetPositiveButton("GENERIC_YES_CAP", Stage.Current.Window.Close)
        .SetNegativeButton("GENERIC_NO_CAP")
        .Show();

    /// <summary>
    /// Hands itself to Reconnect as the second callback, so this popup comes up again when that one
    /// is called.
    /// </summary>
    public void OnDisconnected() => PopupSystem.Instance.StandardPopup(PopupType.System)
        .SetTitle("RECONNECT_POPUP_TITLE")
        .SetBodyRaw(Localization.GetFormat("RECONNECT_POPUP_BODY", Localization.Get("GENERIC_RECONNECT")))
        // The service has forgotten in which rooms the player was, so everything begins anew.
        .SetPositiveButton(
            "GENERIC_RECONNECT", () => StateSystem.Instance.Reconnect(StateSystem.Instance.ForceRestart, OnDisconnected))
        .SetNoDefaultDismiss()
        .Show();

    public void OnReconnectStart() => curtain.ShowScreenBlocker();

    public void OnReconnectComplete() => curtain.HideScreenBlocker();

    void Move(Action<Action> animation)
    {
        // Set before the animation starts: if the animation called back at once, setting it
        // afterwards would leave it false for good.
        IsReadyForSceneTransition = false;
        animation(() => IsReadyForSceneTransition = true);
    }
}
