/*
 * The part of CheatSystem through which options are registered and their values read. Each
 * AddOption overload makes the kind of option that fits its arguments and passes it through Add,
 * directly or by way of AddFlag or AddNumber. Add refuses a duplicate title, prepares the option
 * and files it under its category. The static getters and setters go straight to the preferences
 * by key, while the instance getters first look up a registered option by category and title.
 * ActivateCheat sends a cheat's name to the service.
 */
namespace XKCore;

using Kelvarn.Cheats;
using Kelvarn.Engine;
using Kelvarn.Player;

// How options are added, and what they are set to.
public sealed partial class CheatSystem
{
    public static int GetIntValue(string preference) => Preferences.Current.GetInt(preference);

    public static float GetFloatValue(string preference) => Preferences.Current.GetFloat(preference);

    /// <summary>
    /// Flags are stored as ints, 1 for on and 0 for off. Anything above zero counts as on, so a
    /// stored -1 reads as off.
    /// </summary>
    public static bool GetBoolValue(string preference) => GetIntValue(preference) > 0;

    public static void SetIntValue(string preference, int value) => Preferences.Current.SetInt(preference, value);

    public static void SetFloatValue(string preference, float value) => Preferences.Current.SetFloat(preference, value);

    public static void SetBoolValue(string preference, bool value) => SetIntValue(preference, value ? 1 : 0);

    /// <summary>
    /// Gives 0 when there is no such option or when it is of another kind, so a 0 doesn't prove
    /// that the option exists. GetFloatValue does the same.
    /// </summary>
    public int GetIntValue(CheatCategory category, string title) =>
        (Find(category, title) as CheatIntInputOption)?.GetValue() ?? 0;

    public float GetFloatValue(CheatCategory category, string title) =>
        (Find(category, title) as CheatFloatInputOption)?.GetValue() ?? 0;

    /// <summary>
    /// False also for an unknown title and for an option that is no flag.
    /// </summary>
    public bool IsCheatEnabled(CheatCategory category, string title) =>
        (Find(category, title) as CheatFlagOption)?.IsFlagOptionEnabled() == true;

    /// <summary>
    /// May come before or after the category's options: CreateCategory leaves an existing category
    /// alone, and only the description is replaced.
    /// </summary>
    public void AddCheatCategory(CheatCategory category, string description)
    {
        CreateCategory(category);
        cheatCategories[category].Description = description;
    }

    /// <summary>
    /// The overloads are told apart by argument types alone. With a preference key, a default of 1
    /// makes an int option and 1f a float option, so changing a literal can change the kind of
    /// number that is stored.
    /// </summary>
    public void AddOption(CheatCategory category, string title, string description, Action action) =>
        Add(category, title, new CheatNoArgOption { ClickedAction = action }, option => option.Init(title, description));

    /// <param name="cheatName">What the service shall do.</param>
    public void AddOption(CheatCategory category, string title, string description, string cheatName) =>
        AddOption(category, title, description, () => ActivateCheat(cheatName));

    /// <param name="actions">One of them is chosen, by its text.</param>
    public void AddOption(CheatCategory category, string title, string description, OrderedDictionary<string, Action> actions) =>
        Add(category, title, new CheatDropdownOption { CheatActions = actions }, option => option.Init(title, description));

    /// <param name="action">Gets what the player has entered.</param>
    public void AddOption(
        CheatCategory category, string title, string description, string preference, int defaultValue, Action<int>? action) =>
        AddNumber(category, title, description, preference, defaultValue, action, new CheatIntInputOption());

    /// <inheritdoc cref="AddOption(CheatCategory, string, string, string, int, Action{int})"/>
    public void AddOption(
        CheatCategory category, string title, string description, string preference, float defaultValue, Action<float>? action) =>
        AddNumber(category, title, description, preference, defaultValue, action, new CheatFloatInputOption());

    /// <summary>
    /// The row runs the action for the change that is about to happen and then flips the flag:
    /// enable when it is off, disable when it is on. Adding the option runs neither, even if the
    /// flag is stored as on.
    /// </summary>
    public void AddOption(
        CheatCategory category, string title, string description, string preference, Action enable, Action disable) =>
        AddFlag(category, title, description, preference, new() { ClickEnableAction = enable, ClickDisableAction = disable });

    /// <param name="action">Gets whether it is on now.</param>
    public void AddOption(CheatCategory category, string title, string description, string preference, Action<bool> action) =>
        AddFlag(category, title, description, preference, new() { OnClickActionWithFlag = action });

    /// <param name="action">Called before the flag changes.</param>
    public void AddOption(CheatCategory category, string title, string description, string preference, Action action) =>
        AddFlag(category, title, description, preference, new() { ClickedAction = action });

    /// <param name="action">Gets the option by which it was called.</param>
    public void AddSpecialOption(CheatCategory category, string title, string description, Action<CheatOption> action) =>
        Add(category, title, new CheatNoArgOption(), option =>
        {
            option.Init(title, description);
            // The option is handed to its own action at each click, so the action can tell which
            // option called it.
            option.SetUpSpecialOption(action);
        });

    /// <summary>Has the service do something that it does only for developers.</summary>
    /// <param name="callback">Gets whether it did.</param>
    public void ActivateCheat(string cheatName, Action<bool>? callback = null) =>
        RequestSystem.Instance.PlayerRequestService.SendRequest(
            "handle_cheat_option", new Cheat(cheatName), () => callback?.Invoke(true), _ => callback?.Invoke(false));

    /// <summary>
    /// Passes the preference key, so the longer Init is chosen, which sets the key before it reads
    /// the flag for the description.
    /// </summary>
    void AddFlag(CheatCategory category, string title, string description, string preference, CheatFlagOption option) =>
        Add(category, title, option, flag => flag.Init(title, description, preference));

    /// <summary>
    /// Registering doesn't call the action. Init only loads the stored number or stores the
    /// default; the action runs once the player confirms a number.
    /// </summary>
    void AddNumber<T>(
        CheatCategory category, string title, string description, string preference, T defaultValue, Action<T>? action,
        CheatNumberOption<T> option) where T : struct, IParsable<T>, IFormattable =>
        Add(category, title, option, number =>
        {
            number.Init(title, description, preference, defaultValue);
            number.SetNumberClickAction(action);
        });

    /// <summary>
    /// T is the option's concrete type, so that prepare can call the Init of that kind without a
    /// cast.
    /// </summary>
    void Add<T>(CheatCategory category, string title, T option, Action<T> prepare) where T : CheatOption
    {
        // Checked before prepare, because preparing a number may write its default to the
        // preferences. A refused duplicate thus leaves nothing behind there.
        if (!VerifyIsValidCheat(category, title))
            return;
        // Sets the title, by which Find recognises the option once it is in the list; filed
        // without it, the option would let a duplicate through.
        prepare(option);
        AddCheatOption(option, category);
    }
}
