namespace Kelvarn.Systems;

using Kelvarn.UI;
using Lingrel;

/// <summary>Tells the player in words why something did not happen.</summary>
public static class Refusal
{
    /// <param name="error">What the service said, or the name of the error that kept the request from it.</param>
    public static void Show(string error)
    {
        var reason = $"REFUSED_{error.ToUpperInvariant()}";
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("GENERIC_ERROR_POPUP_TITLE"),
            Localization.KeyExist(reason) ? Phrase.Key(reason) : Phrase.Key("GENERIC_ERROR_POPUP_BODY"),
            false,
            Phrase.Key("GENERIC_OK_CAPS"));
    }
}
