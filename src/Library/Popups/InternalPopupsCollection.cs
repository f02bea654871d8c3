namespace XKCore;

/// <summary>The open popups.</summary>
public sealed class InternalPopupsCollection
{
    /// <summary>In the order in which they were opened.</summary>
    readonly List<Popup> popups = [];

    /// <summary>One of them isn't ready to be seen.</summary>
    public bool IsLoading => popups.Exists(popup => popup.State < Kelvarn.UI.UILoadState.Preloaded);

    public void AddPopup(Popup popup) => popups.Add(popup);

    /// <returns>False when it wasn't open.</returns>
    public bool Remove(Popup popup) => popups.Remove(popup);

    public bool HasPopups(PopupType type) => GetCurrentPopup(type) is not null;

    public bool HasPopupsOfAnyType() => popups.Count > 0;

    public bool IsPopupExistAndNotClosing(Popup popup) => popups.Contains(popup);

    /// <summary>The one of this kind that was opened first.</summary>
    public Popup? GetCurrentPopup(PopupType type) => popups.Find(popup => popup.Type == type);

    public Popup? GetCurrentPopupOfAnyType() => FindTop(_ => true);

    /// <summary>The uppermost of those that are wanted.</summary>
    public Popup? FindTop(Func<Popup, bool> predicate) => popups.Where(predicate).MaxBy(popup => popup.SortingOrder);
}
