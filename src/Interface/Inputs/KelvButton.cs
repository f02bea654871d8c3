namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A button that works while the keyboard is up: touching it takes the keyboard away and moves the
/// screen, so it must not wait for the release.
/// </summary>
public class KelvButton : Button
{
    public override void PointerPressed(PointerEvent pointer)
    {
        base.PointerPressed(pointer);
        if (KelvKeyboard.IsActive() && pointer.IsPrimary)
            Click();
    }

    public override void PointerClicked(PointerEvent pointer)
    {
        if (!KelvKeyboard.IsActive())
            base.PointerClicked(pointer);
    }
}
