/*
 * Keeps a canvas's triangles in one vertex buffer, corner by corner, so that no index buffer is
 * needed. Of fetches the copy that hangs on the canvas, or makes one for this window, and has Take
 * refill it when the versions differ. Take writes the corners out into listed, lets Make build a
 * larger buffer if the old one is too small, and uploads them. Draw then takes a span of that
 * buffer, so Of has to come first.
 */
namespace Kelvarn.Engine.Desktop;

using System.Runtime.InteropServices;

/// <summary>The triangles of a canvas on the graphics card.</summary>
sealed unsafe class CanvasCopy(CardMemory memory) : CardCopy(memory)
{
    uint array;
    uint vertices;
    int room;
    CanvasVertex[] listed = [];

    public static CanvasCopy Of(CanvasDrawing canvas, CardMemory memory)
    {
        if (canvas.Uploaded is not CanvasCopy copy || copy.Memory != memory)
            canvas.Uploaded = copy = new CanvasCopy(memory);
        if (copy.Version != canvas.Version)
            copy.Take(canvas);
        return copy;
    }

    public void Draw(int first, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(first, count);
    }

    public override void Free()
    {
        if (array == 0)
            return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        array = 0;
    }

    /// <summary>Listed triangle by triangle: a canvas may hold more vertices than corners can be counted in 16 bits.</summary>
    void Take(CanvasDrawing canvas)
    {
        Version = canvas.Version;
        var used = 0;
        foreach (var batch in canvas.Batches)
            used = Math.Max(used, batch.FirstIndex + batch.IndexCount);
        // Indices behind the furthest batch are left out: batches at 0 to 6 and 6 to 18 make 18
        // corners.
        var corners = CollectionsMarshal.AsSpan(canvas.Indices)[..used];
        var source = CollectionsMarshal.AsSpan(canvas.Vertices);
        // Half as much again is kept as reserve, and 256 at least: 1000 corners make room for
        // 1500, so a canvas that grows a little needs no new buffer.
        if (listed.Length < corners.Length)
            listed = new CanvasVertex[Math.Max(256, corners.Length * 3 / 2)];
        for (var i = 0; i < corners.Length; i++)
            listed[i] = source[corners[i]];
        if (room < corners.Length)
            Make();
        if (corners.Length == 0)
            return;
        fixed (CanvasVertex* memory = listed)
            Rlgl.UpdateVertexBuffer(vertices, memory, corners.Length * sizeof(CanvasVertex), 0);
    }

    void Make()
    {
        Free();
        room = listed.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        vertices = Rlgl.LoadVertexBuffer(null, room * sizeof(CanvasVertex), true);
        // Offsets 0, 8 and 16 must match the layout of CanvasVertex. The four bytes at 16 are
        // normalised, so 255 reaches the shader as 1.
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, sizeof(CanvasVertex), 0);
        Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, false, sizeof(CanvasVertex), 8);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(CanvasVertex), 16);
        for (uint i = 0; i < 3; i++)
            Rlgl.EnableVertexAttribute(i);
    }
}
