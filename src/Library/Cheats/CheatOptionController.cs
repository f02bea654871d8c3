/*
 * The rows of the menu, one controller for each kind of option. CheatOption.GenerateCheatInstance
 * makes a row from the option's template and calls Init, which ties the two together and fills in
 * the texts. A tap then reaches OnClick, where the kinds differ: a plain option runs its action, a
 * flag switches its stored value, and dropdowns and numbers open a popup that answers through a
 * callback. The rows keep no values of their own; flags and numbers live in the option and the
 * preferences.
 */
namespace XKCore;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>An option in the menu: what it is called and what it does. A tap does it.</summary>
public abstract class CheatOptionController : Button
{
    readonly Label titleText;
    readonly Label descriptionText;

    protected CheatOptionController()
    {
        Height = 66;
        Object.Add(new Image(Plates.Row));
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(14, 8), Spacing = 14 });
        AddChildren(
            new VerticalLayout
            {
                Grow = new(1, 0),
                Children = [titleText = new Label(), descriptionText = new Label("", TextKind.Caption) { IsQuiet = true }],
            },
            new Sign("play", 28) { Colour = Palette.Amber });
    }

    /// <summary>
    /// Null until Init has run, so a row can't handle a click before that. GenerateCheatInstance
    /// calls Init right after making the row.
    /// </summary>
    public CheatOption CheatOption { get; private set; } = null!;

    /// <summary>As markup.</summary>
    public Phrase Description
    {
        get => descriptionText.Phrase;
        protected set => descriptionText.Phrase = value;
    }

    public virtual void Init(CheatOption option, bool isActive)
    {
        CheatOption = option;
        Name = option.Title;
        titleText.Phrase = option.Title;
        ShowDescription();
        Active = isActive;
    }

    protected void ShowDescription() => Description = CheatOption.Description;

    /// <summary>The option may say something else afterwards.</summary>
    protected void Run(Action? action)
    {
        // Null when the option was given no action, or when the chosen text isn't among a
        // dropdown's actions; the row then stays as it is.
        if (action is null)
            return;
        action();
        ShowDescription();
    }
}

public sealed class CheatNoArgOptionController : CheatOptionController
{
    protected override void OnClick() => Run(CheatOption.ClickedAction);
}

public sealed class CheatDropdownOptionController : CheatOptionController
{
    protected override void OnClick()
    {
        // The cast relies on this row being made for a CheatDropdownOption, as that class's own
        // template does; another kind of option would throw here.
        var actions = ((CheatDropdownOption)CheatOption).CheatActions;
        PopupSystem.Instance.ShowPopup(
            () => new CheatDropdownOptionPopupController(),
            new CheatDropdownOptionPayload(CheatOption.Description, actions, item => Run(actions.GetValueOrDefault(item))));
    }
}

/// <summary>Tells whether its option is on, and switches it.</summary>
public sealed class CheatFlagOptionController : CheatOptionController
{
    public Colour EnabledColor { get; init; } = Palette.Green;

    public Colour DisabledColor { get; init; } = Palette.Red;

    CheatFlagOption Flag => (CheatFlagOption)CheatOption;

    /// <summary>
    /// The base shows the option's description, which names what a click would do;
    /// UpdateDescription then replaces it with the current state in colour.
    /// </summary>
    public override void Init(CheatOption option, bool isActive)
    {
        base.Init(option, isActive);
        UpdateDescription();
    }

    /// <summary>
    /// The three blocks aren't exclusive, and each one that applies flips the flag. An option must
    /// therefore set just one kind of handler, as the AddOption overloads do: with two, the flag
    /// would flip twice and end where it began.
    /// </summary>
    protected override void OnClick()
    {
        if (Flag.OnClickActionWithFlag is { } changed)
        {
            // Flips first, so that the handler gets the new state: a flag that was off is stored
            // as on, and the handler receives true.
            Flip();
            changed(Flag.IsFlagOptionEnabled());
        }
        // Needs both actions; with only one of them set, this block does nothing. The choice goes
        // by the state before the flip, so a flag that is on runs disable and is then stored as
        // off.
        if (Flag is { ClickEnableAction: { } enable, ClickDisableAction: { } disable })
        {
            (Flag.IsFlagOptionEnabled() ? disable : enable)();
            Flip();
        }
        if (Flag.ClickedAction is { } clicked)
        {
            // Runs while the old state is still stored; if it throws, the flag keeps its value.
            clicked();
            Flip();
        }
    }

    void Flip()
    {
        // Reads the preference anew instead of a cached state, so a change made elsewhere to the
        // same key counts.
        Flag.SetBoolOptionValue(!Flag.IsFlagOptionEnabled());
        UpdateDescription();
    }

    void UpdateDescription()
    {
        var (colour, word) = Flag.IsFlagOptionEnabled() ? (EnabledColor, "enabled") : (DisabledColor, "disabled");
        Description = $"{Flag.FlagDescription} <color=#{Miravoll.Utility.UserInterfaceUtility.Color32ToHex(colour)}>{word}</color>";
    }
}

/// <summary>Asks for a number.</summary>
public abstract class CheatNumberOptionController<T> : CheatOptionController where T : struct, IParsable<T>, IFormattable
{
    protected override void OnClick()
    {
        var option = (CheatNumberOption<T>)CheatOption;
        ShowPopup(option.NumberValue, value =>
        {
            // Stored before the action runs, so an action that reads the preference finds the new
            // number.
            option.SetValue(value);
            option.OnClickActionWithNumber?.Invoke(value);
        });
    }

    protected abstract void ShowPopup(T oldValue, Action<T> onNewValue);
}

public sealed class CheatIntOptionController : CheatNumberOptionController<int>
{
    protected override void ShowPopup(int oldValue, Action<int> onNewValue) => PopupSystem.Instance.ShowPopup(
        () => new CheatIntOptionPopupController(), new CheatIntOptionPayload(CheatOption.Description, oldValue, onNewValue));
}

public sealed class CheatFloatOptionController : CheatNumberOptionController<float>
{
    protected override void ShowPopup(float oldValue, Action<float> onNewValue) => PopupSystem.Instance.ShowPopup(
        () => new CheatFloatOptionPopupController(), new CheatFloatOptionPayload(CheatOption.Description, oldValue, onNewValue));
}
