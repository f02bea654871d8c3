namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The bar over a building in which something is being researched.</summary>
public sealed class ResearchProgressBarController : BuildingBar
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Button speedupButton;
    readonly Button helpButton;
    Action? speedupAction;
    Action? helpAction;

    public ResearchProgressBarController() : base(Tone.Blue, "research")
    {
        speedupButton = AddButton("SpeedUp", "speed_up", Tone.Amber, OnSpeedupClick);
        helpButton = AddButton("Help", "help", Tone.Blue, OnHelpClick);
    }

    public enum QuickButtons
    {
        Speedup,
        Help,
    }

    public void Load(string researchAssetKey, int height, Action? speedup, Action? help)
    {
        (speedupAction, helpAction) = (speedup, help);
        Raise(height);
        loadedAssets.Add(ResearchAsset.GetResearchSprite(researchAssetKey, Picture.Object.Id, ShowPicture));
        UpdateButtons(QuickButtons.Help);
    }

    public void UpdateButtons(QuickButtons button) =>
        (speedupButton.Active, helpButton.Active) = (button == QuickButtons.Speedup, button == QuickButtons.Help);

    public void OnSpeedupClick() => speedupAction?.Invoke();

    public void OnHelpClick() => helpAction?.Invoke();

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
