namespace Kelvarn.Store;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Putting up a shield: one that is up would be lost, and after an attack none can be put up for a while.</summary>
public static class ShieldActivation
{
    const string sfxActivateShield = "LOD2_Shield_Active";

    static PlayerShield Shield => PlayerSystem.Instance.PlayerShield;

    /// <summary>Goes on when nothing speaks against it, or the player wants it all the same.</summary>
    public static void Ask(InventoryItemDefinition item, Action go)
    {
        if (Shield.HasActiveShield())
            PopupSystem.Instance.ShowCustomPopup(new ShieldConfirmationContentController(), new ShieldConfirmationPayload(go, item.Value));
        else if (Shield.HasActiveShieldPenalty())
            PopupSystem.Instance.ShowStandardPopupRaw(
                Phrase.Key("DEPARTMENT_NAME_SHIELD"),
                Phrase.Key(
                    "SHIELD_STORE_PENALTY_TEXT",
                    TimeUtility.TimeToDisplayFullFormatStringConverter(Shield.GetRemainingPenaltyTime())),
                false,
                Phrase.Key("GENERIC_OK_CAPS"));
        else
            go();
    }

    /// <summary>Until the service has answered, another tap puts up no other one: that would take the place of the first.</summary>
    /// <param name="completed">Comes also when the service refused, which the player is told.</param>
    public static void Activate(InventoryItemDefinition item, Action? completed = null)
    {
        var current = Game.Current.GetOrCreate<Asking>();
        if (current.IsOn)
        {
            completed?.Invoke();
            return;
        }
        current.IsOn = true;
        RequestSystem.Instance.ActivateShield(
            item.ItemKey,
            () =>
            {
                current.IsOn = false;
                Kelv.Systems.AudioSystem.Existing?.PlaySFX(sfxActivateShield);
                AnalyticsSystem.Existing?.ShieldUsed(item.ItemKey, 1);
                completed?.Invoke();
            },
            error =>
            {
                current.IsOn = false;
                Refusal.Show(error, "shield_activate");
                completed?.Invoke();
            });
    }

    sealed class Asking
    {
        public bool IsOn { get; set; }
    }
}

/// <param name="YesClickedAction">What the player wants to do.</param>
/// <param name="ItemValue">How long the new one lasts, in seconds.</param>
public sealed record ShieldConfirmationPayload(Action? YesClickedAction, int ItemValue);

/// <summary>Asks whether a new shield shall take the place of the one that is up, and tells how long each lasts.</summary>
public sealed class ShieldConfirmationContentController : Popup<ShieldConfirmationPayload>
{
    readonly Paragraph words;

    public ShieldConfirmationContentController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("DEPARTMENT_NAME_SHIELD"),
            Children =
            [
                words = new Paragraph(),
                new HorizontalLayout
                {
                    Spacing = 12,
                    Children =
                    [
                        new ActionButton(Tone.Grey) { Name = "No", Label = Phrase.Key("GENERIC_CANCEL_CAPS"), Grow = new(1, 0), Clicked = OnNoClicked },
                        new ActionButton { Name = "Yes", Label = Phrase.Key("ACTIVATE").InCapitals, Grow = new(1, 0), Clicked = OnYesClicked },
                    ],
                },
            ],
        },
    ];

    public override void StartPopup() => StartRoutine(Follow());

    public void OnYesClicked()
    {
        Complete();
        Data.YesClickedAction?.Invoke();
    }

    public void OnNoClicked() => Complete();

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            words.Phrase = Phrase.Key(
                "SHIELD_REPLACE_TEXT",
                TimeUtility.TimeToDisplayFullFormatStringConverter(PlayerSystem.Instance.PlayerShield.GetRemainingTime()),
                TimeUtility.TimeToDisplayFullFormatStringConverter(Data.ItemValue * 1000L));
            yield return Wait.For(0.5f);
        }
    }
}
