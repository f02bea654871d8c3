namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Engine;

/// <summary>Lets Escape lead out of popups and full screens, the uppermost first.</summary>
public sealed class BackKey : Component, IUpdated
{
    public void Update()
    {
        if (Keys.BackWasPressed)
            GoBack();
    }

    /// <summary>False when nothing was open. What refuses to be closed keeps what lies below it open, too.</summary>
    public static bool GoBack()
    {
        foreach (var type in new[] { PopupType.System, PopupType.Generic })
        {
            if (PopupSystem.Existing?.IsShowingPopup(type) == true)
            {
                PopupSystem.Instance.LeaveByKey(type);
                return true;
            }
        }
        if (FullscreenSystem.Instance is not { IsShowingFullscreen: true } fullscreens)
            return false;
        fullscreens.GoBack();
        return true;
    }
}
