namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A battle of a sample player against a mission: up and down choose which.</summary>
public sealed class SampleBattleScene : Component, IUpdated
{
    int mission = 20;
    Component? battle;

    public SampleBattleScene() => Children =
    [
        new SampleBase(Open),
        new BattleSystem(),
        new FullscreenSystem(),
        new PopupSystem(),
        new BackKey(),
        new TopHudSystem(),
        new BottomHudSystem(),
    ];

    /// <summary>Nothing of it is still being loaded.</summary>
    public bool IsComplete => battle is not null && !Game.Current.Errands.AnyUnderway;

    public void Update()
    {
        // The player comes first.
        if (battle is null)
            return;
        if (Keys.WasPressed(Key.Up))
            Show(mission + 1);
        if (Keys.WasPressed(Key.Down))
            Show(mission - 1);
    }

    /// <param name="number">Of the mission, from 1.</param>
    public void Show(int number)
    {
        mission = Math.Clamp(number, 1, 30);
        Open();
    }

    void Open()
    {
        BattleSystem.Instance.InitializeBattleData("", SampleBattle.Against(mission));
        battle?.Object.Destroy();
        FullscreenSystem.Instance?.CloseCurrentFullscreen();
        TopHudSystem.Instance.HideCurrentHUD(true);
        BottomHudSystem.Instance.HideCurrentHUD(true);
        TopHudSystem.Instance.ShowHUD(TopHudSystem.battleHud, true);
        BottomHudSystem.Instance.ShowHUD(BottomHudSystem.battleHud, true);
        battle = new BattleScene();
        AddChildren(battle);
    }
}
