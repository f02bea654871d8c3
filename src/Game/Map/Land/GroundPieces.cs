namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Quorvel;

/// <summary>A mesh of a piece of the map, and how it is drawn.</summary>
readonly record struct PieceMesh(Mesh Mesh, Material Material, Colour? Tint = null);

/// <summary>
/// Something that covers the whole map and is built piece by piece around where the player looks: beside the game, before he sees it,
/// and shown one piece a frame. What he has left behind goes. Behind the curtain there is nothing to keep smooth, and all hands help.
/// </summary>
abstract class GroundPieces : Component, IUpdated
{
    /// <summary>The side of a piece in metres.</summary>
    public const float PieceSize = LandPiece.Size * LandForm.Tile;

    const int FewestBuilders = 3;

    readonly Dictionary<Coord, SceneObject> pieces = [];
    readonly Dictionary<Coord, int> versions = [];
    readonly Queue<(Coord Place, int Version, IReadOnlyList<PieceMesh> Meshes)> built = [];

    // Those of which a newer look is on its way.
    readonly HashSet<Coord> awaited = [];
    int underway;

    // Nothing is left to do before the player looks elsewhere.
    bool isSettled;

    /// <summary>The corners of the ground that the player sees, in turn.</summary>
    public Vector2[] Window
    {
        get;
        set => (field, isSettled) = (value, false);
    } = new Vector2[4];

    /// <summary>How many pieces are built at a time.</summary>
    static int Builders => Stage.Current.Window.IsHurried ? Math.Max(Environment.ProcessorCount, FewestBuilders) : FewestBuilders;

    /// <summary>All that the player sees is there.</summary>
    public bool IsComplete => Wanted(0).All(place => pieces.ContainsKey(place) && !awaited.Contains(place));

    public virtual void Update()
    {
        while (built.TryDequeue(out var piece))
        {
            if (versions.GetValueOrDefault(piece.Place) == piece.Version)
                Show(piece.Place, piece.Meshes);
            if (!Stage.Current.Window.IsHurried)
                break;
        }
        if (isSettled)
            return;
        isSettled = underway == 0 && built.Count == 0;
        if (underway < Builders)
        {
            foreach (var place in Wanted(1).Where(place => !versions.ContainsKey(place)).Take(Builders - underway).ToList())
                Build(place);
        }
        // Rarely more than one: the view moves slower than pieces are large.
        var kept = Wanted(2.5f).ToHashSet();
        foreach (var left in pieces.Keys.Where(place => !kept.Contains(place)).Take(1).ToList())
        {
            isSettled = false;
            pieces[left].Destroy();
            pieces.Remove(left);
            versions.Remove(left);
            awaited.Remove(left);
        }
    }

    /// <summary>Makes a piece, on any thread.</summary>
    /// <param name="corner">Its first tile.</param>
    protected abstract Func<IReadOnlyList<PieceMesh>> MakeBuilder(Coord corner);

    /// <summary>These pieces look different now. The old ones stay until the new ones are there.</summary>
    protected void Renew(Func<Coord, bool> isChanged)
    {
        foreach (var place in versions.Keys.Where(isChanged).ToList())
            Build(place);
    }

    /// <summary>Another has taken the place of a piece that the player may see.</summary>
    protected virtual void Retire(Coord place, SceneObject piece) => piece.Destroy();

    void Build(Coord place)
    {
        var version = versions[place] = versions.GetValueOrDefault(place) + 1;
        var build = MakeBuilder(new Coord(place.X * LandPiece.Size, place.Y * LandPiece.Size));
        awaited.Add(place);
        underway++;
        isSettled = false;
        ThreadQueue.Instance.RunOftenAsync(build, (isBuilt, meshes) =>
        {
            underway--;
            if (IsAlive && isBuilt)
                built.Enqueue((place, version, meshes!));
        });
    }

    void Show(Coord place, IReadOnlyList<PieceMesh> meshes)
    {
        awaited.Remove(place);
        if (pieces.Remove(place, out var old))
            Retire(place, old);
        var piece = new Holder3D { Name = $"{place.X} {place.Y}" };
        AddChildren(piece);
        foreach (var (mesh, material, tint) in meshes)
            piece.AddChildren(new MeshView { Mesh = mesh, Material = material, Tint = tint ?? Colour.White });
        pieces[place] = piece.Object;
    }

    /// <summary>The pieces that the player sees, and those so many pieces around; the nearest first.</summary>
    IEnumerable<Coord> Wanted(float more)
    {
        var middle = (Window[0] + Window[1] + Window[2] + Window[3]) / 4;
        var (least, most) = (Window.Aggregate(Vector2.Min), Window.Aggregate(Vector2.Max));
        var reach = new Vector2(more * PieceSize);
        var (low, high) = ((least - reach) / PieceSize, (most + reach) / PieceSize);
        return (from x in Enumerable.Range((int)MathF.Floor(low.X), (int)MathF.Floor(high.X) - (int)MathF.Floor(low.X) + 1)
                from y in Enumerable.Range((int)MathF.Floor(low.Y), (int)MathF.Floor(high.Y) - (int)MathF.Floor(low.Y) + 1)
                let centre = new Vector2(x + 0.5f, y + 0.5f) * PieceSize
                where Beyond(centre) < (more + 0.75f) * PieceSize
                orderby Vector2.DistanceSquared(centre, middle)
                select new Coord(x, y)).ToList();
    }

    /// <summary>How far outside the window a place lies; negative inside.</summary>
    float Beyond(Vector2 at)
    {
        var area = 0f;
        for (var i = 0; i < Window.Length; i++)
            area += Cross(Window[i], Window[(i + 1) % Window.Length]);
        var beyond = float.MinValue;
        for (var i = 0; i < Window.Length; i++)
        {
            var way = Window[(i + 1) % Window.Length] - Window[i];
            if (way.LengthSquared() > 0.01f)
                beyond = MathF.Max(beyond, -MathF.Sign(area) * Cross(way, at - Window[i]) / way.Length());
        }
        return beyond;

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }
}

/// <summary>An object that only holds others.</summary>
sealed class Holder3D : Component;
