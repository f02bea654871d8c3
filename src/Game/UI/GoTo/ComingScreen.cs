namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// A screen that the game will have. Its buttons are there already and say that it opens soon. Who builds one takes it out
/// of here, and the compiler shows every button that led to it.
/// </summary>
/// <param name="Title">As its button is called.</param>
public sealed record ComingScreen(Phrase Title)
{
    public static readonly ComingScreen AllianceRooms = new(Phrase.Key("HUD_ALLIANCE"));

    /// <summary>Its buttons look as far away as it still is, so that a player taps first what he can use.</summary>
    public void Dim(params IEnumerable<Element> buttons)
    {
        foreach (var button in buttons)
            button.Object.Add(new Group { Opacity = 0.7f });
    }

    public void Open() =>
        PopupSystem.Instance.ShowStandardPopupRaw(
            Title.InCapitals, Phrase.Key("OPENS_SOON"), false, Phrase.Key("GENERIC_OK_CAPS"));
}
