namespace Kelvarn.Engine.Desktop;

/// <summary>
/// Memory on the card that is written anew in every frame. Three take turns, so that the card may still read the last frame's
/// while the next is written.
/// </summary>
sealed unsafe class FrameBuffer<T> : IDisposable where T : unmanaged
{
    readonly uint[] buffers = new uint[3];
    readonly int[] rooms = new int[3];
    int turn;

    public uint Id => buffers[turn];

    public void Write(ReadOnlySpan<T> values)
    {
        turn = (turn + 1) % buffers.Length;
        fixed (T* memory = values)
        {
            if (values.Length > rooms[turn])
            {
                if (buffers[turn] != 0)
                    Rlgl.UnloadVertexBuffer(buffers[turn]);
                rooms[turn] = Math.Max(256, values.Length * 3 / 2);
                buffers[turn] = Rlgl.LoadVertexBuffer(null, rooms[turn] * sizeof(T), true);
            }
            if (!values.IsEmpty)
                Rlgl.UpdateVertexBuffer(buffers[turn], memory, values.Length * sizeof(T), 0);
        }
    }

    public void Dispose()
    {
        foreach (var buffer in buffers)
            Rlgl.UnloadVertexBuffer(buffer);
    }
}
