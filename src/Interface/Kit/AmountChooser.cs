namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// How many of what there is: by a slider, one by one, or as a number. It is at least one, and none only when there is none.
/// </summary>
public sealed class AmountChooser : Element
{
    readonly AmountSlider slider;
    readonly StepButton fewer;
    readonly StepButton more;
    readonly TextField field;
    readonly Label of;

    public AmountChooser()
    {
        Height = 56;
        Object.Add(new ReadingLine { Spacing = 10 });
        AddChildren(
            fewer = new StepButton("-") { Name = "Fewer", Clicked = () => Choose(Amount - 1) },
            slider = new AmountSlider { Name = "Amount", IsWhole = true, Grow = new(1, 0), Moved = to => Choose((int)to) },
            more = new StepButton("+") { Name = "More", Clicked = () => Choose(Amount + 1) },
            field = new TextField { Name = "Number", Width = 84, IsNumeric = true, Limit = 9, Changed = Read, Ended = _ => Write() },
            of = new Label { IsQuiet = true });
        field.Label.Align = Anchor.Right;
    }

    /// <summary>Whenever the player chooses another amount.</summary>
    public Action? Changed { get; set; }

    public int Amount { get; private set; }

    /// <summary>How many there are.</summary>
    public int Limit { get; private set; }

    /// <summary>An amount beyond the limits becomes the nearest that is within.</summary>
    public void Show(int amount, int limit)
    {
        (Limit, Amount) = (limit, Math.Min(Math.Max(amount, 1), limit));
        slider.Max = Math.Max(limit, 1);
        slider.Show(Amount);
        slider.IsInteractable = field.IsInteractable = limit > 0;
        (fewer.IsInteractable, more.IsInteractable) = (Amount > 1, Amount < limit);
        // Nobody loses what he is typing, unless there isn't as much.
        if (!field.IsFocused || field.Number > limit)
            Write();
        of.Value = $"/{limit}";
    }

    void Choose(int amount)
    {
        Show(amount, Limit);
        Write();
        Changed?.Invoke();
    }

    void Write() => field.Number = Amount;

    /// <summary>With every digit, so that each button does what it says at that moment.</summary>
    void Read(string text)
    {
        if (!field.IsFocused)
            return;
        var before = Amount;
        Show(field.Number ?? 0, Limit);
        if (Amount != before)
            Changed?.Invoke();
    }

    sealed class StepButton : Button
    {
        public StepButton(string sign)
        {
            Size = new(56);
            var plate = Object.Add(new Image(Plates.Button(Tone.Grey)));
            Object.Add(new ButtonSFXController());
            var label = new Label(sign, TextKind.Title) { Inset = 0, Align = Anchor.Center };
            AddChildren(label);
            StateChanged = state =>
            {
                plate.Colour = state switch
                {
                    ControlState.Pressed => Palette.Pressed,
                    ControlState.Off => Colour.Hex("909090"),
                    _ => Colour.White,
                };
                label.Colour = state == ControlState.Off ? Palette.Quiet : Palette.Text;
            };
        }
    }
}
