namespace Kelvarn.Play;

/// <summary>The errors that the game logs, but for those that the script has announced. One would do to spoil a game.</summary>
sealed class Faults
{
    readonly Lock gate = new();
    readonly List<string> announced = [];
    readonly List<string> found = [];

    /// <summary>From here on errors that say this belong to what the script plays.</summary>
    public void Announce(string text)
    {
        lock (gate)
            announced.Add(text);
    }

    public void Hear(LogLevel level, string message)
    {
        lock (gate)
        {
            if (level == LogLevel.Error && !announced.Exists(text => message.Contains(text, StringComparison.Ordinal)))
                found.Add(message);
        }
    }

    /// <summary>Fails the step during which the game logged an error.</summary>
    public void Check()
    {
        lock (gate)
        {
            if (found.Count > 0)
                throw new StepException($"the game logged an error that no step announced: {found[0]}");
        }
    }
}
