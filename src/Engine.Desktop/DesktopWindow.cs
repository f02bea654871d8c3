namespace Kelvarn.Engine.Desktop;

using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

/// <summary>The game's window on the player's desktop. A process has one at a time.</summary>
public sealed unsafe class DesktopWindow : IWindow
{
    /// <summary>Codes with which the window library says that there is no display, no driver or no fitting format.</summary>
    static readonly string[] refusals = ["65542", "65543", "65545", "65550"];

    /// <summary>How long a hurried game may go without a picture; the spinner still turns.</summary>
    static readonly TimeSpan longestPause = TimeSpan.FromSeconds(1.0 / 30);

    readonly string title;
    readonly Renderer renderer;
    readonly DesktopInput input = new();
    readonly DesktopSpeaker speaker;
    readonly DisplayWatch display = new();
    bool isClosing;
    bool isRead;
    long shownAt;
    int hurriedFrames;
    Picture? shown;
    WindowPlace standing;

    /// <param name="width">What it starts with where the display has room; else it is smaller and keeps its proportions.</param>
    /// <param name="left">The <see cref="Place"/> in which it was left the last time.</param>
    public DesktopWindow(string title, int width, int height, WindowPlace? left = null)
    {
        this.title = title;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Note);
        // Only Apple's desktop enlarges by itself; the others count real points, and FitDisplay makes the window larger.
        var dense = OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0;
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow
            | (HasGraphicsCard ? ConfigFlags.Msaa4xHint : 0) | dense);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new DisplayException("No window could be opened on this display.");
        Raylib.SetExitKey(KeyboardKey.Null);
        renderer = new Renderer();
        renderer.Draw(Rehearsal.Make(), Size);
        FitDisplay(width, height, left);
        // Takes in its real size before the first frame.
        Raylib.PollInputEvents();
        speaker = new DesktopSpeaker();
    }

    /// <summary>Where processors draw, smooth edges would double their work, and they don't even reach the screen.</summary>
    internal static bool HasGraphicsCard =>
        !OperatingSystem.IsLinux() || Path.Exists("/dev/dri") || Path.Exists("/dev/nvidiactl") || Path.Exists("/dev/dxg");

    /// <summary>Real points: twice as many as the desktop counts where it enlarges everything for a dense display.</summary>
    public Vector2 Size => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    /// <summary>Where it stands now, for the next time it opens.</summary>
    public WindowPlace Place
    {
        get
        {
            // Minimised it stands nowhere, and maximised it covers the place to which it would go back.
            if (!IsMinimised && !Raylib.IsWindowMaximized())
            {
                var corner = Raylib.GetWindowPosition();
                standing = new((int)corner.X, (int)corner.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), false);
            }
            return standing with { IsMaximised = Raylib.IsWindowMaximized() };
        }
    }

    /// <summary>What task bars show for it, in several sizes.</summary>
    public IReadOnlyList<Texture> Icons
    {
        init
        {
            // There a program has its icon from elsewhere.
            if (OperatingSystem.IsMacOS())
                return;
            var icons = new Raylib_cs.Image[value.Count];
            var pins = new GCHandle[value.Count];
            for (var i = 0; i < icons.Length; i++)
            {
                pins[i] = GCHandle.Alloc(value[i].Pixels, GCHandleType.Pinned);
                icons[i] = new Raylib_cs.Image
                {
                    Data = (void*)pins[i].AddrOfPinnedObject(), Width = value[i].Width, Height = value[i].Height, Mipmaps = 1,
                    Format = PixelFormat.UncompressedR8G8B8A8,
                };
            }
            fixed (Raylib_cs.Image* first = icons)
                Raylib.SetWindowIcons(first, icons.Length);
            foreach (var pin in pins)
                pin.Free();
        }
    }

    public float DotsPerInch => IWindow.UsualDotsPerInch * MathF.Max(Raylib.GetWindowScaleDPI().Y, 1);

    public bool IsMinimised => Raylib.IsWindowMinimized();

    public bool IsHurried { get; set; }

    public bool WantsToClose => isClosing || Raylib.WindowShouldClose();

    public ISpeaker Speaker => speaker;

    public string Clipboard
    {
        // It may hold a picture, or nothing.
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public void Close() => isClosing = true;

    public void Open(Uri address) => DesktopBrowser.Open(address);

    public bool Notify(string text) => DesktopNotice.Show(title, text);

    public void Read(InputQueue queue)
    {
        // What the player did is taken in with each picture, and would else be told twice.
        if (isRead)
            return;
        isRead = true;
        var counted = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        input.Read(queue, Size / Vector2.Max(counted, Vector2.One));
    }

    public void Show(Picture picture)
    {
        display.Keep(!IsMinimised);
        if (IsMinimised)
        {
            // Nobody sees it, but the game goes on.
            Thread.Sleep(30);
            input.Look();
            Raylib.PollInputEvents();
            isRead = false;
            return;
        }
        if (IsHurried && Stopwatch.GetElapsedTime(shownAt) < longestPause)
        {
            // The game may have nothing to do until the service answers. Mostly it has: hundreds of things are done one a frame.
            if (++hurriedFrames == 1)
                renderer.GetReady();
            else if (hurriedFrames % 8 == 0)
                Thread.Sleep(1);
            else
                Thread.Yield();
            return;
        }
        shown = picture;
        Raylib.BeginDrawing();
        renderer.Draw(picture, Size);
        input.Look();
        Raylib.EndDrawing();
        isRead = false;
        shownAt = Stopwatch.GetTimestamp();
    }

    public void LetGo() => SpareMemory.Return();

    /// <summary>Drawn once more: after a frame was shown, nobody knows what is left in the card's memory.</summary>
    public Texture? Capture()
    {
        if (shown is null)
            return null;
        renderer.Draw(shown, Size);
        var (width, height) = ((int)Size.X, (int)Size.Y);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = new Texture(width, height, new Span<byte>(pixels, width * height * 4).ToArray());
        Raylib.MemFree(pixels);
        return picture;
    }

    void FitDisplay(int width, int height, WindowPlace? left)
    {
        // The desktop's own bars and the window's frame.
        const int Taken = 110;
        const int Smallest = 240;
        var monitor = Raylib.GetCurrentMonitor();
        var display = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var density = OperatingSystem.IsMacOS() ? 1 : MathF.Max(Raylib.GetWindowScaleDPI().Y, 1);
        var wanted = new Vector2(width, height);
        var size = wanted * MathF.Min(density, MathF.Min(display.X / width, (display.Y - Taken * density) / height));
        var corner = Raylib.GetMonitorPosition(monitor) + (display - size) / 2;
        Raylib.SetWindowMinSize(Smallest, Smallest);
        // A display that was taken away takes no window with it.
        standing = left is { Width: >= Smallest, Height: >= Smallest } old && IsOnDisplay(old)
            ? old
            : new((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y, left?.IsMaximised ?? false);
        Raylib.SetWindowSize(standing.Width, standing.Height);
        Raylib.SetWindowPosition(standing.X, standing.Y);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        if (standing.IsMaximised)
            Raylib.MaximizeWindow();
        // Where the display doesn't set the pace, the game does.
        Raylib.SetTargetFPS(Math.Max(Raylib.GetMonitorRefreshRate(monitor), 60) * 11 / 10);
    }

    /// <summary>Whether its middle and its upper edge, by which it is moved, are on one of the displays.</summary>
    static bool IsOnDisplay(WindowPlace place)
    {
        for (var monitor = 0; monitor < Raylib.GetMonitorCount(); monitor++)
        {
            var corner = Raylib.GetMonitorPosition(monitor);
            var (middle, top) = (place.X + place.Width / 2 - corner.X, place.Y - corner.Y);
            if (middle >= 0 && middle < Raylib.GetMonitorWidth(monitor)
                && top >= 0 && top + place.Height / 2 < Raylib.GetMonitorHeight(monitor))
                return true;
        }
        return false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Note(int level, sbyte* text, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)text, (nint)values);
        if (message.StartsWith("GLFW: Error", StringComparison.Ordinal) && refusals.Any(message.Contains))
            GiveUp(message);
        // The speaker tells in its own words when there is no device.
        if (!message.StartsWith("AUDIO: Failed to initialize", StringComparison.Ordinal))
            Log.Write(level >= (int)TraceLogLevel.Error ? LogLevel.Error : LogLevel.Warning, $"[Display] {message}");
    }

    /// <summary>The library would go on without a window and crash, and no exception can pass through it.</summary>
    static void GiveUp(string message)
    {
        Console.Error.WriteLine(
            $"""
            Kelvarn can't open its window: {message[(message.IndexOf("Description: ", StringComparison.Ordinal) + 13)..]}
            It needs a desktop, and a graphics driver with OpenGL 3.3 or later.
            """);
        Environment.Exit(1);
    }

    public void Dispose()
    {
        speaker.Dispose();
        input.Dispose();
        renderer.Dispose();
        Raylib.CloseWindow();
    }
}
