namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>One mesh to be drawn at one place in this frame, without an object of its own.</summary>
public readonly record struct MeshDraw(Mesh Mesh, Material Material, Matrix4x4 World, Colour Tint, int Layer);

/// <summary>
/// Where one of many equal meshes stands and what sets it apart, as graphics cards take it:
/// the columns of its matrix, then colours.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly struct MeshInstance(in Matrix4x4 world, Colour tint, Colour paint, Colour glow)
{
    public readonly Vector4 X = new(world.M11, world.M21, world.M31, world.M41);
    public readonly Vector4 Y = new(world.M12, world.M22, world.M32, world.M42);
    public readonly Vector4 Z = new(world.M13, world.M23, world.M33, world.M43);
    public readonly Colour Tint = tint;
    public readonly Colour Paint = paint;
    public readonly Colour Glow = glow;
    readonly int room;

    public Matrix4x4 World => new(X.X, Y.X, Z.X, 0, X.Y, Y.Y, Z.Y, 0, X.Z, Y.Z, Z.Z, 0, X.W, Y.W, Z.W, 1);
}

/// <summary>Equal meshes with one material, drawn as one.</summary>
/// <param name="First">Its first place in <see cref="Picture.Instances"/>.</param>
public readonly record struct MeshBatch(Mesh Mesh, Material Material, int First, int Count);
