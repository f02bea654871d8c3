namespace Kelvarn.Shell;

using Kelv.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="BodyText">A text key, as are the two that follow.</param>
public sealed record UpgradePopupPayload(string BodyText, string TitleText, string ButtonText, Action? ActionButton);

/// <summary>This version may not play any more. It stays until there is a newer one.</summary>
public sealed class UpgradePopupController : Popup<UpgradePopupPayload>
{
    public override bool CanDismiss() => false;

    public override void StartPopup() => AddChildren(new UpgradePanel(Data, OnButtonClicked));

    public void OnButtonClicked() => Data.ActionButton?.Invoke();
}

/// <summary>The same, for whoever has only to say what its button does.</summary>
public sealed class UpgradeNeededPopup : Popup<Action>
{
    public override bool CanDismiss() => false;

    public override void StartPopup() => AddChildren(new UpgradePanel(VersionSystem.UpgradeNeeded, UpgradeAction));

    public void UpgradeAction() => Data?.Invoke();
}

sealed class UpgradePanel : Panel
{
    public UpgradePanel(UpgradePopupPayload words, Action clicked)
    {
        Title = Phrase.Key(words.TitleText);
        Children =
        [
            new Label(Phrase.Key(words.BodyText)) { Wraps = true, Overflow = Engine.Overflow.Show },
            new ActionButton(Tone.Amber) { Name = "upgrade", Label = Phrase.Key(words.ButtonText), Clicked = clicked },
        ];
    }
}
