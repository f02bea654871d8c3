namespace Kelvarn.Engine;

/// <summary>Scenes: one at a time, made from a template, with what is persistent standing beside it.</summary>
public sealed partial class Stage
{
    Func<Component>? coming;
    Action<Component>? arrived;

    /// <summary>The top of the current scene; none before the first.</summary>
    public Component? Scene { get; private set; }

    /// <summary>
    /// Replaces the current scene, in the next frame. All objects of the new one are created before the first is started. A
    /// later call before then takes the place of this one.
    /// </summary>
    public void Load(Func<Component> scene, Action<Component>? onArrived = null) => (coming, arrived) = (scene, onArrived);

    void ChangeScene()
    {
        if (coming is not { } template)
            return;
        var onArrived = arrived;
        (coming, arrived) = (null, null);
        foreach (var root in roots.ToArray())
        {
            if (!root.IsPersistent)
                root.Destroy();
        }
        Scene = Instantiate(template);
        onArrived?.Invoke(Scene);
    }
}
