namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// Takes the player to where a task can be done: a building, an empty plot, a place on the map, a screen. Missions, objectives
/// and events name the place by an action and a target.
/// </summary>
public sealed class ActionsSystem : SystemComponent<ActionsSystem>
{
    /// <summary>Nothing in a scene without the ways.</summary>
    public static new ActionsSystem? Instance => Existing;

    /// <summary>Goes there. <paramref name="close"/> closes the screen that was left.</summary>
    public void Action(string action, string target, Action? close) =>
        Log.Warning($"[ActionsController] Unhandled action: {action}");
}
