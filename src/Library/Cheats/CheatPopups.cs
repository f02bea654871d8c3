/*
 * The popups that the menu uses: one to enter a number, one to choose from a list, and the
 * fullscreen menu itself. The option rows open the first two with a payload that carries the
 * title, the content and a callback. StartPopup fills the controls from that payload, and Confirm
 * calls back before completing the popup, while closing the panel completes it without calling
 * back. The fullscreen menu takes no payload: it has CheatSystem build the headings when it starts
 * and clear them when it is destroyed.
 */
namespace XKCore;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <param name="OnNewValue">Called when the player has confirmed one.</param>
public record CheatNumberPayload<T>(string TitleText, T OldValue, Action<T> OnNewValue);

public sealed record CheatIntOptionPayload(string TitleText, int OldValue, Action<int> OnNewValue)
    : CheatNumberPayload<int>(TitleText, OldValue, OnNewValue);

public sealed record CheatFloatOptionPayload(string TitleText, float OldValue, Action<float> OnNewValue)
    : CheatNumberPayload<float>(TitleText, OldValue, OnNewValue);

/// <param name="Items">In the order in which the player reads them.</param>
public sealed record CheatDropdownOptionPayload(
    string TitleText, OrderedDictionary<string, Action> Items, Action<string> OnItemSelected);

/// <summary>A question that only its own buttons close.</summary>
public abstract class CheatPopup<T> : Popup<T>
{
    readonly Panel panel;

    /// <param name="input">Where the answer is entered.</param>
    protected CheatPopup(Element input)
    {
        // Has no click handler yet; each derived constructor has to set one.
        Confirm = new ActionButton { Name = "Confirm", Icon = "check" };
        AddChildren(panel = new Panel { Close = Complete, Children = [input, Confirm] });
    }

    protected ActionButton Confirm { get; }

    protected string Title
    {
        set => panel.Title = value;
    }

    public override bool CanDismiss() => false;
}

/// <summary>Asks for a number. What is none can't be confirmed.</summary>
public abstract class CheatNumberPopupController<T, TPayload> : CheatPopup<TPayload>
    where T : struct, IParsable<T>, IFormattable
    where TPayload : CheatNumberPayload<T>
{
    readonly TextField inputField;

    protected CheatNumberPopupController() : this(new TextField { Name = "Number" })
    {
    }

    /// <summary>
    /// The public constructor makes the field and passes it here, so that the same object can go to
    /// the base panel and be kept in inputField.
    /// </summary>
    CheatNumberPopupController(TextField input) : base(input)
    {
        inputField = input;
        inputField.Changed = _ => Confirm.IsInteractable = Read() is not null;
        Confirm.Clicked = Add;
    }

    /// <summary>
    /// The title and old number are set here because the popup's constructor gets no payload.
    /// </summary>
    public override void StartPopup()
    {
        Title = Data.TitleText;
        // Written in the current culture because Read parses in the same one: with a decimal
        // comma, 1.5 appears as 1,5 and is read back as 1.5.
        inputField.Value = Data.OldValue.ToString(null, CultureInfo.CurrentCulture);
    }

    void Add()
    {
        // Parses again rather than relying on the button's state, so the callback only ever gets a
        // number.
        if (Read() is not { } value)
            return;
        Data.OnNewValue(value);
        Complete();
    }

    /// <summary>
    /// Null for empty text, for letters and for what the type can't hold: 3000000000 is no int, so
    /// it can't be confirmed there.
    /// </summary>
    T? Read() => T.TryParse(KelvInputField.WithEnglishDigits(inputField.Value), CultureInfo.CurrentCulture, out var value) ? value : null;
}

public sealed class CheatIntOptionPopupController : CheatNumberPopupController<int, CheatIntOptionPayload>;

public sealed class CheatFloatOptionPopupController : CheatNumberPopupController<float, CheatFloatOptionPayload>;

/// <summary>Asks for one of several things.</summary>
public sealed class CheatDropdownOptionPopupController : CheatPopup<CheatDropdownOptionPayload>
{
    readonly Choice dropdown;

    public CheatDropdownOptionPopupController() : this(new Choice { Name = "Choice" })
    {
    }

    CheatDropdownOptionPopupController(Choice choice) : base(choice)
    {
        dropdown = choice;
        Confirm.Clicked = Select;
    }

    public override void StartPopup()
    {
        Title = Data.TitleText;
        dropdown.Options = [.. Data.Items.Keys];
        // With no items there is nothing to index in Select, so Confirm stays off.
        Confirm.IsInteractable = Data.Items.Count > 0;
    }

    void Select()
    {
        // The choice gives a position, and the callback wants the text. Options were filled from
        // the keys of Items in order, so the text is also a key there.
        Data.OnItemSelected(dropdown.Options[dropdown.Value]);
        Complete();
    }
}

/// <summary>The menu with everything that developers can try out.</summary>
public sealed class CheatOptionsFullscreenController : Popup
{
    readonly VerticalLayout categories;

    public CheatOptionsFullscreenController() => AddChildren(new Panel
    {
        Title = "Cheats",
        Close = OnCloseClicked,
        Children = [new Scroller { Children = [categories = new VerticalLayout { Name = "Categories", Spacing = 8 }] }],
    });

    public override void StartPopup() => CheatSystem.Instance.GenerateCheatCategoryControllers(categories.Object);

    /// <summary>
    /// Only completes the popup; the headings are cleared in Destroyed, so they go by whichever way
    /// the menu ends.
    /// </summary>
    public void OnCloseClicked() => Complete();

    protected override void Destroyed()
    {
        // Uses Existing, which may be null, so that the menu can still be destroyed when there is
        // no CheatSystem any more.
        CheatSystem.Existing?.ClearGeneratedControllers(categories.Object);
        base.Destroyed();
    }
}
