namespace Kelvarn.Engine.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// How far the sun's light comes. What stands still is drawn once; in each frame only the places of moving things are taken from
/// there again, and the moving things drawn over them.
/// </summary>
sealed class SunMap(CardMemory memory, int size) : CardCopy(memory)
{
    const int TextureSlot = 1;

    DepthMap still = new(size);
    DepthMap whole = new(size);

    /// <summary>Where the whole map isn't as the still one.</summary>
    SunArea spoiled = SunArea.Everything;

    // The game may have drawn into another window before.
    bool isFilled;

    /// <param name="spare">One that nobody uses yet; it is taken if it fits.</param>
    public static SunMap Of(ShadowDrawing shadow, CardMemory memory, ref SunMap? spare)
    {
        if (shadow.Uploaded is SunMap map && map.Memory == memory)
            return map;
        if (spare?.still.Size == shadow.MapSize)
            (map, spare) = (spare, null);
        else
            map = new SunMap(memory, shadow.MapSize);
        shadow.Uploaded = map;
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
        if (shadow.Shift is not (0, 0) and var (right, up))
        {
            whole.Copy(still, right, up);
            (still, whole, spoiled) = (whole, still, SunArea.Everything);
        }
        foreach (var (area, standing) in shadow.Still)
        {
            still.Clear(area);
            Draw(picture, standing, instances);
            spoiled = spoiled.IsEmpty ? area : spoiled.Union(area);
        }
        if (!shadow.Settled.Start.Equals(shadow.Settled.End))
        {
            still.BeginDrawing();
            Draw(picture, shadow.Settled, instances);
            spoiled = SunArea.Everything;
        }
        isFilled |= shadow.Still is [{ Area: var all }] && all == SunArea.Everything;
        if (isFilled)
            shadow.MarkDrawn();
        else
            shadow.Forget();
        var used = still;
        if (!shadow.Moving.Start.Equals(shadow.Moving.End))
        {
            used = whole;
            whole.Copy(still, spoiled);
            spoiled = shadow.MovingArea;
            whole.BeginDrawing();
            Draw(picture, shadow.Moving, instances);
        }
        Rlgl.DisableScissorTest();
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
    }
}
