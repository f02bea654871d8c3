namespace Kelvarn.Systems;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Where windows that ask for a confirmation were once shown. Screens now ask by popups of their own.</summary>
public sealed class ConfirmationSystem : SystemComponent<ConfirmationSystem>
{
    public static new ConfirmationSystem? Instance => Existing;

    public void UpdateRefundAmount(string refundAmount) { }

    public void UpdateConfirmationWindowVM() { }

    public void UpdateResourceAmountAndRemainingTime(string amount, string time) { }

    public void ShowConfirmationWindow(ConfirmWindowData confirmWindowData, double remainingTime) { }

    public void ShowConfirmationWindow(ConfirmWindowData confirmWindowData, bool showFinalUI) { }

    public void ShowAllianceConfirmationWindow(AllianceConfirmWindowData confirmWindowData) { }

    public void SetRigthTimeLabelVisible(bool visibleRigthTime) { }
}
