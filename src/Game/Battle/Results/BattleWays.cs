namespace Kelvarn.Battle;

using Kelv.Systems;

/// <summary>The ways out of a battle.</summary>
static class BattleWays
{
    /// <summary>To the scene that follows the battle; to the world map when there is none of that name.</summary>
    /// <param name="then">Called when the player sees it.</param>
    public static void Leave(BattleData battle, Action? then = null)
    {
        if (StateSystem.Existing is not { } states)
            return;
        var next = StateSystem.TryGetSceneState(battle.EndBattleScene, out var found) ? found : SceneState.LOD2;
        if (states.CurrentSceneState != next)
        {
            states.LoadScene(next, then);
            return;
        }
        TopHudSystem.Instance.ShowHUD(TopHudSystem.genericHud);
        BottomHudSystem.Instance.ShowHUD(BottomHudSystem.genericHud);
        FullscreenSystem.Instance?.DismissCurrentFullscreen();
        then?.Invoke();
    }
}
