namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>A solid thing that flies for a moment: a lump of smoke, a clod, a splinter.</summary>
public struct Piece()
{
    public required Mesh Mesh;
    public required Material Material;
    public required Vector3 Position;
    public Vector3 Velocity;
    public Quaternion Turn = Quaternion.Identity;

    /// <summary>Radians a second about its own x.</summary>
    public float Spin;

    /// <summary>Below 0 it still waits.</summary>
    public float Age;
    public float Life = 1;
    public Vector3 Size = Vector3.One;

    /// <summary>Times its first size at the end of its life.</summary>
    public float Growth = 1;

    /// <summary>The last share of its life, in which it shrinks to nothing.</summary>
    public float Shrinks = 0.4f;

    /// <summary>Added to its speed upwards each second.</summary>
    public float Lift;

    /// <summary>The share of speed lost in a second.</summary>
    public float Drag;
    public Colour First = Colour.White;
    public Colour Last = Colour.White;
}

/// <summary>Many solid pieces that need no objects of their own. A full pool takes no more until some are gone.</summary>
public sealed class Pieces(int most) : Component
{
    readonly Piece[] pieces = new Piece[most];
    readonly List<MeshDraw> placed = [];
    int count;

    public int Count => count;

    public void Add(in Piece piece)
    {
        if (count < pieces.Length)
            pieces[count++] = piece;
    }

    /// <summary>Shows something in this frame only.</summary>
    public void Place(Mesh mesh, Material material, in Matrix4x4 world, Colour tint) =>
        placed.Add(new MeshDraw(mesh, material, world, tint, Object.Layer));

    protected internal override void Activated() => Game.Current.GetOrCreate<PieceStage>().Members.Add(this);

    protected internal override void Deactivated() => Game.Current.GetOrCreate<PieceStage>().Members.Remove(this);

    internal void Step(float delta)
    {
        for (var i = 0; i < count;)
        {
            ref var each = ref pieces[i];
            each.Age += delta;
            if (each.Age >= each.Life)
            {
                each = pieces[--count];
                continue;
            }
            i++;
            if (each.Age < 0)
                continue;
            each.Velocity = (each.Velocity + new Vector3(0, each.Lift * delta, 0)) * MathF.Max(0, 1 - each.Drag * delta);
            each.Position += each.Velocity * delta;
            // What falls comes to rest on the ground.
            if (each.Lift < 0 && each.Position.Y < 0)
                (each.Position.Y, each.Velocity, each.Spin) = (0, Vector3.Zero, 0);
        }
    }

    internal void Draw(Picture picture)
    {
        picture.Meshes.AddRange(placed);
        placed.Clear();
        foreach (ref readonly var each in pieces.AsSpan(0, count))
        {
            if (each.Age < 0)
                continue;
            var share = each.Age / each.Life;
            var size = (1 + (each.Growth - 1) * share) * MathF.Min(1, 0.3f + share * 8);
            if (share > 1 - each.Shrinks)
                size *= (1 - share) / each.Shrinks;
            var turn = each.Spin == 0
                ? each.Turn
                : Quaternion.CreateFromAxisAngle(Vector3.UnitX, each.Spin * each.Age) * each.Turn;
            var world = Matrix4x4.CreateScale(each.Size * size) * Matrix4x4.CreateFromQuaternion(turn);
            world.Translation = each.Position;
            var colour = Colour.Mix(each.First, each.Last, share);
            picture.Meshes.Add(new MeshDraw(each.Mesh, each.Material, world, colour, Object.Layer));
        }
    }
}

/// <summary>Steps and draws all pieces of a game.</summary>
sealed class PieceStage
{
    public PieceStage()
    {
        var stage = Stage.Current;
        stage.OnEach(Phase.Particles, () =>
        {
            foreach (var pieces in Members)
                pieces.Step(stage.Time.Delta);
        });
        stage.OnEach(Phase.Drawing, () =>
        {
            foreach (var pieces in Members)
                pieces.Draw(stage.Picture);
        });
    }

    public StepList<Pieces> Members { get; } = new();
}
