namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>A message with one button, or a question with two.</summary>
public sealed class GenericPopupController : Popup
{
    readonly Panel panel;
    bool isQuestion;

    public GenericPopupController() => Children = [panel = new Panel()];

    public Action? OkCallback { get; init; }

    public Action? CancelCallback { get; init; }

    public void SetData(Phrase title, Phrase body, Phrase ok, Phrase cancel, bool single)
    {
        isQuestion = !single;
        panel.Title = title;
        var buttons = new HorizontalLayout { Spacing = 12 };
        if (isQuestion)
        {
            buttons.AddChildren(new ActionButton(Tone.Grey)
            {
                Name = "Cancel",
                Label = cancel.InCapitals,
                Clicked = Cancel,
                Grow = new(1, 0),
            });
        }
        buttons.AddChildren(new ActionButton { Name = "Ok", Label = ok.InCapitals, Clicked = Ok, Grow = new(1, 0) });
        panel.AddChildren(new Scroller { Children = [new Paragraph(body)] }, buttons);
    }

    public void Ok()
    {
        OkCallback?.Invoke();
        Complete();
    }

    public void Cancel()
    {
        CancelCallback?.Invoke();
        Complete();
    }

    /// <summary>What the player was kept waiting for is done.</summary>
    public void AsyncProcessCompleted() => Complete();

    /// <summary>A message that was left counts as read, a question as declined.</summary>
    public override void OnDismiss() => (isQuestion ? CancelCallback : OkCallback)?.Invoke();
}
