/*
 * Holds a depth texture and the framebuffer that draws into it. Clearing an area, or BeginDrawing
 * for the whole map, leaves framebuffer, viewport and scissor ready for the draw calls that
 * follow; the caller turns the scissor test off afterwards. The Copy methods move depth from
 * another map without drawing anything. BeginDrawing keeps the outermost SunArea.Edge points out
 * of reach, so that they stay as they were cleared.
 */
namespace Kelvarn.Engine.Desktop;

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
        // Clamped, so that a look beyond the map finds its outermost points and not those of the
        // opposite side.
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (Texture == 0 || !Rlgl.FramebufferComplete(frame))
            throw new DisplayException("The graphics driver can't draw shadows: it refuses pictures of depth alone.");
    }

    public int Size { get; }

    public uint Texture { get; }

    /// <summary>Makes a part free, to be drawn anew.</summary>
    public void Clear(SunArea area)
    {
        // The whole area is cleared, edge included, but drawing is then held inside the edge.
        var (left, bottom, right, top) = ToPoints(area);
        Clear(left, bottom, right, top);
        BeginDrawing(left, bottom, right, top);
    }

    public void BeginDrawing() => BeginDrawing(0, 0, Size, Size);

    /// <summary>Takes over a part of another map.</summary>
    public void Copy(DepthMap source, SunArea area)
    {
        var (left, bottom, right, top) = ToPoints(area);
        // Places off the map are clamped to its border, so an area wholly outside ends up without
        // width or height.
        if (right <= left || top <= bottom)
            return;
        Copy(source, left, bottom, right, top, 0, 0);
    }

    /// <summary>Takes over another map, moved by so many points. What comes in from outside is left as it was.</summary>
    public void Copy(DepthMap source, int right, int up)
    {
        // With Size 100 and right 3, columns 0 to 97 go to 3 to 100; with right -3, columns 3 to
        // 100 go to 0 to 97. A shift of Size or more leaves nothing to copy.
        var (left, bottom) = (Math.Max(0, -right), Math.Max(0, -up));
        var (width, height) = (Size - Math.Abs(right), Size - Math.Abs(up));
        if (width <= 0 || height <= 0)
            return;
        Copy(source, left, bottom, left + width, bottom + height, right, up);
        // The shift brings drawn points onto the edge, so all four sides are cleared again.
        Clear(0, 0, Size, SunArea.Edge);
        Clear(0, Size - SunArea.Edge, Size, Size);
        Clear(0, 0, SunArea.Edge, Size);
        Clear(Size - SunArea.Edge, 0, Size, Size);
    }

    void Copy(DepthMap source, int left, int bottom, int right, int top, int byX, int byY)
    {
        // The scissor test cuts copies too; left on, it would confine this one to the area drawn
        // last.
        Rlgl.DisableScissorTest();
        Rlgl.BindFramebuffer(Read, source.frame);
        Rlgl.BindFramebuffer(Write, frame);
        BlitFramebuffer(left, bottom, right, top, left + byX, bottom + byY, right + byX, top + byY, Depth);
    }

    void Clear(int left, int bottom, int right, int top)
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.EnableScissorTest();
        // Clearing heeds the scissor, which is how a part can be emptied while the rest stays.
        Rlgl.Scissor(left, bottom, right - left, top - bottom);
        Rlgl.ClearScreenBuffers();
    }

    void BeginDrawing(int left, int bottom, int right, int top)
    {
        const int edge = SunArea.Edge;
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.EnableScissorTest();
        (left, bottom) = (Math.Max(left, edge), Math.Max(bottom, edge));
        // An area that lies within the edge would get a negative width, which OpenGL refuses; zero
        // lets nothing be drawn.
        Rlgl.Scissor(left, bottom, Math.Max(0, Math.Min(right, Size - edge) - left), Math.Max(0, Math.Min(top, Size - edge) - bottom));
    }

    (int Left, int Bottom, int Right, int Top) ToPoints(SunArea area) => (
        ToPoint(MathF.Floor, area.From.X), ToPoint(MathF.Floor, area.From.Y), ToPoint(MathF.Ceiling, area.To.X), ToPoint(MathF.Ceiling, area.To.Y));

    /// <summary>
    /// Places run from -1 to 1 over the map. With Size 1024, 0.001 becomes 512.512: as a lower
    /// bound it is rounded to 512, as an upper one to 513, so an area grows to whole points.
    /// </summary>
    int ToPoint(Func<float, float> round, float place) => Math.Clamp((int)round((place + 1) / 2 * Size), 0, Size);

    /// <summary>The package declares it without arguments. They are corners, whatever their names elsewhere say.</summary>
    [DllImport(Rlgl.NativeLibName, EntryPoint = "rlBlitFramebuffer", CallingConvention = CallingConvention.Cdecl)]
    static extern void BlitFramebuffer(
        int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int buffers);

    /// <summary>Its texture goes with it.</summary>
    public void Free() => Rlgl.UnloadFramebuffer(frame);
}
