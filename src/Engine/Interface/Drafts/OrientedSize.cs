/*
 * Describes sizes by the direction they run in, so that the same layout code can serve rows and
 * columns. OrientedSize turns major and minor extents into width and height and back, and the two
 * utility classes turn them into options and groups of Draft.Current. An infinite extent stands
 * for no bound, and the group methods then leave its option out. Groups nest, so they have to be
 * ended in the reverse order of their opening.
 */
namespace Miravoll.Utility.Gamehost;

using Kelvarn.Engine;

public enum Orientation
{
    /// <summary>
    /// The order counts: cast to int, these are the axes of DraftOption, 0 across and 1 down, and 1
    /// minus either gives the other.
    /// </summary>
    Horizontal,
    Vertical,
}

/// <summary>A size that knows which way it goes: its major extent lies along that, its minor one across.</summary>
public readonly record struct OrientedSize(Orientation Orientation, float Major, float Minor)
{
    /// <summary>As large as one likes.</summary>
    public OrientedSize(Orientation orientation) : this(orientation, float.PositiveInfinity, float.PositiveInfinity) { }

    /// <summary>
    /// Vertical with Major 10 and Minor 3 is 3 wide and 10 high.
    /// </summary>
    public float Width => Orientation == Orientation.Horizontal ? Major : Minor;

    public float Height => Orientation == Orientation.Horizontal ? Minor : Major;

    public static OrientedSize FromSize(Orientation orientation, float width, float height) =>
        orientation == Orientation.Horizontal ? new(orientation, width, height) : new(orientation, height, width);

    public static OrientedSize FromOriented(Orientation orientation, float major, float minor) => new(orientation, major, minor);

    /// <summary>
    /// Pairs major with major and minor with minor, as the other operators on two sizes do. The
    /// result runs as a does; the orientation of b is not looked at.
    /// </summary>
    public static OrientedSize operator +(OrientedSize a, OrientedSize b) =>
        new(a.Orientation, a.Major + b.Major, a.Minor + b.Minor);

    public static OrientedSize operator -(OrientedSize a, OrientedSize b) =>
        new(a.Orientation, a.Major - b.Major, a.Minor - b.Minor);

    public static OrientedSize operator *(OrientedSize a, OrientedSize b) =>
        new(a.Orientation, a.Major * b.Major, a.Minor * b.Minor);

    public static OrientedSize operator /(OrientedSize a, OrientedSize b) =>
        new(a.Orientation, a.Major / b.Major, a.Minor / b.Minor);

    public static OrientedSize operator *(OrientedSize size, float by) => new(size.Orientation, size.Major * by, size.Minor * by);

    public static OrientedSize operator *(float by, OrientedSize size) => size * by;

    public static OrientedSize operator /(OrientedSize size, float by) => new(size.Orientation, size.Major / by, size.Minor / by);

    /// <summary>
    /// Divides the number by the extents, not the other way round: 12 / (4, 6) is (3, 2).
    /// </summary>
    public static OrientedSize operator /(float by, OrientedSize size) => new(size.Orientation, by / size.Major, by / size.Minor);

    /// <summary>Its major extent across, and the other extent of what is given down.</summary>
    public OrientedSize Combine(float width, float height) =>
        FromSize(Orientation, Major, Orientation == Orientation.Horizontal ? height : width);
}

/// <summary>Sizes along and across an orientation, as a <see cref="Draft"/> takes them.</summary>
public static class OrientationLayoutUtility
{
    public static DraftOption MajorSize(Orientation orientation, float size) => new((int)orientation, size);

    public static DraftOption MinorSize(Orientation orientation, float size) => new(1 - (int)orientation, size);

    public static DraftOption ExpandMajor(Orientation orientation) => new((int)orientation, null);

    public static DraftOption ExpandMinor(Orientation orientation) => new(1 - (int)orientation, null);
}

/// <summary>Groups of a <see cref="Draft"/> that go along a size or across it.</summary>
public static class OrientedSizeLayoutUtility
{
    /// <summary>
    /// Fixes only the major extent: (Horizontal, 200, 40) opens a row 200 wide, (Vertical, 200, 40)
    /// a column 200 high.
    /// </summary>
    public static void BeginMajor(OrientedSize size, params DraftOption[] options) => Begin(
        size.Orientation,
        size.Orientation == Orientation.Horizontal ? AppendWidth(options, size) : AppendHeight(options, size));

    /// <summary>
    /// Runs the other way and fixes only the minor extent: (Horizontal, 200, 40) opens a column 40
    /// high.
    /// </summary>
    public static void BeginMinor(OrientedSize size, params DraftOption[] options) => Begin(
        1 - size.Orientation,
        size.Orientation == Orientation.Horizontal ? AppendHeight(options, size) : AppendWidth(options, size));

    /// <summary>
    /// Closes whichever group was opened last, just as EndMinor does, and throws when none is open.
    /// </summary>
    public static void EndMajor() => Draft.Current.End();

    public static void EndMinor() => Draft.Current.End();

    /// <summary>An endless size sets nothing.</summary>
    public static DraftOption[] AppendWidth(DraftOption[] options, OrientedSize size) =>
        Append(options, DraftOption.Width(size.Width));

    public static DraftOption[] AppendHeight(DraftOption[] options, OrientedSize size) =>
        Append(options, DraftOption.Height(size.Height));

    /// <summary>
    /// The option goes last because Draft applies options in order, so it wins over an earlier size
    /// on the same axis. The caller's array is handed back as it is for an endless size and copied
    /// otherwise, never changed. A size of 0 is passed on as a real 0, not as the size of the
    /// content.
    /// </summary>
    static DraftOption[] Append(DraftOption[] options, DraftOption option) =>
        float.IsInfinity(option.Size!.Value) ? options : [.. options, option];

    static void Begin(Orientation orientation, DraftOption[] options)
    {
        // Default content draws no label, and a null style stands for the draft's plain one.
        if (orientation == Orientation.Horizontal)
            Draft.Current.BeginHorizontal(default, null, options);
        else
            Draft.Current.BeginVertical(default, null, options);
    }
}
