namespace XKCore;

using Kelvarn;

/// <summary>What popups need of the game that they are shown in.</summary>
public interface IPopupSystemDriver
{
    void OnCreated(Popup popup);

    void OnDestroyed(Popup popup);

    /// <summary>The text of a key.</summary>
    string GetLocalization(string key);
}

public sealed class PopupSystemDriverDefault : IPopupSystemDriver
{
    public Event<Popup> OnPopupShownEvent { get; } = new();

    public void OnCreated(Popup popup) => OnPopupShownEvent.Raise(popup);

    public void OnDestroyed(Popup popup) { }

    public string GetLocalization(string key) => Localization.Get(key);
}
