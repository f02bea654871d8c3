namespace Kelvarn.Tests;

using Kelvarn.Engine;

/// <summary>A game with a canvas, and a player who works it with mouse and keyboard.</summary>
public class InterfaceFixture : GameFixture
{
    /// <summary>Puts parts on a canvas of their own and draws them once.</summary>
    public void Show(params Component[] parts)
    {
        Stage.Instantiate(() => new Canvas { Children = parts });
        Frames(1);
    }

    public T Show<T>(T part) where T : Component
    {
        Show([part]);
        return part;
    }

    /// <summary>A click at a point of the window, from its top left.</summary>
    public void Tap(float x, float y)
    {
        Send(InputKind.Press, x, y);
        Send(InputKind.Release, x, y);
    }

    public void Send(InputKind kind, float x, float y)
    {
        Stage.Input.Add(new(kind, new(x, y)));
        Frames(1, 0.02);
    }

    public void Type(string text)
    {
        foreach (var letter in text)
            Stage.Input.Add(new(InputKind.Character, Character: letter));
        Frames(1);
    }

    public void Press(params Key[] keys)
    {
        foreach (var key in keys)
            Stage.Input.Add(new(InputKind.KeyDown, Key: key));
        Frames(1);
    }
}
