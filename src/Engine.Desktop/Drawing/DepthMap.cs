namespace Kelvarn.Engine.Desktop;

/// <summary>A square picture of distances, as the sun sees the scene.</summary>
sealed class DepthMap : IDisposable
{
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

    public void BeginDrawing(bool clear)
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        if (clear)
            Rlgl.ClearScreenBuffers();
    }

    public void Dispose() => Rlgl.UnloadFramebuffer(frame);
}
