namespace Kelvarn.Engine.Desktop;

using System.Numerics;

/// <summary>The game's window on the player's desktop. A process has one at a time.</summary>
public sealed unsafe class DesktopWindow : IWindow
{
    readonly Renderer renderer;

    public DesktopWindow(string title, int width, int height)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow
            | ConfigFlags.Msaa4xHint);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new DisplayException("No window could be opened on this display.");
        Raylib.SetExitKey(KeyboardKey.Null);
        renderer = new Renderer();
    }

    public Vector2 Size => new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    public bool IsMinimised => Raylib.IsWindowMinimized();

    public bool WantsToClose => Raylib.WindowShouldClose();

    public ISpeaker Speaker { get; } = new NoWindow();

    public void Read(InputQueue input)
    {
    }

    public void Show(Picture picture)
    {
        Raylib.BeginDrawing();
        renderer.Draw(picture, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.EndDrawing();
    }

    public Texture? Capture()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = new Texture(width, height, new Span<byte>(pixels, width * height * 4).ToArray());
        Raylib.MemFree(pixels);
        return picture;
    }

    public void Dispose()
    {
        renderer.Dispose();
        Raylib.CloseWindow();
    }
}
