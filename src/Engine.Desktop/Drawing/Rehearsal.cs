namespace Kelvarn.Engine.Desktop;

using System.Numerics;

/// <summary>
/// A picture with everything in it that a game may ever draw, too small to be seen. Drivers translate a program when it is first
/// used: drawn before the window opens, this keeps the first explosion from stopping the game for a moment.
/// </summary>
static class Rehearsal
{
    static readonly Texture dot = new(1, 1);

    static readonly Material[] materials =
    [
        new(),
        new(Shading.Water),
        new(Shading.Unlit),
        new() { Transparent = true },
        new(Shading.Unlit) { Transparent = true },
    ];

    static readonly Material[] effects =
    [
        new(Shading.Unlit) { Transparent = true },
        new(Shading.Unlit) { Transparent = true, Texture = dot },
        new(Shading.Glow) { Transparent = true, Texture = dot },
    ];

    public static Picture Make()
    {
        var picture = new Picture();
        var speck = new Mesh();
        speck.Set(new Vector3[3], new Vector3[3], new Colour[3], [0, 1, 2]);
        picture.Instances.Add(new MeshInstance(Matrix4x4.Identity, Colour.White, Colour.White, Colour.Clear));
        foreach (var material in materials)
            picture.Batches.Add(new MeshBatch(speck, material, 0, 1));
        foreach (var material in effects)
            picture.LooseMeshes.Add(new LooseMesh(new LooseVertex[3], [0, 1, 2], 1, material, 0));
        picture.Views.Add(See(new RenderTexture(16, 16), layers: 0, ..1, default));
        picture.Views.Add(See(null, layers: 1, ..3, 3..));
        picture.Canvases.Add(MakeCanvas());
        return picture;
    }

    static View See(RenderTexture? target, int layers, Range solid, Range sheer) =>
        new(default, Matrix4x4.Identity, Matrix4x4.Identity, layers, Colour.Black, target, null, solid, sheer);

    static CanvasDrawing MakeCanvas()
    {
        var canvas = new CanvasDrawing { Version = 1 };
        canvas.Vertices.Add(default);
        canvas.Indices.AddRange([0, 0, 0]);
        canvas.Batches.Add(new CanvasBatch(dot, 0, 3, null));
        canvas.Batches.Add(new CanvasBatch(dot, 0, 3, new Clip(0, 0, 1, 1)));
        return canvas;
    }
}
