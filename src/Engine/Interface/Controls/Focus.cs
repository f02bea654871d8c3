/*
 * Holds one focused control for the current game; Set replaces it and tells the old one, then the
 * new one.
 */
namespace Kelvarn.Engine;

/// <summary>Which control gets what is typed.</summary>
public sealed class Focus
{
    Control? control;

    public static Control? On => Game.Current.GetOrCreate<Focus>().control;

    public static void Set(Control? control)
    {
        var focus = Game.Current.GetOrCreate<Focus>();
        var last = focus.control;
        if (last == control)
            return;
        // Stored before either is told, so that both find the new state in On.
        focus.control = control;
        last?.FocusChanged();
        control?.FocusChanged();
    }

    public static void Leave(Control control)
    {
        if (On == control)
            Set(null);
    }
}
