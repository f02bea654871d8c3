namespace Kelvarn.Shell;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Map;

/// <summary>What each scene is made of.</summary>
static class Scenes
{
    public static Func<Component> Of(SceneState state) => state switch
    {
        SceneState.STARTUP => () => new StartupController(),
        SceneState.LOD1 => () => new HomeScene(),
        SceneState.LOD2 => () => new MapScene(),
        SceneState.BATTLE => () => new BattleScene(),
        SceneState.BATTLE_TEST => () => new BattleTestController(),
        _ => throw new ArgumentOutOfRangeException(nameof(state)),
    };
}
