/*
 * Holds a mesh's vertices on the card and draws them for a run of instances from a shared buffer.
 * Of fetches the copy that hangs on the mesh, or makes one for this window, and has Take load
 * everything anew when the versions differ. Take fixes the vertex attributes once; Draw points the
 * instance attributes at the given buffer before each call. Whether there is an index buffer
 * decides which draw call is used.
 */
namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>A mesh on the graphics card, ready to be drawn many times at once.</summary>
sealed unsafe class MeshCopy(CardMemory memory) : CardCopy(memory)
{
    const int SignedByte = 0x1400;
    /// <summary>
    /// Attributes below this one belong to the vertex, those from here to 9 to the instance.
    /// </summary>
    const int FirstInstanceValue = 4;

    uint array;
    uint vertices;
    /// <summary>
    /// Stays 0 for a large mesh, which is drawn without indices.
    /// </summary>
    uint corners;
    int count;

    public static MeshCopy Of(Mesh mesh, CardMemory memory)
    {
        if (mesh.Uploaded is not MeshCopy copy || copy.Memory != memory)
            mesh.Uploaded = copy = new MeshCopy(memory);
        if (copy.Version != mesh.Version)
            copy.Take(mesh);
        return copy;
    }

    /// <summary>Draws it once for each of the instances that begin at a place in a buffer.</summary>
    public void Draw(uint instances, int first, int number)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(instances);
        var size = sizeof(MeshInstance);
        // The first instance is chosen by a byte offset: with instances of 60 bytes, first 2
        // begins at 120. The place runs on through both loops, so MeshInstance must hold three
        // vectors and then three colours, without gaps.
        var place = first * size;
        for (uint i = 0; i < 3; i++, place += sizeof(Vector4))
            Rlgl.SetVertexAttribute(FirstInstanceValue + i, 4, Rlgl.FLOAT, false, size, place);
        for (uint i = 3; i < 6; i++, place += sizeof(Colour))
            Rlgl.SetVertexAttribute(FirstInstanceValue + i, 4, Rlgl.UNSIGNED_BYTE, true, size, place);
        if (corners != 0)
            Rlgl.DrawVertexArrayElementsInstanced(0, count, null, number);
        else
            Rlgl.DrawVertexArrayInstanced(0, count, number);
    }

    public override void Free()
    {
        // An array of 0 means that nothing is loaded, as before the first Take or after an earlier
        // call.
        if (array == 0)
            return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        if (corners != 0)
            Rlgl.UnloadVertexBuffer(corners);
        (array, vertices, corners) = (0, 0, 0);
    }

    void Take(Mesh mesh)
    {
        Free();
        Version = mesh.Version;
        count = mesh.Triangles.Length;
        // Corners are counted in 16 bits; a larger mesh lists its vertices triangle by triangle instead.
        var isLarge = mesh.Positions.Length > ushort.MaxValue;
        // A mesh of 70000 positions and 300000 corners gets 300000 vertices; with 60000 positions
        // it would get 60000 and an index buffer.
        var packed = new Vertex[isLarge ? count : mesh.Positions.Length];
        for (var i = 0; i < packed.Length; i++)
            packed[i] = new Vertex(mesh, isLarge ? mesh.Triangles[i] : i);
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* memory = packed)
            vertices = Rlgl.LoadVertexBuffer(memory, packed.Length * sizeof(Vertex), false);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Vertex), 0);
        Rlgl.SetVertexAttribute(1, 4, SignedByte, true, sizeof(Vertex), 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Vertex), 16);
        Rlgl.SetVertexAttribute(3, 2, Rlgl.FLOAT, false, sizeof(Vertex), 20);
        for (uint i = 0; i < 10; i++)
        {
            Rlgl.EnableVertexAttribute(i);
            // A divisor of 1 moves these on once per instance instead of once per vertex.
            if (i >= FirstInstanceValue)
                Rlgl.SetVertexAttributeDivisor(i, 1);
        }
        if (!isLarge)
        {
            // Nothing is lost here: at most 65535 positions means a highest index of 65534. The
            // vertex array remembers the index buffer, so it is loaded while that array is still
            // bound.
            var short16 = Array.ConvertAll(mesh.Triangles, corner => (ushort)corner);
            fixed (ushort* memory = short16)
                corners = Rlgl.LoadVertexBufferElement(memory, count * sizeof(ushort), false);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>
    /// Take's offsets rest on this order: 12 bytes of position, 4 of normal, 4 of colour, then the
    /// coordinate at 20.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly struct Vertex(Mesh mesh, int index)
    {
        readonly Vector3 position = mesh.Positions[index];
        readonly uint normal = Pack(mesh.Normals[index]);
        readonly Colour colour = mesh.Colours[index];
        readonly Vector2 coordinate = mesh.Coordinates.Length > 0 ? mesh.Coordinates[index] : default;

        static uint Pack(Vector3 normal)
        {
            return Step(normal.X) | Step(normal.Y) << 8 | Step(normal.Z) << 16;
            // 1 becomes 127 and -1 becomes -127, stored as 129. The cast to byte keeps a negative
            // sign from spilling into the neighbouring components. Components must lie between -1
            // and 1 to fit.
            static uint Step(float value) => (byte)(sbyte)MathF.Round(value * 127);
        }
    }
}
