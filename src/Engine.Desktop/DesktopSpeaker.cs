namespace Kelvarn.Engine.Desktop;

using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

/// <summary>
/// The player's loudspeaker. A thread of its own opens the device and feeds it, so the game never waits for a sound. Without a
/// device all goes on in silence.
/// </summary>
sealed unsafe class DesktopSpeaker : ISpeaker, IDisposable
{
    const int Rate = 44_100;
    const int BlockFrames = 1024;

    readonly ConcurrentQueue<Order> orders = new();
    readonly CancellationTokenSource closing = new();
    readonly Thread thread;
    int voices;

    public DesktopSpeaker()
    {
        thread = new Thread(Run) { Name = "Speaker", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    public int Play(Sound sound, float volume, float pitch, bool loop)
    {
        orders.Enqueue(new Order(OrderKind.Play, ++voices, volume, pitch, loop, sound));
        return voices;
    }

    public void Change(int voice, float volume, float pitch) => orders.Enqueue(new Order(OrderKind.Change, voice, volume, pitch));

    public void Stop(int voice) => orders.Enqueue(new Order(OrderKind.Stop, voice));

    public void Dispose()
    {
        closing.Cancel();
        // A device that hangs must not keep the game from closing.
        thread.Join(TimeSpan.FromSeconds(1));
    }

    void Run()
    {
        if (OperatingSystem.IsLinux())
            HushSoundLibrary();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("[Speaker] There is no sound device: the game stays silent.");
            while (!closing.Token.WaitHandle.WaitOne(250))
                orders.Clear();
            return;
        }
        Raylib.SetAudioStreamBufferSizeDefault(BlockFrames);
        var stream = Raylib.LoadAudioStream(Rate, 16, 2);
        Raylib.PlayAudioStream(stream);
        Feed(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    void Feed(AudioStream stream)
    {
        var mixer = new Mixer(Rate);
        var block = new short[BlockFrames * 2];
        while (!closing.Token.WaitHandle.WaitOne(4))
        {
            while (Raylib.IsAudioStreamProcessed(stream))
            {
                while (orders.TryDequeue(out var order))
                    Follow(order, mixer);
                mixer.Mix(block);
                fixed (short* samples = block)
                    Raylib.UpdateAudioStream(stream, samples, BlockFrames);
            }
        }
    }

    static void Follow(Order order, Mixer mixer)
    {
        switch (order.Kind)
        {
            case OrderKind.Play:
                mixer.Play(order.Voice, order.Sound!, order.Volume, order.Pitch, order.Loops);
                break;
            case OrderKind.Change:
                mixer.Change(order.Voice, order.Volume, order.Pitch);
                break;
            case OrderKind.Stop:
                mixer.Stop(order.Voice);
                break;
        }
    }

    /// <summary>Without a sound device, Linux's sound library writes twenty lines to the console; one of ours will do.</summary>
    static void HushSoundLibrary()
    {
        if (!NativeLibrary.TryLoad("libasound.so.2", out var library)
            || !NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var found))
            return;
        var setHandler = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)found;
        _ = setHandler(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* text) { }

    enum OrderKind
    {
        Play,
        Change,
        Stop,
    }

    readonly record struct Order(
        OrderKind Kind, int Voice, float Volume = 0, float Pitch = 0, bool Loops = false, Sound? Sound = null);
}
