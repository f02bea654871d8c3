namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Lets Tab lead from one field to the next in the order in which they are read, and from the last to the first.</summary>
public sealed class InputNavigator : Component, IUpdated
{
    /// <summary>While something else lies over its fields.</summary>
    public Func<bool> Rests { get; init; } = () => false;

    public void Update()
    {
        if (!Keys.WasPressed(Key.Tab) || Rests())
            return;
        var fields = Object.FindAll<InputField>().Where(field => field.Answers).ToList();
        if (fields.Count == 0)
            return;
        var next = fields[(fields.FindIndex(field => field.IsFocused) + 1) % fields.Count];
        Focus.Set(next);
        next.Object.FindAbove<ScrollView>()?.Reveal(next.Box);
    }
}
