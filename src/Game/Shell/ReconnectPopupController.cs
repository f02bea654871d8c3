namespace Kelvarn.Shell;

using Kelv.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>
/// Brings a lost connection back: once by itself, then three times when asked; after that only a new start helps.
/// </summary>
public sealed class ReconnectPopupController : Popup
{
    const int OfferedAttempts = 3;

    readonly Panel panel;
    readonly Paragraph body;
    readonly ActionButton button;
    int reconnectAttempts;

    // An answer may come when nobody waits for it any more.
    bool isOver;

    public ReconnectPopupController() => AddChildren(panel = new Panel
    {
        Active = false,
        Children = [body = new Paragraph(""), button = new ActionButton(Tone.Amber) { Name = "reconnect" }],
    });

    public override bool CanDismiss() => false;

    /// <summary>The player goes on with another device, from where a return by itself would throw him out.</summary>
    public bool IsElsewhere { get; init; }

    public override void StartPopup()
    {
        Completed.Subscribe(this, _ => isOver = true);
        if (IsElsewhere)
            OfferReconnect(Phrase.Key("RECONNECT_ELSEWHERE_BODY", Phrase.Key("GENERIC_RECONNECT")));
        else
            Reconnect();
    }

    void Reconnect()
    {
        button.IsInteractable = false;
        StateSystem.Instance.Reconnect(
            () =>
            {
                reconnectAttempts = 0;
                ReconnectArea();
            },
            () => OfferReconnect(Phrase.Key("RECONNECT_POPUP_BODY", Phrase.Key("GENERIC_RECONNECT"))));
    }

    void OfferReconnect(Phrase text) => Offer("RECONNECT_POPUP_TITLE", text, Reconnect);

    void ReconnectArea()
    {
        if (isOver)
            return;
        button.IsInteractable = false;
        StateSystem.Instance.ReconnectArea(
            Return, () => Offer("RECONNECT_AREA_POPUP_TITLE", Phrase.Key("RECONNECT_AREA_POPUP_BODY"), TryAreaAgain));
    }

    /// <summary>The connection may have been lost once more meanwhile.</summary>
    void TryAreaAgain()
    {
        if (Manager.IsOnline)
            ReconnectArea();
        else
            Reconnect();
    }

    void Return()
    {
        if (!isOver)
            Complete();
    }

    void Offer(string titleKey, Phrase text, Action again)
    {
        if (isOver)
            return;
        if (reconnectAttempts++ < OfferedAttempts)
            Show(titleKey, text, "GENERIC_RECONNECT", again);
        else
            Show("STARTUP_GAME_ERROR_TITLE", Phrase.Key("STARTUP_CONNECTION_ERROR_BODY"), "GENERIC_OK_CAPS", Restart);
    }

    void Show(string titleKey, Phrase text, string buttonKey, Action action)
    {
        panel.Active = button.IsInteractable = true;
        (panel.Title, body.Phrase, button.Label, button.Clicked) = (Phrase.Key(titleKey), text, Phrase.Key(buttonKey), action);
    }

    void Restart()
    {
        button.IsInteractable = false;
        Complete();
        StateSystem.Instance.ForceRestart();
    }
}
