namespace XKCore;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A message with one button, or a question with two. <see cref="PopupSystem.StandardPopup"/> begins one.</summary>
public sealed partial class StandardPopupController : Popup
{
    readonly Panel panel;
    readonly Paragraph bodyText;
    readonly ActionButton[] buttons;
    IReadOnlyList<Action> onDismissed = [];

    /// <param name="numButtons">One, or two.</param>
    public StandardPopupController(int numButtons)
    {
        buttons = [new ActionButton(), new ActionButton(Tone.Grey) { Active = numButtons == Builder.MAX_BUTTONS }];
        foreach (var button in buttons)
            button.Grow = new(1, 0);
        panel = new Panel
        {
            Children =
            [
                new Scroller { Children = [bodyText = new Paragraph()] },
                // The player's eye and hand end at what is to be done next.
                new HorizontalLayout { Spacing = 12, Children = [.. buttons.Reverse()] },
            ],
        };
        AddChildren(panel);
        Completed.Subscribe(this, completed =>
        {
            if (completed.CompleteType == CompleteType.DISMISSED)
                onDismissed.ToList().ForEach(Tell);
        });
    }

    /// <summary>Only if somebody has said what that means.</summary>
    public override bool CanDismiss() => onDismissed.Count > 0;

    /// <summary>What standard popups are made from.</summary>
    public sealed record Prefabs
    {
        public Func<StandardPopupController> OneButtonPrefab { get; init; } = () => new(1);

        public Func<StandardPopupController> TwoButtonsPrefab { get; init; } = () => new(2);

        public Func<StandardPopupController>? FindByNumButtons(int numButtons) => numButtons switch
        {
            1 => OneButtonPrefab,
            2 => TwoButtonsPrefab,
            _ => null,
        };
    }
}

/// <summary>What a button of a standard popup does besides its action.</summary>
[Flags]
public enum SPButtonOptions
{
    NONE = 0,

    /// <summary>Dismissing the popup does the same as the button.</summary>
    CALL_ON_DISMISS = 2,
}
