namespace XKCore;

using System.Collections.Immutable;

/// <summary>Lets those messages through that carry all of its tags.</summary>
public sealed class EnabledMessageCondition(IEnumerable<LogTag> tags)
{
    /// <summary>
    /// Without duplicates, so that TagsEquals can compare lengths.
    /// </summary>
    readonly ImmutableArray<LogTag> requiredTags = [.. tags.Distinct()];

    public IReadOnlyList<LogTag> RequiredTags => requiredTags;

    public bool IsMet(ReadOnlySpan<LogTag> messageTags)
    {
        foreach (var tag in requiredTags)
        {
            if (!messageTags.Contains(tag))
                return false;
        }
        // A condition without tags is met by every message.
        return true;
    }

    /// <summary>
    /// Equal length and all required tags present mean the same set, in any order: for A and B, [B,
    /// A] matches, while [A, A] lacks B and [A, A, B] is too long.
    /// </summary>
    public bool TagsEquals(ReadOnlySpan<LogTag> tags) => tags.Length == requiredTags.Length && IsMet(tags);

    public override string ToString() => string.Join(" & ", requiredTags);
}
