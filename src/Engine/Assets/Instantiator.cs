namespace Miravoll.Utility.Gamehost;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Puts built-in models into the scene by name.</summary>
public sealed class Instantiator : SystemComponent<Instantiator>
{
    /// <summary>An empty object says by its name what could not be loaded.</summary>
    public SceneObject Instantiate(string path, string name, SceneObject parent, Vector3 position, Quaternion rotation)
    {
        var made = Assets.Current.Find<Template>($"{path}/{name}")?.Make().Object ?? new SceneObject($"{name}_load_failed");
        (made.LocalPosition, made.LocalRotation) = (position, rotation);
        Stage.Current.Place(made, parent);
        return made;
    }
}
