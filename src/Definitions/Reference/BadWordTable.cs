namespace Kelvarn.Definitions;

/// <summary>Words that no player should have to read.</summary>
public sealed class BadWordTable : ITuningTable
{
    public IReadOnlyList<string> Words { get; private set; } = [];

    // The words are the keys; what stands under them means nothing.
    public void Load(TuningReader tuning, Tables tables) => Words = [.. tuning.ReadRows("bad_words").Select(word => word.Key)];
}
