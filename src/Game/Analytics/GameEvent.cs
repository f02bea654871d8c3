namespace Tools.Telemetry;

/// <summary>Something that happened in the game, with what belongs to it, in order.</summary>
public sealed class GameEvent(string name)
{
    readonly List<KeyValuePair<string, object?>> parameters = [];

    public string Name => name;

    public IReadOnlyList<KeyValuePair<string, object?>> Parameters => parameters;

    public void AddParam(string key, object? value) => parameters.Add(new(key, value));
}
