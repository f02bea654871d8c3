namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Lets Tab lead from one field of a form to the next below it, and from the last to the first.</summary>
public sealed class InputNavigator : Component, IUpdated
{
    public void Update()
    {
        if (!Keys.WasPressed(Key.Tab))
            return;
        var fields = Object.FindAll<InputField>()
            .Where(field => field.Answers)
            .OrderByDescending(field => field.Object.Position.Y)
            .ToList();
        if (fields.Count == 0)
            return;
        var height = Focus.On?.Object.Position.Y ?? float.MaxValue;
        Focus.Set(fields.Find(field => field.Object.Position.Y < height) ?? fields[0]);
    }
}
