/*
 * Draws canvases with two programs, one for batches with a clip and one for those without. Both
 * public methods set up the card through Begin, choose their canvases by InWorld and pass them to
 * the private Draw, which fetches the up-to-date CanvasCopy and draws its batches in list order.
 * Both turn culling on again when they end, while blending and texture slot 0 stay as Begin left
 * them.
 */
namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>Draws the interface: its canvases keep their triangles on the card until something on them changes.</summary>
sealed class CanvasPainter(CardMemory memory) : IDisposable
{
    readonly Shader open = Make();
    readonly Shader clipped = Make("CLIPPED");

    /// <summary>Those on the window, over everything else.</summary>
    public void Draw(List<CanvasDrawing> canvases)
    {
        Begin();
        foreach (var canvas in canvases)
        {
            if (!canvas.InWorld)
                Draw(canvas, canvas.Transform);
        }
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Those that stand in the world where a camera sees them.</summary>
    public void DrawInWorld(List<CanvasDrawing> canvases, int layers, in Matrix4x4 toPicture)
    {
        Begin();
        foreach (var canvas in canvases)
        {
            // Layers are bits of a mask: with layers 5, layer 2 gives 5 >> 2 = 1 and is drawn,
            // while layer 1 gives 2, whose lowest bit is 0.
            if (canvas.InWorld && (layers >> canvas.Layer & 1) != 0)
                Draw(canvas, canvas.Transform * toPicture);
        }
        Rlgl.EnableBackfaceCulling();
    }

    static void Begin()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.ActiveTextureSlot(0);
    }

    void Draw(CanvasDrawing canvas, in Matrix4x4 toPicture)
    {
        var copy = CanvasCopy.Of(canvas, memory);
        // Begins empty for each canvas, because the matrix differs between canvases even where the
        // program stays the same.
        Shader? used = null;
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(canvas.Batches))
        {
            var shader = batch.Clip is null ? open : clipped;
            if (shader != used)
            {
                used = shader;
                shader.Use();
                shader.Set("toPicture", toPicture);
            }
            // Set for each clipped batch, as the clip may change while the program doesn't.
            if (batch.Clip is { } clip)
                shader.Set("clip", new Vector4(clip.Left, clip.Bottom, clip.Right, clip.Top));
            Rlgl.EnableTexture(TextureCopy.Of(batch.Texture, memory).Id);
            copy.Draw(batch.FirstIndex, batch.IndexCount);
        }
    }

    static Shader Make(params string[] traits)
    {
        var shader = new Shader("canvas", traits);
        // The sampler is set on the program in use, so Use must come first.
        shader.Use();
        shader.SetSampler("surfacePicture", 0);
        return shader;
    }

    public void Dispose()
    {
        open.Dispose();
        clipped.Dispose();
    }
}
