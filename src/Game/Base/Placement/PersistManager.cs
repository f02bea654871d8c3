namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>Makes things that stay when the scene changes.</summary>
public sealed class PersistManager(params IReadOnlyList<Template> persistentSceneObjects) : Component
{
    const string Root = "PersistentObjects_Transform";

    protected override void Started()
    {
        // Whoever comes back to the first scene has them already.
        if (Stage.Current.Roots.Any(root => root.Name == Root))
            return;
        var kept = new SceneObject(Root) { IsPersistent = true };
        Stage.Current.Place(kept);
        foreach (var template in persistentSceneObjects)
            template.Make().Object.SetParent(kept, keepPlace: true);
    }
}
