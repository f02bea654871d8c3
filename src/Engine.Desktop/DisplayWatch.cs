namespace Kelvarn.Engine.Desktop;

using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

/// <summary>
/// Keeps the display lit while a battle is only watched. Each desktop has its own way to ask for that, and all forget it when the
/// game ends, however that happens.
/// </summary>
sealed partial class DisplayWatch
{
    readonly Lock gate = new();
    bool isKept;
    Action? release;

    /// <summary>Asked for with every picture; whatever it takes is done elsewhere, and only when it changes.</summary>
    public void Keep(bool isLit)
    {
        if (isKept == isLit)
            return;
        isKept = isLit;
        // What Windows is asked for holds for the thread that asks.
        if (OperatingSystem.IsWindows())
            Windows.Keep(isLit);
        else
            Task.Run(Follow);
    }

    void Follow()
    {
        lock (gate)
        {
            if (isKept == release is not null)
                return;
            release?.Invoke();
            release = null;
            try
            {
                if (isKept)
                    release = (OperatingSystem.IsMacOS() ? Mac.Keep() : Linux.Keep()) ?? (() => { });
            }
            catch (Exception error) when (error is Win32Exception or DllNotFoundException or EntryPointNotFoundException)
            {
                Log.Info($"[Display] may go dark while nobody touches anything: {error.Message}");
                release = () => { };
            }
        }
    }

    static partial class Windows
    {
        const uint FromNowOn = 0x8000_0000, Display = 2;

        public static void Keep(bool isLit) => _ = SetThreadExecutionState(isLit ? FromNowOn | Display : FromNowOn);

        [LibraryImport("kernel32")]
        private static partial uint SetThreadExecutionState(uint state);
    }

    static class Mac
    {
        public static Action? Keep()
        {
            var game = Environment.ProcessId.ToString(CultureInfo.InvariantCulture);
            if (Process.Start(new ProcessStartInfo("caffeinate") { ArgumentList = { "-d", "-w", game } }) is not { } watch)
                return null;
            return () =>
            {
                watch.Kill();
                watch.Dispose();
            };
        }
    }

    /// <summary>The desktop's own message bus. The wish holds as long as the connection that it came through.</summary>
    static unsafe partial class Linux
    {
        const string Bus = "libdbus-1.so.3", Service = "org.freedesktop.ScreenSaver";
        const int SessionBus = 0, TextType = 's';

        public static Action? Keep()
        {
            // Without one, the library would start a bus of its own.
            var runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR");
            if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is null && !File.Exists($"{runtime}/bus"))
                return null;
            var connection = dbus_bus_get_private(SessionBus, 0);
            if (connection == 0)
                return null;
            dbus_connection_set_exit_on_disconnect(connection, 0);
            var wish = dbus_message_new_method_call(Service, "/org/freedesktop/ScreenSaver", Service, "Inhibit");
            dbus_message_set_no_reply(wish, 1);
            // Larger than the library's own record of where it writes.
            var writer = stackalloc long[32];
            dbus_message_iter_init_append(wish, writer);
            foreach (var text in new[] { "Kelvarn", "The game is being watched" })
            {
                var written = Marshal.StringToCoTaskMemUTF8(text);
                dbus_message_iter_append_basic(writer, TextType, &written);
                Marshal.FreeCoTaskMem(written);
            }
            dbus_connection_send(connection, wish, 0);
            dbus_connection_flush(connection);
            dbus_message_unref(wish);
            return () =>
            {
                dbus_connection_close(connection);
                dbus_connection_unref(connection);
            };
        }

        [LibraryImport(Bus)]
        private static partial nint dbus_bus_get_private(int type, nint error);

        [LibraryImport(Bus)]
        private static partial void dbus_connection_set_exit_on_disconnect(nint connection, int exits);

        [LibraryImport(Bus, StringMarshalling = StringMarshalling.Utf8)]
        private static partial nint dbus_message_new_method_call(string destination, string path, string service, string method);

        [LibraryImport(Bus)]
        private static partial void dbus_message_set_no_reply(nint message, int isSet);

        [LibraryImport(Bus)]
        private static partial void dbus_message_iter_init_append(nint message, void* writer);

        [LibraryImport(Bus)]
        private static partial int dbus_message_iter_append_basic(void* writer, int type, void* value);

        [LibraryImport(Bus)]
        private static partial int dbus_connection_send(nint connection, nint message, nint serial);

        [LibraryImport(Bus)]
        private static partial void dbus_connection_flush(nint connection);

        [LibraryImport(Bus)]
        private static partial void dbus_connection_close(nint connection);

        [LibraryImport(Bus)]
        private static partial void dbus_connection_unref(nint connection);

        [LibraryImport(Bus)]
        private static partial void dbus_message_unref(nint message);
    }
}
