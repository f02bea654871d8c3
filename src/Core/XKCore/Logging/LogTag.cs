namespace XKCore;

/// <summary>Says what a message is about. Each class that logs has one, named after itself.</summary>
public readonly record struct LogTag(string Name)
{
    /// <summary>One tag does where several can be given.</summary>
    public static implicit operator ReadOnlySpan<LogTag>(in LogTag tag) => new(in tag);

    public override string ToString() => Name;
}
