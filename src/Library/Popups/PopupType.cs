namespace XKCore;

/// <summary>A kind of popup; those of a higher order lie above the others.</summary>
/// <param name="SortingOrder">Where the first popup of the kind is drawn.</param>
public sealed record PopupType(int SortingOrder) : IComparable<PopupType>
{
    public static readonly PopupType Generic = new(10001);
    public static readonly PopupType System = new(30001);

    /// <summary>The uppermost comes first.</summary>
    public int CompareTo(PopupType? other) => (other?.SortingOrder ?? int.MinValue).CompareTo(SortingOrder);
}
