namespace QVCore;

using Kelvarn;
using Kelvarn.Engine;

public enum AndroidKeyguardDismissResult
{
    NONE,
    SUCCEEDED,
    CANCELLED,
    ERROR,
}

/// <summary>Knows whether the device is locked, so that its keyboard can't come up. A desktop never is.</summary>
public class AndroidKeyguardManager
{
    public virtual bool ShouldUseWorkaround() => false;

    /// <summary>Asks the device to unlock and tells what came of it.</summary>
    public virtual void BeginSoftKeyboardWorkaround(Action<AndroidKeyguardDismissResult> completed) =>
        completed(AndroidKeyguardDismissResult.SUCCEEDED);
}

/// <summary>A line to write in that has a locked device unlocked first. The player then taps it again.</summary>
public class QVInputField(Text? hint = null) : InputField(hint)
{
    bool awaitingWorkaround;

    public AndroidKeyguardManager KeyguardManager { get; init; } = new();

    public override void PointerPressed(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !Answers || !KeyguardManager.ShouldUseWorkaround())
        {
            base.PointerPressed(pointer);
            return;
        }
        if (awaitingWorkaround)
            return;
        Log.Info("[QVInputField] Keyguard locked, running workaround...");
        awaitingWorkaround = true;
        BeginSoftKeyboardWorkaround();
    }

    protected virtual void BeginSoftKeyboardWorkaround() => KeyguardManager.BeginSoftKeyboardWorkaround(OnWorkaroundCompleted);

    void OnWorkaroundCompleted(AndroidKeyguardDismissResult result)
    {
        awaitingWorkaround = false;
        Log.Info($"[QVInputField] Workaround complete. result = {result}");
    }
}
