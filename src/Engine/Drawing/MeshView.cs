namespace Kelvarn.Engine;

/// <summary>Shows a mesh where its object stands.</summary>
public sealed class MeshView : Component
{
    int measuredMove = -1;
    int measuredMesh;
    Bounds bounds;

    public Mesh? Mesh
    {
        get;
        set { if (field != value) { field = value; Regroup(); } }
    }

    public Material Material
    {
        get;
        set { if (field != value) { field = value; Regroup(); } }
    } = Material.Standard;

    /// <summary>Multiplies all its colours; with less than full opacity what lies behind shines through.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>The colour of the parts that show whose it is: those whose vertices have no opacity.</summary>
    public Colour Paint { get; set; } = new(0xB9, 0xB4, 0xA4);

    /// <summary>How far all else that is painted takes on <see cref="Paint"/>, 0 to 1: tracks, skin and wood keep their own.</summary>
    public float Wash { get; set; }

    /// <summary>Light added to all of it, by its opacity: a hit, a selection.</summary>
    public Colour Glow { get; set; } = Colour.Clear;

    /// <summary>Where it is kept among equal ones; none while it isn't shown.</summary>
    internal MeshGroup? Group { get; set; }

    internal int PlaceInGroup { get; set; }

    /// <summary>Its shadow is part of the picture that is kept for what stands still.</summary>
    internal bool IsSettled { get; set; }

    /// <summary>Where it was when that picture took it in.</summary>
    internal Bounds SettledBounds { get; set; }

    /// <summary>Has moved since it came: it may do so again at any time.</summary>
    internal bool IsRestless { get; set; }

    internal double RestsSince { get; set; }

    internal ref readonly Bounds Bounds => ref bounds;

    internal MeshInstance Instance => new(Object.World, Tint, Paint.Fade(1 - Wash), Glow);

    protected internal override void Activated() => Regroup();

    protected internal override void Deactivated() => Object.Stage!.Scenery.Remove(this);

    /// <summary>Finds out where it is now; true when that has changed.</summary>
    internal bool Measure()
    {
        if (measuredMove == Object.MoveCount && measuredMesh == Mesh!.Version)
            return false;
        (measuredMove, measuredMesh) = (Object.MoveCount, Mesh!.Version);
        bounds = Mesh.Bounds.Transformed(Object.World);
        return true;
    }

    void Regroup()
    {
        if (!IsRunning)
            return;
        var scenery = Object.Stage!.Scenery;
        scenery.Remove(this);
        if (Mesh is not null)
            scenery.Add(this);
    }
}

/// <summary>All that show the same mesh with the same material.</summary>
sealed class MeshGroup(Mesh mesh, Material material)
{
    public Mesh Mesh { get; } = mesh;

    public Material Material { get; } = material;

    public List<MeshView> Members { get; } = [];

    /// <summary>How far away those end that were seen last, on average.</summary>
    public float Depth { get; set; }

    public bool CastsShadow { get; } = material is { CastsShadow: true, Transparent: false, Shading: not Shading.Glow };
}
