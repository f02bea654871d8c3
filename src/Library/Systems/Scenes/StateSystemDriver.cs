namespace XKCore;

using Kelvarn.Engine;

public interface IStateSystemDriver
{
    /// <summary>Whoever was away for so many minutes begins anew.</summary>
    int ForceRestartTimeMinutes { get; }

    /// <summary>Asked each frame before and after a change of scenes: false holds it back, while a loading screen moves.</summary>
    bool IsReadyForSceneTransition { get; }

    /// <summary>The scene that brings the player in.</summary>
    SceneState StartupSceneState { get; }

    /// <param name="loadingPrefab">The loading screen.</param>
    void ConfigureUI(Component loadingPrefab);

    void BeginSceneStateTransition();

    /// <summary>The new scene has what it needs.</summary>
    void EndSceneStateTransition();

    void OnSceneStateChanged(SceneState oldState, SceneState newState);

    /// <summary>The player wants to leave, and no popup is open that he could mean.</summary>
    void OnBackButtonClicked(SceneState currentSceneState);

    void OnDisconnected();

    void OnReconnectStart();

    void OnReconnectComplete();
}

public sealed class StateSystemDriverDefault : IStateSystemDriver
{
    public int ForceRestartTimeMinutes => Note("ForceRestartTimeMinutes", 0);

    public bool IsReadyForSceneTransition => Note("IsReadyForSceneTransition", true);

    public SceneState StartupSceneState => Note("get StartupSceneState", new SceneState(""));

    public void ConfigureUI(Component loadingPrefab) => Note("ConfigureUI");

    public void BeginSceneStateTransition() => Note("BeginSceneStateTransition");

    public void EndSceneStateTransition() => Note("EndSceneStateTransition");

    public void OnSceneStateChanged(SceneState oldState, SceneState newState) =>
        Note("OnSceneStateChanged. oldState: {0}, newState {1}", oldState, newState);

    public void OnBackButtonClicked(SceneState currentSceneState) => Note("OnBackButtonClicked");

    public void OnDisconnected() => Note("OnDisconnected");

    public void OnReconnectStart() => Note("OnReconnectStart");

    public void OnReconnectComplete() => Note("OnReconnectComplete");

    static void Note(string text, params ReadOnlySpan<object?> args) => XKDebug.LogFormat(StateSystem.StateSystemTag, text, args);

    static T Note<T>(string text, T answer)
    {
        Note(text);
        return answer;
    }
}
