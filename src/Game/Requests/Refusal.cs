namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Kelvarn.InputHandling;
using Kelvarn.Store;
using Kelvarn.UI;
using Lingrel;
using Quorvel;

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
            IsOpen(error) ? Phrase.Key("NO_ANSWER_TITLE") : Find($"UNDONE_{script}") ?? Phrase.Key("GENERIC_ERROR_POPUP_TITLE"),
            Explain(error) ?? Phrase.Key("GENERIC_ERROR_POPUP_BODY"),
            way is not null,
            way?.Label ?? Phrase.Key("GENERIC_OK_CAPS"),
            way?.Go,
            Phrase.Key("GENERIC_OK_CAPS"));
    }

    /// <summary>Why the service won't; nothing when there are no words for that.</summary>
    public static Phrase? Explain(string error) => Find($"REFUSED_{error}");

    /// <summary>Only the answer got lost: what he wanted may have been done.</summary>
    public static bool IsOpen(string error) => error is nameof(Error.REQ_TIMEOUT) or nameof(Error.NET_CONN_DISCONNECT);

    static Phrase? Find(string key) => Localization.KeyExist(key.ToUpperInvariant()) ? Phrase.Key(key.ToUpperInvariant()) : default(Phrase?);

    static (Phrase Label, Action Go)? FindWay(string error) => error switch
    {
        "queue_full" when CameraControllerLOD1.Instance is { } camera
            && PlayerSystem.Instance.PlayerHomebase.TryGetCurrentBuildingUnderConstruction(out var building) =>
            (Phrase.Key("BUILDING_QUEUE_FULL_GO_LABEL"), () => camera.MoveCameraToPlotById(building.PlotInstanceId)),
        "not_enough_gold" or "not_enough_items" => (Phrase.Key("HUD_STORE"), () => StoreWays.Open(StoreMainDefinition.Gold)),
        _ => null,
    };
}
