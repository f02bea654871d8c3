/*
 * Shows a button while convoys are back and takes them all in on a click. Update decides whether
 * it is seen, and TakeIn locks it until the callback runs.
 */
namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Says that squads are back from their battles, and hands the player what they bring.</summary>
sealed class ReturnedSquads : Holder, IUpdated
{
    readonly ActionButton button;

    public ReturnedSquads()
    {
        (Name, Place, Position, Size) = ("ReturnedSquads", Place.Bottom, new(0, NavigationBar.Full + 162), new(340, 58));
        AddChildren(button = new ActionButton(Tone.Green)
        {
            Name = "TakeIn",
            Inset = 0,
            Icon = "convoy",
            Label = Phrase.Key("CLAIM_ALL_CONVOYS_POPUP_TITLE"),
            Clicked = TakeIn,
            Active = false,
        });
    }

    protected override void Started() => HudRoom.Current.Add(button);

    public void Update()
    {
        // A popup may ask the same of him.
        var isBack = PlayerSystem.Instance.PlayerConvoys.HasReturned && PopupSystem.Existing?.IsShowingPopup(PopupType.Generic) != true;
        // Acts only when the state flips. Setting both values on each update would unlock the
        // button while TakeIn still waits for its answer.
        if (button.Active != isBack)
            button.Active = button.IsInteractable = isBack;
    }

    void TakeIn()
    {
        // Locked before the request goes out, so that a second click does not send another.
        button.IsInteractable = false;
        PlayerSystem.Instance.PlayerConvoys.TakeInAll(error =>
        {
            button.IsInteractable = true;
            Refusal.Show(error);
        });
    }
}
