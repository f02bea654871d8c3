namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The bar over the gate while those who defend it are being repaired.</summary>
public sealed class GateProgressBarController : BuildingBar
{
    readonly Button speedupButton;
    Action? speedupAction;

    public GateProgressBarController() : base(Tone.Red, "repair") =>
        speedupButton = AddButton("SpeedUp", "speed_up", Tone.Amber, OnSpeedupClick);

    public void Load(float height, Action? speedup)
    {
        speedupAction = speedup;
        Raise(height);
        EnableCompleteButton(true);
    }

    public void EnableCompleteButton(bool enable) => speedupButton.Active = enable;

    public void OnSpeedupClick() => speedupAction?.Invoke();
}

/// <summary>The bar over a building in which a hero is being repaired.</summary>
public sealed class HeroProgressBarController : BuildingBar
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Button speedupButton;
    Action? speedupAction;

    public HeroProgressBarController() : base(Tone.Red, "hero") =>
        speedupButton = AddButton("SpeedUp", "speed_up", Tone.Amber, OnSpeedupClick);

    public enum QuickButtons
    {
        Speedup,
    }

    public void Load(string heroKey, int height, Action? speedup)
    {
        speedupAction = speedup;
        Raise(height);
        if (DefinitionSystem.Instance.GetHeroDefinition(heroKey) is { } hero)
            loadedAssets.Add(HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, Picture.Object.Id, ShowPicture));
        UpdateButtons(QuickButtons.Speedup);
    }

    public void UpdateButtons(QuickButtons button) => speedupButton.Active = button == QuickButtons.Speedup;

    public void OnSpeedupClick() => speedupAction?.Invoke();

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
