namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Shows one bar at the top of the window, by its name.</summary>
public sealed class TopHudSystem : SystemComponent<TopHudSystem>
{
    public TopHud? CurrentHud { get; private set; }

    public TopHud? ShowHUD(string HUDName, bool skipAnimation = false)
    {
        Log.Warning($"[TopHudSystem] there is no bar \"{HUDName}\" yet");
        return CurrentHud;
    }

    public void HideCurrentHUD(bool skipAnimation = false) => CurrentHud = null;

    public void SuppressCurrentHUD() => CurrentHud?.Active = false;

    public void UnSuppressCurrentHUD() => CurrentHud?.Active = true;
}

/// <summary>Shows one bar at the foot of the window, by its name.</summary>
public sealed class BottomHudSystem : SystemComponent<BottomHudSystem>
{
    public BottomHud? CurrentHud { get; private set; }

    public BottomHud? ShowHUD(string HUDName, bool skipAnimation = false)
    {
        Log.Warning($"[BottomHudSystem] there is no bar \"{HUDName}\" yet");
        return CurrentHud;
    }

    public void HideCurrentHUD(bool skipAnimation = false) => CurrentHud = null;

    public void SuppressCurrentHUD() => CurrentHud?.Active = false;

    public void UnSuppressCurrentHUD() => CurrentHud?.Active = true;

    public void ToggleBadges(bool active) => CurrentHud?.ToggleBadges(active);
}
