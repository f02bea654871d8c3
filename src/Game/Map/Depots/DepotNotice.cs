namespace Kelvarn.Map;

using Kelvarn.UI;
using Quorvel.App;

/// <summary>Tells the player, once, that there is nothing more to get in the depot that he looks at.</summary>
sealed class DepotNotice
{
    bool isShown;

    /// <returns>The title and the text that say why nobody digs there; nothing while one can.</returns>
    public static (string Title, string Body)? FindReason(WarDepotData depot)
    {
        if (!depot.Active)
            return ("WAR_DEPOT_INACTIVE_TITLE", "WAR_DEPOT_INACTIVE_BODY");
        return depot.DepletedTime > 0 && depot.DepletedTime < Manager.ServerNowUtc
            ? ("WAR_DEPOT_DEPLETED_TITLE", "WAR_DEPOT_DEPLETED_BODY")
            : null;
    }

    public void Check(WarDepotData depot, Action? read = null)
    {
        if (isShown || FindReason(depot) is not var (title, body))
            return;
        isShown = true;
        Unasked.Open(() => PopupSystem.Instance.ShowStandardPopup(title, body, dualAction: false, okCallback: read));
    }
}
