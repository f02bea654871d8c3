namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// Draws the pictures of a game. The game is left-handed with depth from 0 to 1, the card wants depth from -1 to 1 and calls front
/// what runs the other way round: both are settled here and nowhere else.
/// </summary>
sealed class Renderer : IDisposable
{
    static readonly Matrix4x4 toCardDepth = Matrix4x4.Identity with { M33 = 2, M43 = -1 };

    /// <summary>Pictures lie in memory from their upper row; the card draws from the lower.</summary>
    static readonly Matrix4x4 upsideDown = Matrix4x4.CreateScale(1, -1, 1);

    readonly CardMemory memory = new();
    readonly FrameBuffer<MeshInstance> instances = new();
    readonly MeshShaders shaders = new();
    readonly Shader shadowShader = new("shadow");
    readonly DepthMap still = new(2048);
    readonly CanvasPainter canvases;

    public Renderer() => canvases = new CanvasPainter(memory);

    public void Draw(Picture picture, int width, int height)
    {
        memory.FreeAbandoned();
        instances.Write(CollectionsMarshal.AsSpan(picture.Instances));
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        if (picture.Shadow.IsOn)
            DrawShadows(picture);
        shaders.Begin(picture, still.Texture);
        var isCleared = false;
        foreach (var view in picture.Views)
        {
            Draw(picture, view, width, height);
            isCleared |= view.Target is null;
        }
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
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

    void DrawShadows(Picture picture)
    {
        still.BeginDrawing(clear: true);
        Rlgl.DisableColorBlend();
        Rlgl.SetCullFace(0);
        shadowShader.Use();
        shadowShader.Set("toPicture", picture.Shadow.ToMap * toCardDepth);
        foreach (var batch in CollectionsMarshal.AsSpan(picture.Batches)[picture.Shadow.Still])
            MeshCopy.Of(batch.Mesh, memory).Draw(instances.Id, batch.First, batch.Count);
        foreach (var batch in CollectionsMarshal.AsSpan(picture.Batches)[picture.Shadow.Moving])
            MeshCopy.Of(batch.Mesh, memory).Draw(instances.Id, batch.First, batch.Count);
    }

    void Draw(Picture picture, in View view, int width, int height)
    {
        var toPicture = view.Look * view.Projection * toCardDepth;
        if (view.Target is { } target)
        {
            TextureCopy.Of(target, memory).BeginDrawing();
            toPicture *= upsideDown;
        }
        else
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, width, height);
        }
        Rlgl.SetCullFace(view.Target is null ? 0 : 1);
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
        Rlgl.EnableDepthMask();
    }

    void Draw(Picture picture, in View view, Range range, in Matrix4x4 toPicture)
    {
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(picture.Batches)[range])
        {
            shaders.Use(batch.Material, view, toPicture, memory);
            MeshCopy.Of(batch.Mesh, memory).Draw(instances.Id, batch.First, batch.Count);
        }
    }

    public void Dispose()
    {
        instances.Dispose();
        shaders.Dispose();
        shadowShader.Dispose();
        still.Dispose();
        canvases.Dispose();
    }
}
