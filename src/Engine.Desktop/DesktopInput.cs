namespace Kelvarn.Engine.Desktop;

using System.Numerics;

/// <summary>Reads mouse and keyboard. A touch screen arrives here as the mouse.</summary>
sealed class DesktopInput : IDisposable
{
    static readonly MouseButton[] buttons = [MouseButton.Left, MouseButton.Right, MouseButton.Middle];
    static readonly Dictionary<KeyboardKey, Key> keys = MapKeys();

    readonly bool[] pressed = new bool[buttons.Length];
    readonly ButtonWatch watch = new();
    readonly List<KeyboardKey> held = [];
    Vector2 place = new(float.NaN);

    /// <summary>To be called right before the window takes in what has happened.</summary>
    public void Look() => watch.Look();

    /// <param name="scale">Points of the picture for each that the desktop counts.</param>
    public void Read(InputQueue input, Vector2 scale)
    {
        ReadMouse(input, scale);
        ReadKeys(input);
    }

    void ReadMouse(InputQueue input, Vector2 scale)
    {
        var now = Raylib.GetMousePosition() * scale;
        if (now != place)
            input.Add(new InputEvent(InputKind.Move, now));
        place = now;
        if (Raylib.IsCursorOnScreen())
        {
            foreach (var (button, isDown) in watch.Seen)
                Turn(input, button, isDown);
        }
        watch.Forget();
        foreach (var button in buttons)
            Turn(input, button, Raylib.IsMouseButtonDown(button));
        var turned = Raylib.GetMouseWheelMoveV();
        if (turned != Vector2.Zero)
            input.Add(new InputEvent(InputKind.Wheel, place, Amount: turned.Y, Aside: turned.X));
    }

    void Turn(InputQueue input, MouseButton button, bool isDown)
    {
        var index = Array.IndexOf(buttons, button);
        if (pressed[index] == isDown)
            return;
        pressed[index] = isDown;
        input.Add(new InputEvent(isDown ? InputKind.Press : InputKind.Release, place, -1 - index));
    }

    void ReadKeys(InputQueue input)
    {
        foreach (var key in held.Where(key => Raylib.IsKeyPressedRepeat(key)))
            Add(input, InputKind.KeyDown, key);
        // A key that types comes together with its character: what was typed stays in order with Backspace and Enter.
        while ((KeyboardKey)Raylib.GetKeyPressed() is var key and not KeyboardKey.Null)
        {
            Add(input, InputKind.KeyDown, key);
            if (key is >= KeyboardKey.Space and < KeyboardKey.Escape)
                AddCharacter(input);
            if (!held.Contains(key))
                held.Add(key);
        }
        // Those that came up again count as held while others of the same frame are read.
        foreach (var key in held.FindAll(key => !Raylib.IsKeyDown(key)))
        {
            held.Remove(key);
            Add(input, InputKind.KeyUp, key);
        }
        while (AddCharacter(input))
        {
        }
    }

    static bool AddCharacter(InputQueue input)
    {
        var character = Raylib.GetCharPressed();
        if (character != 0)
            input.Add(new InputEvent(InputKind.Character, Character: character));
        return character != 0;
    }

    static void Add(InputQueue input, InputKind kind, KeyboardKey key)
    {
        if (keys.TryGetValue(key, out var known))
            input.Add(new InputEvent(kind, Key: known));
    }

    /// <summary>Most keys are called the same on both sides.</summary>
    static Dictionary<KeyboardKey, Key> MapKeys()
    {
        var map = new Dictionary<KeyboardKey, Key>
        {
            [KeyboardKey.KpEnter] = Key.Enter,
            [KeyboardKey.LeftShift] = Key.Shift,
            [KeyboardKey.RightShift] = Key.Shift,
            [KeyboardKey.LeftControl] = Key.Control,
            [KeyboardKey.RightControl] = Key.Control,
            // The command key of Apple keyboards.
            [KeyboardKey.LeftSuper] = Key.Control,
            [KeyboardKey.RightSuper] = Key.Control,
        };
        foreach (var name in Enum.GetNames<KeyboardKey>())
        {
            if (Enum.TryParse<Key>(name, out var key) && key != Key.None)
                map.TryAdd(Enum.Parse<KeyboardKey>(name), key);
        }
        return map;
    }

    public void Dispose() => watch.Dispose();
}
