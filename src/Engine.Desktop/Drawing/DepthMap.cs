namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>A square picture of distances, as the sun sees the scene.</summary>
sealed class DepthMap
{
    const int Read = 0x8CA8;
    const int Write = 0x8CA9;
    const int Depth = 0x100;

    readonly uint frame;

    public DepthMap(int size)
    {
        Size = size;
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (Texture == 0 || !Rlgl.FramebufferComplete(frame))
            throw new DisplayException("The graphics driver can't draw shadows: it refuses pictures of depth alone.");
    }

    public int Size { get; }

    public uint Texture { get; }

    public void Clear()
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>The edge stays free: what lies beyond the map finds no shadow there.</summary>
    public void BeginDrawing()
    {
        const int Edge = 3;
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(Edge, Edge, Size - 2 * Edge, Size - 2 * Edge);
    }

    /// <summary>Takes over a part of another map; places from -1 to 1.</summary>
    public void Copy(DepthMap source, Vector2 from, Vector2 to)
    {
        var (left, bottom) = (ToPoint(MathF.Floor, from.X), ToPoint(MathF.Floor, from.Y));
        var (right, top) = (ToPoint(MathF.Ceiling, to.X), ToPoint(MathF.Ceiling, to.Y));
        if (right <= left || top <= bottom)
            return;
        Rlgl.BindFramebuffer(Read, source.frame);
        Rlgl.BindFramebuffer(Write, frame);
        BlitFramebuffer(left, bottom, right, top, left, bottom, right, top, Depth);
    }

    int ToPoint(Func<float, float> round, float place) => Math.Clamp((int)round((place + 1) / 2 * Size), 0, Size);

    /// <summary>The package declares it without arguments. They are corners, whatever their names elsewhere say.</summary>
    [DllImport(Rlgl.NativeLibName, EntryPoint = "rlBlitFramebuffer", CallingConvention = CallingConvention.Cdecl)]
    static extern void BlitFramebuffer(
        int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int buffers);

    /// <summary>Its texture goes with it.</summary>
    public void Free() => Rlgl.UnloadFramebuffer(frame);
}
