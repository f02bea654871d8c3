namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

/// <summary>The game's window on the player's desktop. A process has one at a time.</summary>
public sealed unsafe class DesktopWindow : IWindow
{
    readonly Renderer renderer;
    readonly DesktopInput input = new();
    readonly DesktopSpeaker speaker;

    public DesktopWindow(string title, int width, int height)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Note);
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow
            | ConfigFlags.Msaa4xHint);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new DisplayException("No window could be opened on this display.");
        Raylib.SetExitKey(KeyboardKey.Null);
        renderer = new Renderer();
        speaker = new DesktopSpeaker();
    }

    public Vector2 Size => new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    public bool IsMinimised => Raylib.IsWindowMinimized();

    public bool WantsToClose => Raylib.WindowShouldClose();

    public ISpeaker Speaker => speaker;

    public string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    public void Read(InputQueue queue) => input.Read(queue);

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

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Note(int level, sbyte* text, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)text, (nint)values);
        // The speaker tells in its own words when there is no device.
        if (!message.StartsWith("AUDIO: Failed to initialize", StringComparison.Ordinal))
            Log.Write(level >= (int)TraceLogLevel.Error ? LogLevel.Error : LogLevel.Warning, $"[Display] {message}");
    }

    public void Dispose()
    {
        speaker.Dispose();
        renderer.Dispose();
        Raylib.CloseWindow();
    }
}
