namespace Kelvarn.Systems;

using Kelvarn.InputHandling;
using Kelvarn.UI;
using Lingrel;

/// <summary>Tells the player in words what did not happen and why, and leads him on where there is a way.</summary>
public static class Refusal
{
    /// <param name="error">What the service said, or the name of the error that kept the request from it.</param>
    public static void Show(string error) => Show(error, "");

    /// <param name="script">What he wanted, by the name of its script.</param>
    public static void Show(string error, string script)
    {
        // A lost connection tells about itself, over everything else.
        if (PopupSystem.Instance.IsShowingPopup(PopupType.System))
            return;
        var way = FindWay(error);
        PopupSystem.Instance.ShowStandardPopupRaw(
            FindText($"UNDONE_{script}", "GENERIC_ERROR_POPUP_TITLE"),
            FindText($"REFUSED_{error}", "GENERIC_ERROR_POPUP_BODY"),
            way is not null,
            way?.Label ?? Phrase.Key("GENERIC_OK_CAPS"),
            way?.Go,
            Phrase.Key("GENERIC_OK_CAPS"));
    }

    static Phrase FindText(string key, string otherwise)
    {
        key = key.ToUpperInvariant();
        return Phrase.Key(Localization.KeyExist(key) ? key : otherwise);
    }

    static (Phrase Label, Action Go)? FindWay(string error) => error switch
    {
        "queue_full" when CameraControllerLOD1.Instance is { } camera
            && PlayerSystem.Instance.PlayerHomebase.TryGetCurrentBuildingUnderConstruction(out var building) =>
            (Phrase.Key("BUILDING_QUEUE_FULL_GO_LABEL"), () => camera.MoveCameraToPlotById(building.PlotInstanceId)),
        "not_enough_gold" or "not_enough_items" => (Phrase.Key("HUD_STORE"), ComingScreen.Store.Open),
        _ => null,
    };
}
