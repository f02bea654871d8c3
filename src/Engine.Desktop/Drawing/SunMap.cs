namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// How far the sun's light comes. What stands still is drawn once; in each frame only the places of moving things are taken from
/// there again, and the moving things drawn over them.
/// </summary>
sealed class SunMap(CardMemory memory, int size) : CardCopy(memory)
{
    const int TextureSlot = 1;

    readonly DepthMap still = new(size);
    readonly DepthMap whole = new(size);
    (Vector2 From, Vector2 To) spoiled;

    public static SunMap Of(ShadowDrawing shadow, CardMemory memory)
    {
        if (shadow.Uploaded is SunMap map && map.Memory == memory)
            return map;
        shadow.Uploaded = map = new SunMap(memory, shadow.MapSize);
        shadow.DrawnVersion = 0;
        return map;
    }

    /// <summary>Leaves the map where the shaders look for it.</summary>
    public void Draw(Picture picture, ShadowDrawing shadow, uint instances, Shader shader)
    {
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        shader.Use();
        shader.Set("toPicture", shadow.ToMap * Renderer.ToCardDepth);
        if (shadow.Still is { } standing)
        {
            still.Clear();
            still.BeginDrawing();
            Draw(picture, standing, instances);
            shadow.DrawnVersion = shadow.Version;
            spoiled = (-Vector2.One, Vector2.One);
        }
        var used = still;
        if (!shadow.Moving.Start.Equals(shadow.Moving.End))
        {
            used = whole;
            whole.Copy(still, spoiled.From, spoiled.To);
            spoiled = shadow.MovingArea;
            whole.BeginDrawing();
            Draw(picture, shadow.Moving, instances);
        }
        Rlgl.ActiveTextureSlot(TextureSlot);
        Rlgl.EnableTexture(used.Texture);
        Rlgl.ActiveTextureSlot(0);
    }

    public override void Free()
    {
        still.Free();
        whole.Free();
    }

    void Draw(Picture picture, Range range, uint instances)
    {
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(picture.Batches)[range])
            MeshCopy.Of(batch.Mesh, Memory).Draw(instances, batch.First, batch.Count);
        Rlgl.DisableScissorTest();
    }
}
