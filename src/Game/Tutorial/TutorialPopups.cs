namespace Kelvarn.Tutorial;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A word of advice over the game. It leaves by itself, at the latest when the player has followed the next arrow.</summary>
public sealed class TutorialHintPopup : TutorialScreen<TutorialStepArgs>, IUpdated
{
    readonly Panel box;
    readonly Button backgroundButton;
    readonly Paragraph body;
    TutorialHintDefinition? hint;
    float lifeTime;

    public TutorialHintPopup()
    {
        CanBeAutoDismissed = true;
        AddChildren(
            backgroundButton = new Button
            {
                Place = Place.Fill,
                Clicked = Finished,
                Active = false,
                Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
            },
            new Column { Children = [box = new Panel { Name = "Hint", Width = 560, Children = [body = new Paragraph { FontSize = 24 }] }] });
    }

    public void Update()
    {
        // One of which nobody knows what it says has done its work.
        if (hint is null || (hint.HintDuration > 0 && lifeTime > hint.HintDuration))
            Finished();
        lifeTime += Stage.Current.Time.Delta;
    }

    protected override void Started()
    {
        hint = DefinitionSystem.Instance.GetTutorialHintDefinition(Data.TutorialHintKey ?? "");
        if (hint is null)
            return;
        (box.Title, body.Phrase) = (Phrase.Key(hint.HintTitleLocalizationKey), Phrase.Key(hint.HintContentLocalizationKey));
        box.Position = new(0, hint.HintPopupOffsetY);
        backgroundButton.Active = !hint.IgnoreInputs;
    }
}

/// <summary>What the popup about a subject is opened with.</summary>
/// <param name="PopupId">Its row in the tables.</param>
/// <param name="Finished">Called once, when it has gone.</param>
public readonly record struct ContextualTutorialPopupPayload(string PopupId, Action? Finished = null);

/// <summary>Explains a subject of the game on a few pages with pictures, and somebody says a word about it.</summary>
public sealed class ContextualTutorialPopupController : Popup<ContextualTutorialPopupPayload>, IUpdated
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Panel panel;
    readonly Pager horizScroll;
    readonly PageDots dots;
    readonly ActionButton next;
    TutorialPopupDefinition? definition;
    bool loadedSFX, isClosed;

    public ContextualTutorialPopupController() => Children =
    [
        panel = new Panel
        {
            Close = OnCloseClicked,
            Children =
            [
                horizScroll = new Pager { Name = "Pages", Height = 520, Turned = _ => ShowPage() },
                dots = new PageDots { Chosen = page => horizScroll!.TurnTo(page) },
                next = new ActionButton { Name = "Next", Height = 68, Clicked = OnNextClicked },
            ],
        },
    ];

    public override void StartPopup()
    {
        definition = DefinitionSystem.Instance.GetTutorialPopupDefinition(Data.PopupId);
        if (definition is null)
        {
            OnCloseClicked();
            return;
        }
        panel.Title = Phrase.Key(definition.TitleLocalizationKey);
        if (definition.VoiceOverSFXName is { Length: > 0 } voice)
        {
            loadedAssets.Add(SFXAsset.GetSFXAudioData(voice, data =>
            {
                if (data is null || !IsAlive)
                    return;
                loadedSFX = true;
                AudioSystem.Existing?.LoadSFX(voice, data);
            }));
        }
        horizScroll.Load([.. definition.Pages.Select(page => new ContextualTutorialContentController(page, loadedAssets))], 0);
        ShowPage();
    }

    /// <summary>While a lesson runs the way back leads nowhere, but whoever has read enough may go.</summary>
    public void Update()
    {
        if (!IsUnread && !PopupSystem.Instance.CoversLessons && Keys.BackWasPressed && TutorialSystem.Existing?.IsActive == true)
            OnCloseClicked();
    }

    public override void OnShow()
    {
        if (loadedSFX)
            AudioSystem.Existing?.PlayVO(definition!.VoiceOverSFXName, true);
    }

    public override void OnDismiss() => Finish();

    public void OnCloseClicked()
    {
        Complete();
        Finish();
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    /// <summary>Its buttons can still be pressed while it leaves the screen.</summary>
    void Finish()
    {
        if (isClosed)
            return;
        isClosed = true;
        Data.Finished?.Invoke();
    }

    void OnNextClicked()
    {
        if (horizScroll.Page < horizScroll.Count - 1)
            horizScroll.TurnTo(horizScroll.Page + 1);
        else
            OnCloseClicked();
    }

    void ShowPage()
    {
        dots.Show(horizScroll.Page, horizScroll.Count);
        next.Label = Phrase.Key(horizScroll.Page < horizScroll.Count - 1 ? "TUTORIAL_NEXT_PAGE" : "TUTORIAL_UNDERSTOOD");
    }
}

/// <summary>One page: a picture, and below it what it shows.</summary>
sealed class ContextualTutorialContentController : Holder
{
    public ContextualTutorialContentController(TutorialPopupPagesDefinition page, AssetIdUtility loadedAssets)
    {
        var picture = new Photo { Name = "Picture", Place = Place.FillTop, Height = 360 };
        AddChildren(picture, new Paragraph(Phrase.Key(page.DescriptionLocalizationKey))
        {
            Place = Place.FillBottom,
            Size = new(-16, 140),
            Align = Anchor.Center,
            FontSize = 26,
        });
        loadedAssets.Add(ContextualTutorialAsset.GetSprite(page.HeaderImage, picture.Object.Id, sprite =>
        {
            if (picture.IsAlive && sprite is not null)
                picture.Sprite = sprite;
        }));
    }
}

/// <param name="Text">In the player's language.</param>
/// <param name="ContinueAction">The next try.</param>
public sealed record TutorialErrorData(Phrase Text, Action ContinueAction);

/// <summary>The end of a lesson couldn't be noted. It stays until the player tries again.</summary>
public sealed class TutorialErrorPopupController : Popup<TutorialErrorData>
{
    readonly Paragraph bodyText;

    public TutorialErrorPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("TUTORIAL_STEP_ERROR_POPUP_TITLE"),
            Children =
            [
                bodyText = new Paragraph(),
                new ActionButton { Name = "TryAgain", Label = Phrase.Key("GENERIC_TRY_AGAIN_CAPS"), Clicked = TryAgain },
            ],
        },
    ];

    public override void StartPopup() => bodyText.Phrase = Data.Text;

    public override bool CanDismiss() => false;

    public void TryAgain()
    {
        Complete();
        Data.ContinueAction();
    }
}
