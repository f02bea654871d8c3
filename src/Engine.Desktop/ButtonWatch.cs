namespace Kelvarn.Engine.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// Sees every press of a mouse button. The window only knows whether a button is down when it looks, once a frame, and so would
/// miss the shortest clicks: taps on a touch pad, clicks from a remote desktop. Only for X displays; elsewhere it sees nothing.
/// </summary>
sealed unsafe class ButtonWatch : IDisposable
{
    const int GenericEvent = 35;
    const int RawPress = 15;
    const int RawRelease = 16;
    const int AllMasterDevices = 1;

    readonly nint display;
    static readonly MouseButton[] buttons = [MouseButton.Left, MouseButton.Middle, MouseButton.Right];

    readonly List<(MouseButton Button, bool IsDown)> seen = [];

    public ButtonWatch()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            display = XOpenDisplay(0);
            int major = 2, minor = 1;
            if (display == 0 || XIQueryVersion(display, &major, &minor) != 0)
                return;
            var events = stackalloc byte[4];
            events[RawPress / 8] |= 1 << RawPress % 8;
            events[RawRelease / 8] |= 1 << RawRelease % 8;
            var mask = new EventMask { Device = AllMasterDevices, Length = 4, Events = events };
            XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            XSync(display, 0);
        }
        catch (DllNotFoundException)
        {
            // Without the library there is no such display either.
        }
    }

    /// <summary>What has happened since it was last forgotten, in order.</summary>
    public List<(MouseButton Button, bool IsDown)> Seen => seen;

    public void Forget() => seen.Clear();

    /// <summary>To be called right before the window looks at its own events, so that it never knows less than this.</summary>
    public void Look()
    {
        if (display == 0)
            return;
        while (XPending(display) > 0)
        {
            Event happened;
            XNextEvent(display, &happened);
            if (happened.Type != GenericEvent || XGetEventData(display, &happened) == 0)
                continue;
            // The buttons above are the wheel's.
            if (happened.Kind is RawPress or RawRelease && happened.Data->Button <= buttons.Length)
                seen.Add((buttons[happened.Data->Button - 1], happened.Kind == RawPress));
            XFreeEventData(display, &happened);
        }
    }

    public void Dispose()
    {
        if (display != 0)
            _ = XCloseDisplay(display);
    }

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    static extern int XCloseDisplay(nint display);

    [DllImport("libX11.so.6")]
    static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    static extern int XSync(nint display, int discard);

    [DllImport("libX11.so.6")]
    static extern int XPending(nint display);

    [DllImport("libX11.so.6")]
    static extern int XNextEvent(nint display, Event* happened);

    [DllImport("libX11.so.6")]
    static extern int XGetEventData(nint display, Event* happened);

    [DllImport("libX11.so.6")]
    static extern void XFreeEventData(nint display, Event* happened);

    [DllImport("libXi.so.6")]
    static extern int XIQueryVersion(nint display, int* major, int* minor);

    [DllImport("libXi.so.6")]
    static extern int XISelectEvents(nint display, nint window, EventMask* masks, int count);

    struct EventMask
    {
        public int Device;
        public int Length;
        public byte* Events;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }
}
