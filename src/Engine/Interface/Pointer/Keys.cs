namespace Kelvarn.Engine;

/// <summary>
/// The keyboard. The focused control gets keys and characters first; what it does not use can be asked for by anyone in the same
/// frame. Escape is the way back.
/// </summary>
public sealed class Keys
{
    readonly Stage stage;
    readonly HashSet<Key> down = [];
    readonly HashSet<Key> pressed = [];

    internal Keys(Stage stage)
    {
        this.stage = stage;
        stage.OnEach(Phase.Incoming, Read);
    }

    public static Keys Current => Game.Current.Get<Keys>();

    /// <summary>The player wants to leave where he is.</summary>
    public static bool BackWasPressed => WasPressed(Key.Escape);

    /// <summary>Went down in this frame and was not used by the control that has the focus.</summary>
    public static bool WasPressed(Key key) => Current.pressed.Contains(key);

    /// <summary>As <see cref="WasPressed"/>, for whoever does something with it: nobody asks for it after him.</summary>
    public static bool UseUp(Key key) => Current.pressed.Remove(key);

    public static bool IsDown(Key key) => Current.down.Contains(key);

    void Read()
    {
        pressed.Clear();
        foreach (var happened in stage.Input.Events)
        {
            try
            {
                Take(happened);
            }
            catch (Exception error)
            {
                Log.Error($"[Keys] {happened.Kind} {happened.Key} failed on \"{Focus.On?.Object}\"", error);
            }
        }
    }

    void Take(in InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.KeyDown:
                down.Add(happened.Key);
                if (Focus.On is not { } control || !control.KeyPressed(happened.Key))
                    pressed.Add(happened.Key);
                break;
            case InputKind.KeyUp:
                down.Remove(happened.Key);
                break;
            case InputKind.Character:
                Focus.On?.Typed(happened.Character);
                break;
        }
    }
}
