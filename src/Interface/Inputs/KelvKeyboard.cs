namespace Kelvarn.UI;

using Kelvarn.Engine;
using Quorvel;

/// <summary>The keyboard on the display of a phone. A desktop has none, so it is never up, covers nothing and writes nothing.</summary>
public static class KelvKeyboard
{
    public enum ReturnKeyType
    {
        Send = 0,
        Done = 1,
    }

    /// <summary>Asks for it. There is one, however it is to look.</summary>
    public static KelvKeyboardInstance CreateAndShow(
        ReturnKeyType returnKey = ReturnKeyType.Done,
        string text = "",
        bool isSecure = false,
        bool isMultiline = false,
        bool closeAfterPressingKey = true,
        bool showEditInput = true,
        bool navigationActive = false) => KelvKeyboardInstance.Instance ?? new KelvKeyboardInstance();

    public static bool IsActive() => false;

    /// <summary>What it covers, in points of the window.</summary>
    public static Area GetArea() => default;

    public static string GetText() => "";

    public static void SetText(string text) { }

    public static bool ReturnWasPressed() => false;

    public static void DefaultReturnKey() { }

    public static void KelvKeyboardHide() { }
}

/// <summary>The keyboard that was asked for, until it is put away.</summary>
public sealed class KelvKeyboardInstance
{
    readonly KelvKeyboardListener listener = GamehostUtils.QuorvelSceneObject.Add(new KelvKeyboardListener());

    internal KelvKeyboardInstance() => Game.Current.Set(this);

    public static KelvKeyboardInstance? Instance => Game.Current.Find<KelvKeyboardInstance>();

    /// <summary>The player wants to write in the field before.</summary>
    public Event<KelvKeyboardInstance> OnPreviousInputEvt { get; } = new();

    /// <summary>He wants to write in the next one.</summary>
    public Event<KelvKeyboardInstance> OnNextInputEvt { get; } = new();

    public bool Done => true;

    public bool WasCanceled => false;

    public string Text
    {
        get => "";
        set { }
    }

    /// <summary>Setting it to false puts it away.</summary>
    public bool Active
    {
        get => false;
        set
        {
            if (value || Instance != this)
                return;
            Game.Current.Remove(this);
            listener.Remove();
        }
    }

    public void OnPreviousInput() => OnPreviousInputEvt.Raise(this);

    public void OnNextInput() => OnNextInputEvt.Raise(this);
}

/// <summary>Where a device tells of its keyboard.</summary>
public sealed class KelvKeyboardListener : Component;
