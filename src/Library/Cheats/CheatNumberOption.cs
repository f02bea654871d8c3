/*
 * Options that hold an int or a float and keep it in the preferences under a key. The generic base
 * decides in Init between the stored number and the default, and SetValue writes a change to both
 * NumberValue and the preferences. The sealed classes supply the typed access through CheatSystem
 * and the row that asks for the number.
 */
namespace XKCore;

using Kelvarn.Engine;

/// <summary>Holds a number, also after the program has ended.</summary>
public abstract class CheatNumberOption<T>(Func<CheatOptionController> template) : CheatOption(template)
    where T : struct, IParsable<T>, IFormattable
{
    /// <summary>Under which key it is remembered.</summary>
    public string OptionPrefKey { get; private set; } = "";

    public T NumberValue { get; private set; }

    public Action<T>? OnClickActionWithNumber { get; private set; }

    /// <param name="defaultValue">Counts until somebody has set another.</param>
    public void Init(string title, string description, string preference, T defaultValue)
    {
        Init(title, description);
        // Must come before the branch below, since GetValue and SetValue both work through this
        // key.
        OptionPrefKey = preference;
        // Asks for the key, not for a value other than zero. With a default of 5 the first start
        // stores 5; if the player then enters 0, the next start finds the key and keeps 0.
        if (Preferences.Current.Has(preference))
            NumberValue = GetValue();
        else
            SetValue(defaultValue);
    }

    public void SetNumberClickAction(Action<T>? action) => OnClickActionWithNumber = action;

    /// <summary>
    /// Doesn't run OnClickActionWithNumber; the row does that after this call.
    /// </summary>
    public void SetValue(T value)
    {
        NumberValue = value;
        Store(value);
    }

    public abstract T GetValue();

    protected abstract void Store(T value);
}

public sealed class CheatIntInputOption() : CheatNumberOption<int>(() => new CheatIntOptionController())
{
    public override int GetValue() => CheatSystem.GetIntValue(OptionPrefKey);

    protected override void Store(int value) => CheatSystem.SetIntValue(OptionPrefKey, value);
}

public sealed class CheatFloatInputOption() : CheatNumberOption<float>(() => new CheatFloatOptionController())
{
    public override float GetValue() => CheatSystem.GetFloatValue(OptionPrefKey);

    protected override void Store(float value) => CheatSystem.SetFloatValue(OptionPrefKey, value);
}
