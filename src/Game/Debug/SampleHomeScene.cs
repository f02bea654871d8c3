namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// The home base of a sample player, to be judged at every level and in every land: up and down change the level of his command
/// centre, left and right the land, and N turns day into night.
/// </summary>
public sealed class SampleHomeScene : Component, IUpdated
{
    static readonly string[] lands = ["grasslands", "desert", "arctic"];

    readonly SampleBase sample;
    Component? home;
    int land;

    public SampleHomeScene() => Children =
    [
        new SettingsSystem(),
        sample = new SampleBase(Open),
        new FullscreenSystem(),
        new PopupSystem(),
        new BackKey(),
        new TopHudSystem(),
        new BottomHudSystem(),
    ];

    /// <summary>Nothing of it is still being loaded.</summary>
    public bool IsComplete => home is not null && !Game.Current.Errands.AnyUnderway;

    public void Update()
    {
        if (home is null)
            return;
        if (Keys.WasPressed(Key.Up))
            Show(sample.CommandCenterLevel + 1);
        if (Keys.WasPressed(Key.Down))
            Show(sample.CommandCenterLevel - 1);
        if (Keys.WasPressed(Key.Right))
            Open(1);
        if (Keys.WasPressed(Key.Left))
            Open(lands.Length - 1);
        if (Keys.WasPressed(Key.N) && home.Object.FindBelow<ShaderHelper>() is { } light)
            light.NightTime = !light.NightTime;
    }

    void Open() => Open(0);

    /// <summary>A base that was smaller a moment ago has to be entered anew.</summary>
    void Show(int level)
    {
        sample.Show(Math.Clamp(level, 1, 30));
        Open(0);
    }

    void Open(int further)
    {
        land = (land + further) % lands.Length;
        home?.Object.Destroy();
        SampleBase.RepairHero();
        home = new HomeScene { FeatureZone = lands[land] };
        TopHudSystem.Instance.ShowHUD(TopHudSystem.genericHud);
        var bar = BottomHudSystem.Instance.ShowHUD(BottomHudSystem.genericHud);
        (bar as GenericBottomHudController)?.SetMapBaseToggleState(SceneState.LOD1);
        AddChildren(home);
    }
}
