namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A line to write in that says whether what stands there will do, and if not, why.</summary>
sealed class CheckedField : VerticalLayout
{
    readonly TextField input;
    readonly Label feedback;
    readonly Sign mark;
    string before = "";

    public CheckedField(string name, string labelKey, int limit)
    {
        Spacing = 4;
        AddChildren(
            new SectionTitle(Phrase.Key(labelKey)) { Height = 28 },
            input = new TextField
            {
                Name = name,
                Limit = limit,
                // Long names end before the mark, and in Arabic screens Latin ones begin behind it.
                Padding = new Edges(14, 4, 44, 4),
                Changed = OnChanged,
                Ended = _ => Ended?.Invoke(),
            },
            feedback = new Label("", TextKind.Caption) { Height = 26, Colour = Palette.Red });
        input.AddChildren(mark = new Sign("check", 26)
        {
            Place = Place.Right, Position = new(-10, 0), Colour = Palette.Green, Active = false,
        });
    }

    public bool IsValid { get; private set; }

    public string Value
    {
        get => input.Value;
        set => input.Value = value;
    }

    /// <summary>Something else stands there now.</summary>
    public Action? Changed { get; init; }

    public Action? Ended { get; init; }

    /// <summary>Shows a text that can't be changed.</summary>
    public void Fix(string text)
    {
        before = text;
        (input.Value, input.IsInteractable) = (text, false);
        Accept();
    }

    public void Accept() => Show(true, "");

    /// <param name="reasonKey">Empty where nothing stands yet.</param>
    public void Reject(string reasonKey) => Show(false, reasonKey.Length > 0 ? Phrase.Key(reasonKey) : "");

    void Show(bool isValid, Phrase reason) => (IsValid, mark.Active, feedback.Phrase) = (isValid, isValid, reason);

    void OnChanged(string text)
    {
        if (text == before)
            return;
        before = text;
        Show(false, "");
        Changed?.Invoke();
    }
}
