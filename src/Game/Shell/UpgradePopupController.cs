namespace Kelvarn.Shell;

using Kelvarn.UI;
using Lingrel;

/// <summary>This version may not play any more. It stays until there is a newer one.</summary>
public sealed class UpgradePopupController : Popup
{
    public UpgradePopupController() => AddChildren(new Panel
    {
        Title = Phrase.Key("UPGRADE_NEEDED_TITLE"),
        Children =
        [
            new Label(Phrase.Key("UPGRADE_NEEDED_DESCRIPTION")) { Wraps = true, Overflow = Engine.Overflow.Show },
            new ActionButton(Tone.Amber)
            {
                Name = "upgrade",
                Label = Phrase.Key("UPGRADE_NEEDED_BUTTON_TEXT"),
                Clicked = () => Browser.Open(Localization.Get("UPGRADE_NEEDED_URL_ANDROID")),
            },
        ],
    });

    public override bool CanDismiss() => false;
}
