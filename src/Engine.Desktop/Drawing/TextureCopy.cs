/*
 * Keeps a texture's counterpart on the graphics card and refreshes it when the texture's version
 * or size has changed. Of finds or creates the copy and hands a stale one to Take, which either
 * builds it anew in Make or sends just the changed rows through Update. A RenderTexture also gets
 * a framebuffer with a depth buffer, which BeginDrawing makes the target, so Of has to come first.
 */
namespace Kelvarn.Engine.Desktop;

/// <summary>A texture on the graphics card; for one that cameras draw into, also the way in.</summary>
sealed unsafe class TextureCopy(CardMemory memory) : CardCopy(memory)
{
    uint id;
    uint frame;
    int width;
    int height;
    int finesse = 1;

    public uint Id => id;

    public static TextureCopy Of(Texture texture, CardMemory memory)
    {
        // The copy hangs on the texture itself; one that belongs to another CardMemory is
        // replaced, not refreshed.
        if (texture.Uploaded is not TextureCopy copy || copy.Memory != memory)
            texture.Uploaded = copy = new TextureCopy(memory);
        if (copy.Version != texture.Version || copy.width != texture.Width || copy.height != texture.Height)
            copy.Take(texture);
        return copy;
    }

    /// <summary>Everything drawn from now on goes into it.</summary>
    public void BeginDrawing()
    {
        Rlgl.EnableFramebuffer(frame);
        // With a finesse of 2, a picture of 300 x 200 points has 600 x 400 pixels; a viewport in
        // points would fill only a quarter of it.
        Rlgl.Viewport(0, 0, width * finesse, height * finesse);
    }

    public override void Free()
    {
        if (id == 0)
            return;
        // The frame takes its depth buffer along.
        if (frame != 0)
            Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(id);
        (id, frame) = (0, 0);
    }

    void Take(Texture texture)
    {
        if (id == 0 || width != texture.Width || height != texture.Height)
            Make(texture);
        else
            Update(texture, texture.ChangedRows.From, texture.ChangedRows.To);
        Version = texture.Version;
        texture.MarkTaken();
    }

    void Make(Texture texture)
    {
        Free();
        (width, height) = (texture.Width, texture.Height);
        finesse = texture is RenderTexture { HasSmoothEdges: true } ? 2 : 1;
        // For a sheet the pointer is null, so the card only sets room aside; its filled rows
        // follow through Update below.
        fixed (byte* pixels = texture.IsSheet ? [] : texture.Pixels)
            id = Rlgl.LoadTexture(pixels, width * finesse, height * finesse, PixelFormat.UncompressedR8G8B8A8, 1);
        if (id == 0)
            throw new DisplayException($"The graphics card has no room for a picture of {width} x {height} points.");
        var filter = texture.Smooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, filter);
        var edge = texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, edge);
        if (texture is RenderTexture)
            MakeFrame();
        else if (texture.IsSheet)
            Update(texture, 0, texture.FilledRows);
        else
            MakeSmallSizes(texture);
    }

    void MakeSmallSizes(Texture texture)
    {
        int sizes;
        if (texture is { HasSmallSizes: true, Smooth: true })
            Rlgl.GenTextureMipmaps(id, width, height, PixelFormat.UncompressedR8G8B8A8, &sizes);
    }

    void MakeFrame()
    {
        // Has the scaled size of the colour texture. The last argument asks for a renderbuffer,
        // which is how it is attached below.
        var depth = Rlgl.LoadTextureDepth(width * finesse, height * finesse, true);
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(frame, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(frame))
            throw new DisplayException($"The graphics driver can't draw into a picture of {width} x {height} points.");
    }

    void Update(Texture texture, int from, int to)
    {
        if (to <= from)
            return;
        // A pixel takes four bytes: row 10 of a texture 256 wide begins at byte 10240. Row "to"
        // itself is not sent.
        fixed (byte* pixels = &texture.Pixels[from * width * 4])
            Rlgl.UpdateTexture(id, 0, from, width, to - from, PixelFormat.UncompressedR8G8B8A8, pixels);
        // The smaller sizes still show the old rows until they are made again.
        MakeSmallSizes(texture);
    }
}
