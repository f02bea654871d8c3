namespace Kelvarn.Engine;

/// <summary>
/// A name and the way to make something new for the scene. Live objects are never copied; whoever wants one that is a little
/// different derives a template.
/// </summary>
public sealed class Template(string name, Func<Component> make)
{
    Component? sample;

    public string Name { get; } = name;

    /// <summary>A new one, not yet on the stage.</summary>
    public Component Make()
    {
        var made = make();
        made.Name = Name;
        return made;
    }

    /// <summary>The same, changed each time after it is made: <c>truck.With(it => it.LocalScale *= 0.9f)</c>.</summary>
    public Template With(Action<SceneObject> change) => new(Name, () =>
    {
        var made = make();
        change(made.Object);
        return made;
    });

    /// <summary>What things made from it carry, looked up on one that never enters the stage.</summary>
    public T? Find<T>() where T : class => (sample ??= Make()).Object.FindBelow<T>(inactiveToo: true);

    public override string ToString() => Name;
}
