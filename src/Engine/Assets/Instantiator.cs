namespace Miravoll.Utility.Gamehost;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Logging;

/// <summary>Puts built-in models into the scene by name.</summary>
public sealed class Instantiator : SystemComponent<Instantiator>
{
    static readonly Logger log = LogManager.GetLogger<Instantiator>();

    /// <summary>An empty object says by its name what could not be loaded.</summary>
    public SceneObject Instantiate(string path, string name, SceneObject parent, Vector3 position, Quaternion rotation)
    {
        var file = $"{path}/{name}";
        log.Debug("Loading {0}", file);
        var made = Assets.Current.Find<Template>(file)?.Make().Object;
        if (made is null)
        {
            log.Debug("Failed loading {0}", file);
            made = new SceneObject($"{name}_load_failed");
        }
        (made.LocalPosition, made.LocalRotation) = (position, rotation);
        Stage.Current.Place(made, parent);
        return made;
    }
}
