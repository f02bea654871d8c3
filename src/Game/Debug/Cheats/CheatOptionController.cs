namespace Kelvarn.Debug;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Something to try out: what it is called, and what a tap does.</summary>
public sealed class CheatOptionController : Button
{
    readonly Label titleText;
    readonly Paragraph descriptionText;

    public CheatOptionController()
    {
        Object.Add(new Image(Plates.Row));
        Object.Add(new ButtonSFXController());
        Object.Add(new VerticalLayout { Padding = new Edges(16, 10), Spacing = 2 });
        AddChildren(titleText = new Label(), descriptionText = new Paragraph("", TextKind.Caption) { IsQuiet = true });
        Clicked = () => ClickedAction?.Invoke();
    }

    public string Title
    {
        get => titleText.Value;
        set => (Name, titleText.Phrase) = (Markup.Read(value), value);
    }

    public string Description
    {
        get => descriptionText.Value;
        set
        {
            descriptionText.Phrase = value;
            descriptionText.Active = value.Length > 0;
        }
    }

    public Action? ClickedAction { get; set; }

    /// <summary>The action gets the row, which may tell something else afterwards.</summary>
    public void SetUpSpecialOption(Action<CheatOptionController> action) => ClickedAction = () => action(this);
}
