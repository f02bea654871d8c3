namespace XKCore;

using Kelvarn.Cheats;
using Kelvarn.Engine;

/// <summary>Something that developers can try out from a menu.</summary>
/// <param name="template">Makes its row there.</param>
public abstract class CheatOption(Func<CheatOptionController> template)
{
    public string Title { get; private set; } = "";

    public string Description { get; protected set; } = "";

    public CheatCategory Category { get; internal set; }

    public Func<CheatOptionController> CheatOptionTemplate { get; init; } = template;

    public Action? ClickedAction { get; set; }

    public void Init(string title, string description) => (Title, Description) = (title, description);

    /// <summary>For an action that has to know by which option it was called.</summary>
    public void SetUpSpecialOption(Action<CheatOption> action) => ClickedAction = () => action(this);

    public CheatOptionController GenerateCheatInstance(SceneObject parent, bool isActive)
    {
        var row = Stage.Current.Instantiate(CheatOptionTemplate, parent);
        row.Init(this, isActive);
        return row;
    }
}

/// <summary>Simply does something.</summary>
public sealed class CheatNoArgOption() : CheatOption(() => new CheatNoArgOptionController());

/// <summary>Does one of several things.</summary>
public sealed class CheatDropdownOption() : CheatOption(() => new CheatDropdownOptionController())
{
    /// <summary>By what the player reads, in the order in which he does.</summary>
    public OrderedDictionary<string, Action> CheatActions { get; init; } = [];
}

/// <summary>Is on or off, also after the program has ended.</summary>
public sealed class CheatFlagOption() : CheatOption(() => new CheatFlagOptionController())
{
    public string FlagDescription { get; private set; } = "";

    /// <summary>Under which key it is remembered.</summary>
    public string BoolOptionPref { get; private set; } = "";

    public Action? ClickEnableAction { get; set; }

    public Action? ClickDisableAction { get; set; }

    public Action<bool>? OnClickActionWithFlag { get; set; }

    /// <summary>The description tells what a click would do.</summary>
    public void Init(string title, string description, string preference)
    {
        (FlagDescription, BoolOptionPref) = (description, preference);
        Init(title, $"{description} {(IsFlagOptionEnabled() ? "Disable" : "Enable")}");
    }

    public bool IsFlagOptionEnabled() => CheatSystem.GetBoolValue(BoolOptionPref);

    public void SetBoolOptionValue(bool flag) => CheatSystem.SetBoolValue(BoolOptionPref, flag);
}
