/*
 * Shows a popup whose text, button and follow-up come from the info that it is opened with.
 * Started puts them into the controls, the button and the panel's close both end in Complete, and
 * Destroyed runs the caller's action.
 */
namespace Kelvarn.Alliance;

using Kelvarn.UI;
using Lingrel;

/// <param name="DeselectAction">Run when the player has read it.</param>
public sealed record JoinGuildPopupInfo(
    Phrase Message, Phrase Button, JoinGuildPopupController.JoinGuildPopupButtonType ButtonType, Action? DeselectAction = null);

/// <summary>Tells a player without an alliance what he misses, and leads him to those that he can join.</summary>
public sealed class JoinGuildPopupController : Popup<JoinGuildPopupInfo>
{
    readonly Paragraph message;
    readonly ActionButton button;

    public JoinGuildPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("HUD_ALLIANCE"),
            Close = OnClose,
            Children =
            [
                new GuildSign(16) { Height = 230 },
                message = new Paragraph(),
                button = new ActionButton { Name = "Ok", Height = 68, Clicked = OnButtonClick },
            ],
        },
    ];

    public enum JoinGuildPopupButtonType
    {
        Continue = 0,
        OpenGuildList = 1,
    }

    public void OnButtonClick()
    {
        // Completes in either case, before the alliance screen opens; with Continue the button
        // does no more than closing does.
        Complete();
        if (Data.ButtonType == JoinGuildPopupButtonType.OpenGuildList)
            GuildsFullscreenController.Open(new GuildsFullscreenController.GuildFullscreenData(ShowGuildWarning: false));
    }

    public void OnClose() => Complete();

    protected override void Started() => (message.Phrase, button.Label) = (Data.Message, Data.Button);

    /// <summary>
    /// Tied to the end of the popup and not to a button, so it runs whichever of the two was used;
    /// without data or an action it does nothing.
    /// </summary>
    protected override void Destroyed() => Data?.DeselectAction?.Invoke();
}
