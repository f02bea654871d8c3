namespace Kelvarn.Definitions;

/// <summary>Words that no player should have to read.</summary>
public sealed class BadWordTable : ITuningTable
{
    public IReadOnlyList<string> Words { get; private set; } = [];

    public void Load(TuningReader tuning)
    {
        Words = [];
        // The words are the keys; what stands under them means nothing.
        Words = tuning.Read("bad_words") is MsgPackMap words ? [.. words.Select(word => word.Key)] : [];
    }
}
