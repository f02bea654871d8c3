namespace Kelvarn.Engine;

/// <summary>
/// Shows a model where its object stands. Each of the model's groups is an object below it, so a turret is turned and smoke is
/// put on a chimney like any other part of the scene.
/// </summary>
public class ModelView : Component
{
    readonly List<MeshView> meshes = [];
    SceneObject[] groups = [];

    public ModelView() { }

    public ModelView(Model model) => Model = model;

    public Model? Model
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Build(value);
        }
    }

    /// <summary>The layer of all its parts: which cameras see it.</summary>
    public int Layer
    {
        get => Object.Layer;
        set
        {
            Object.Layer = value;
            foreach (var group in groups)
                group.Layer = value;
        }
    }

    /// <summary>The colour of its side, on the parts that show it.</summary>
    public Colour Paint
    {
        get;
        set
        {
            field = value;
            foreach (var mesh in meshes)
                mesh.Paint = value;
        }
    } = new MeshView().Paint;

    /// <summary>How far its hull or cloth takes on <see cref="Paint"/> as well, 0 to 1.</summary>
    public float Wash
    {
        get;
        set
        {
            field = value;
            foreach (var mesh in meshes)
                mesh.Wash = value;
        }
    }

    /// <summary>Multiplies all its colours.</summary>
    public Colour Tint
    {
        get;
        set
        {
            field = value;
            foreach (var mesh in meshes)
                mesh.Tint = value;
        }
    } = Colour.White;

    /// <summary>Light added to all of it, by its opacity.</summary>
    public Colour Glow
    {
        get;
        set
        {
            field = value;
            foreach (var mesh in meshes)
                mesh.Glow = value;
        }
    } = Colour.Clear;

    /// <summary>The object of a group, wherever it hangs in the model; none when the model has no such group.</summary>
    public SceneObject? Group(string name)
    {
        for (var i = 0; i < groups.Length; i++)
        {
            if (Model!.Groups[i].Name == name)
                return groups[i];
        }
        return null;
    }

    void Build(Model? model)
    {
        meshes.Clear();
        foreach (var old in groups)
            old.Destroy();
        groups = new SceneObject[model?.Groups.Count ?? 0];
        for (var i = 0; i < groups.Length; i++)
        {
            var group = model!.Groups[i];
            groups[i] = new SceneObject(group.Name)
            {
                LocalPosition = group.Position,
                LocalRotation = group.Rotation,
                LocalScale = group.Scale,
                Layer = Object.Layer,
            };
            foreach (var surface in group.Surfaces)
            {
                var mesh = new MeshView
                {
                    Mesh = surface.Mesh,
                    Material = surface.Material,
                    Paint = Paint,
                    Wash = Wash,
                    Tint = Tint,
                    Glow = Glow,
                };
                groups[i].Add(mesh);
                meshes.Add(mesh);
            }
            groups[i].SetParent(group.Parent < 0 ? Object : groups[group.Parent]);
        }
    }
}
