namespace Kelvarn.UI;

using Lingrel;

/// <summary>Tells that the device must be unlocked before its keyboard can be used.</summary>
public sealed class KeyboardWorkaroundPopupController : Popup
{
    public KeyboardWorkaroundPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("UNLOCK_HOMESCREEN_PROMPT_TITLE"),
            Children =
            [
                new Paragraph(Phrase.Key("UNLOCK_HOMESCREEN_PROMPT_BODY")),
                new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = Ok },
            ],
        },
    ];

    public Action? OkCallback { get; set; }

    public void Ok()
    {
        OkCallback?.Invoke();
        Complete();
    }

    public void AsyncProcessCompleted() => Complete();

    public override void OnDismiss() => OkCallback?.Invoke();
}
