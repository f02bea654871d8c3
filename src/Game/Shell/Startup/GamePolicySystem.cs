namespace Kelvarn.Shell;

using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player agrees to the rules once, before he enters the game.</summary>
public sealed class GamePolicySystem : SystemComponent<GamePolicySystem>
{
    const string CacheKey = "PrivacyPolicyAccepted";

    bool isAsked;

    public bool IsAccepted { get; private set; }

    public void SetAccepted()
    {
        Preferences.Current.SetInt(CacheKey, 1);
        Preferences.Current.Save();
        IsAccepted = true;
    }

    /// <summary>Asks once, as soon as the intro has left the screen.</summary>
    public void AskAfterIntro()
    {
        if (IsAccepted || isAsked)
            return;
        isAsked = true;
        if (VideoSystem.Instance.IsComplete)
            OnFirstStart();
        else
            VideoSystem.Instance.OnVideoEndEvent.Subscribe(this, _ => OnFirstStart());
    }

    protected override void Created()
    {
        base.Created();
        IsAccepted = Preferences.Current.GetInt(CacheKey) == 1;
    }

    void OnFirstStart()
    {
        if (IsAccepted)
            return;
        PopupSystem.Instance.ShowCustomPopup(new GamePolicyPopupController());
        AnalyticsSystem.Existing?.OnPolicyPopupShow();
    }
}

public sealed class GamePolicyPopupController : Popup
{
    public GamePolicyPopupController() => AddChildren(new Panel
    {
        Title = Phrase.Key("GAME_POLICY_TITLE"),
        Children =
        [
            new Paragraph(Phrase.Key("GAME_POLICY_BODY")),
            new HorizontalLayout
            {
                Spacing = 12,
                Children =
                [
                    new ActionButton(Tone.Grey)
                    {
                        Name = "policy",
                        Label = Phrase.Key("GAME_POLICY_PRIVACY"),
                        Grow = new(1, 0),
                        Clicked = OnPolicyClicked,
                    },
                    new ActionButton(Tone.Grey)
                    {
                        Name = "terms",
                        Label = Phrase.Key("GAME_POLICY_TERMS"),
                        Grow = new(1, 0),
                        Clicked = OnTermsClicked,
                    },
                ],
            },
            new ActionButton(Tone.Amber) { Name = "play", Label = Phrase.Key("GAME_POLICY_PLAY"), Clicked = OnPlayClicked },
        ],
    });

    public override bool CanDismiss() => false;

    static void OnPolicyClicked() => Browser.Open(Localization.Get("SETTINGS_PRIVATE_POLICY_URL"));

    static void OnTermsClicked() => Browser.Open(Localization.Get("SETTINGS_TERMS_OF_SERVICE_URL"));

    void OnPlayClicked()
    {
        GamePolicySystem.Instance.SetAccepted();
        Complete();
        AnalyticsSystem.Existing?.OnPlayClickedInPP();
    }
}
