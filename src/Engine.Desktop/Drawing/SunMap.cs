namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// How far the sun's light comes. What stands still is drawn once; in each frame only the places of moving things are taken from
/// there again, and the moving things drawn over them.
/// </summary>
sealed class SunMap(CardMemory memory) : IDisposable
{
    const int Size = 2048;

    readonly Shader shader = new("shadow");
    readonly DepthMap still = new(Size);
    readonly DepthMap whole = new(Size);
    (Vector2 From, Vector2 To) spoiled;

    /// <summary>The texture that tells it for this frame.</summary>
    public uint Draw(Picture picture, uint instances)
    {
        var shadow = picture.Shadow;
        if (!shadow.IsOn)
            return still.Texture;
        Rlgl.DisableColorBlend();
        Rlgl.SetCullFace(0);
        shader.Use();
        shader.Set("toPicture", shadow.ToMap * Renderer.ToCardDepth);
        if (shadow.DrawnVersion != shadow.Version)
        {
            still.BeginDrawing();
            Rlgl.ClearScreenBuffers();
            Draw(picture, shadow.Still, instances);
            shadow.DrawnVersion = shadow.Version;
            spoiled = (-Vector2.One, Vector2.One);
        }
        if (shadow.Moving.Start.Equals(shadow.Moving.End))
            return still.Texture;
        whole.Copy(still, spoiled.From, spoiled.To);
        spoiled = shadow.MovingArea;
        whole.BeginDrawing();
        Draw(picture, shadow.Moving, instances);
        return whole.Texture;
    }

    void Draw(Picture picture, Range range, uint instances)
    {
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(picture.Batches)[range])
            MeshCopy.Of(batch.Mesh, memory).Draw(instances, batch.First, batch.Count);
    }

    public void Dispose()
    {
        shader.Dispose();
        still.Dispose();
        whole.Dispose();
    }
}
