namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// Everything a display needs to show one frame, collected anew in each. Lists keep their memory, so a steady frame allocates
/// nothing. Order: views, then canvases, first to last.
/// </summary>
public sealed class Picture
{
    public Surroundings Surroundings { get; } = new();

    public List<View> Views { get; } = [];

    /// <summary>Meshes placed for this frame only, by whoever draws without an object; in world space.</summary>
    public List<MeshDraw> Meshes { get; } = [];

    /// <summary>Where and how each mesh of <see cref="Batches"/> stands.</summary>
    public List<MeshInstance> Instances { get; } = [];

    public List<MeshBatch> Batches { get; } = [];

    /// <summary>Meshes built for this frame only, in world space: lines, particles, trails.</summary>
    public List<LooseMesh> LooseMeshes { get; } = [];

    public List<CanvasDrawing> Canvases { get; } = [];

    /// <summary>Seconds of game time, for what moves by itself: water.</summary>
    public float Time { get; internal set; }

    /// <summary>Makes one batch of the instances from a place to the end.</summary>
    internal void Close(Mesh mesh, Material material, int first)
    {
        if (Instances.Count > first)
            Batches.Add(new MeshBatch(mesh, material, first, Instances.Count - first));
    }

    /// <summary>Adds one more, to the last batch when that holds equal ones.</summary>
    internal void Add(Mesh mesh, Material material, in MeshInstance instance, int firstBatch)
    {
        Instances.Add(instance);
        if (Batches.Count > firstBatch && Batches[^1] is var last && last.Mesh == mesh && last.Material == material)
            Batches[^1] = last with { Count = last.Count + 1 };
        else
            Batches.Add(new MeshBatch(mesh, material, Instances.Count - 1, 1));
    }

    public void Clear()
    {
        Views.Clear();
        Meshes.Clear();
        Instances.Clear();
        Batches.Clear();
        LooseMeshes.Clear();
        Canvases.Clear();
    }
}

/// <summary>What a camera sees and where it goes.</summary>
/// <param name="Background">None draws over what earlier views have left.</param>
/// <param name="Shadow">None when everything lies in the light. Views on the window share theirs.</param>
/// <param name="Solid">Its batches in <see cref="Picture.Batches"/> that hide what lies behind.</param>
/// <param name="Sheer">Its transparent batches, far ones first.</param>
public readonly record struct View(
    Vector3 Eye,
    Matrix4x4 Look,
    Matrix4x4 Projection,
    int Layers,
    Colour? Background,
    RenderTexture? Target,
    ShadowDrawing? Shadow,
    Range Solid,
    Range Sheer);

/// <summary>Light and air of the scene.</summary>
public sealed class Surroundings
{
    /// <summary>Towards the sun; behind the right shoulder of one who looks along z.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new(0.55f, 0.8f, -0.35f));

    public Vector3 SunColour { get; set; } = new Vector3(1.0f, 0.90f, 0.72f) * 1.55f;

    public Vector3 SkyColour { get; set; } = new Vector3(0.42f, 0.52f, 0.68f) * 0.75f;

    public Vector3 GroundColour { get; set; } = new Vector3(0.30f, 0.25f, 0.20f) * 0.75f;

    public Vector3 FogColour { get; set; } = new(0.62f, 0.70f, 0.76f);

    /// <summary>Metres from the camera at which fog begins and at which it hides everything.</summary>
    public (float Start, float End) Fog { get; set; } = (110, 330);

    /// <summary>How much of the sunlight the shadows of drifting clouds take; 0 is a clear sky.</summary>
    public float Clouds { get; set; }

    /// <summary>Where the wind blows to, and how many metres the top of a high tree gives way to it.</summary>
    public Vector3 Wind { get; set; }

    /// <summary>How strong the wind is at this moment, 0 to about 1.</summary>
    public float Gust { get; set; }

    /// <summary>Windows and lamps shine.</summary>
    public bool IsNight { get; set; }

    /// <summary>Metres from the camera up to which things throw shadows; 0 is without.</summary>
    public float ShadowReach { get; set; } = 160;
}

[StructLayout(LayoutKind.Sequential)]
public readonly record struct LooseVertex(Vector3 Position, Vector2 Coordinate, Colour Colour);

/// <summary>Triangles that are new in every frame; the arrays belong to whoever made them and are valid for this frame.</summary>
public readonly record struct LooseMesh(LooseVertex[] Vertices, int[] Triangles, int TriangleCount, Material Material, int Layer);

[StructLayout(LayoutKind.Sequential)]
public readonly record struct CanvasVertex(Vector2 Position, Vector2 Coordinate, Colour Colour);

/// <summary>Neighbouring interface triangles with one texture and one clipping.</summary>
public readonly record struct CanvasBatch(Texture Texture, int FirstIndex, int IndexCount, Clip? Clip);

/// <summary>A rectangle in the canvas's own units outside which nothing is drawn.</summary>
public readonly record struct Clip(float Left, float Bottom, float Right, float Top);

/// <summary>
/// One canvas as it is drawn. The display keeps its triangles until <see cref="Version"/> grows. Positions are in canvas units, y
/// up; <see cref="Transform"/> takes them to clip space (a canvas on the screen) or to the world (a canvas standing there).
/// </summary>
public sealed class CanvasDrawing
{
    public List<CanvasVertex> Vertices { get; } = [];

    public List<int> Indices { get; } = [];

    public List<CanvasBatch> Batches { get; } = [];

    public int Version { get; set; }

    public Matrix4x4 Transform { get; set; } = Matrix4x4.Identity;

    public bool InWorld { get; set; }

    public int Layer { get; set; }

    /// <summary>For the display's own copy.</summary>
    public object? Uploaded { get; set; }
}
