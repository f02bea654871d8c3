namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>Decides which scene is open, and frames the way from one to the next.</summary>
public sealed class StateSystem : SystemComponent<StateSystem>
{
    bool hasSpinner;

    /// <summary>Shows that something is on its way for which the player has to wait.</summary>
    public void ShowActivityIndicator()
    {
        if (!hasSpinner)
            Log.Info("[StateSystem] has no activity indicator yet");
        hasSpinner = true;
    }

    public void HideActivityIndicator() { }
}
