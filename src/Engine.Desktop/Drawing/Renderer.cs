namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// Draws the pictures of a game. The game is left-handed with depth from 0 to 1, the card wants depth from -1 to 1 and calls
/// front what runs the other way round: both are settled here and nowhere else.
/// </summary>
sealed class Renderer : IDisposable
{
    public static readonly Matrix4x4 ToCardDepth = Matrix4x4.Identity with { M33 = 2, M43 = -1 };

    /// <summary>Pictures lie in memory from their upper row; the card draws from the lower.</summary>
    static readonly Matrix4x4 upsideDown = Matrix4x4.CreateScale(1, -1, 1);

    readonly CardMemory memory = new();
    readonly FrameBuffer<MeshInstance> instances = new();
    readonly MeshShaders shaders;
    readonly LoosePainter loose = new();
    readonly Shader shadowShader = new("shadow");
    readonly CanvasPainter canvases;
    SunMap? spare;

    public Renderer() => (shaders, canvases) = (new MeshShaders(memory), new CanvasPainter(memory));

    /// <summary>
    /// Makes what the first scene would wait for, while there is nothing to draw: the map for its shadows, and the program with which the
    /// driver makes small sizes of pictures. For sides that are powers of two it has another one.
    /// </summary>
    public void GetReady()
    {
        spare ??= new SunMap(memory, ShadowDrawing.WindowMapSize);
        TextureCopy.Of(new Texture(5, 5, new byte[100]), memory);
    }

    public void Draw(Picture picture, Vector2 size)
    {
        memory.FreeAbandoned();
        instances.Write(CollectionsMarshal.AsSpan(picture.Instances));
        loose.Begin(picture.LooseMeshes);
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        shaders.Begin(picture);
        var isCleared = false;
        ShadowDrawing? shadow = null;
        foreach (var view in picture.Views)
        {
            if (view.Shadow is not null && view.Shadow != shadow)
                SunMap.Of(view.Shadow, memory, ref spare).Draw(picture, view.Shadow, instances.Id, shadowShader);
            shadow = view.Shadow;
            Draw(picture, view, size);
            isCleared |= view.Target is null;
        }
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        if (!isCleared)
        {
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
        }
        Rlgl.DisableDepthTest();
        canvases.Draw(picture.Canvases);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    void Draw(Picture picture, in View view, Vector2 size)
    {
        var toPicture = view.Look * view.Projection * ToCardDepth;
        if (view.Target is { } target)
        {
            TextureCopy.Of(target, memory).BeginDrawing();
            toPicture *= upsideDown;
        }
        else
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        }
        // Whatever is upside down or mirrored, but not both, turns its back to the eye.
        var isMirrored = view.Look.GetDeterminant() < 0;
        Rlgl.SetCullFace(view.Target is null == isMirrored ? 1 : 0);
        var clear = view.Background ?? Colour.Clear;
        Rlgl.ClearColor(clear.R, clear.G, clear.B, clear.A);
        if (view.Background is null)
            Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);

        Rlgl.DisableColorBlend();
        Draw(picture, view, view.Solid, toPicture);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        Draw(picture, view, view.Sheer, toPicture);
        loose.Draw(picture, view, toPicture, shaders);
        canvases.DrawInWorld(picture.Canvases, view.Layers, toPicture);
        Rlgl.EnableDepthMask();
    }

    void Draw(Picture picture, in View view, Range range, in Matrix4x4 toPicture)
    {
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(picture.Batches)[range])
        {
            shaders.Use(batch.Material, view, toPicture);
            MeshCopy.Of(batch.Mesh, memory).Draw(instances.Id, batch.First, batch.Count);
        }
    }

    public void Dispose()
    {
        instances.Dispose();
        shaders.Dispose();
        loose.Dispose();
        shadowShader.Dispose();
        canvases.Dispose();
    }
}
