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
    readonly List<KeyboardKey> struck = [];
    readonly Queue<int> typed = [];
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
        foreach (var key in held)
        {
            if (Raylib.IsKeyPressedRepeat(key))
                Add(input, InputKind.KeyDown, key);
        }
        while ((KeyboardKey)Raylib.GetKeyPressed() is var key and not KeyboardKey.Null)
            struck.Add(key);
        while (Raylib.GetCharPressed() is var character and not 0)
            typed.Enqueue(character);
        var typing = struck.Count(Types);
        foreach (var key in struck)
        {
            // With Control no key types anything: the characters are those of the last keys, pressed after it had come up.
            if (Types(key) && typed.Count >= typing--)
                LetGo(input);
            Add(input, InputKind.KeyDown, key);
            // A key that types comes together with its character: what was typed stays in order with Backspace and Enter.
            if (Types(key) && !held.Exists(IsControl) && typed.TryDequeue(out var character))
                input.Add(new InputEvent(InputKind.Character, Character: character));
            if (!held.Contains(key))
                held.Add(key);
        }
        struck.Clear();
        LetGo(input);
        while (typed.TryDequeue(out var character))
            input.Add(new InputEvent(InputKind.Character, Character: character));
    }

    /// <summary>Those that are no longer down. Control and Shift may still have been when others of the same frame were pressed.</summary>
    void LetGo(InputQueue input)
    {
        for (var i = 0; i < held.Count; i++)
        {
            if (Raylib.IsKeyDown(held[i]))
                continue;
            Add(input, InputKind.KeyUp, held[i]);
            held.RemoveAt(i--);
        }
    }

    static bool IsControl(KeyboardKey key) => keys.GetValueOrDefault(key) == Key.Control;

    static bool Types(KeyboardKey key) => key is >= KeyboardKey.Space and < KeyboardKey.Escape;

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
