namespace Kelvarn.Engine;

/// <summary>
/// A picture in memory, rows from the top, four bytes a point with the colour already multiplied by its opacity. A display takes
/// over what has changed since it last looked.
/// </summary>
public class Texture
{
    readonly Func<byte[]>? read;
    byte[]? pixels;

    public Texture(int width, int height, byte[]? pixels = null)
    {
        (Width, Height) = (width, height);
        this.pixels = pixels ?? new byte[width * height * 4];
        HasSmallSizes = pixels is not null;
    }

    /// <param name="read">Makes the same points anew, from any thread: once the display has them, they don't stay here as well.</param>
    public Texture(int width, int height, byte[] pixels, Func<byte[]> read) : this(width, height, pixels) => this.read = read;

    private protected Texture(int width, int height, bool onDisplayOnly) => (Width, Height, pixels) = (width, height, []);

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    public byte[] Pixels => pixels ?? read!();

    /// <summary>
    /// Begins empty and is filled bit by bit from the top, like a sheet of letters. The display takes only the rows that have something.
    /// </summary>
    public bool IsSheet { get; init; }

    /// <summary>How many rows of a sheet, from the top, may have something.</summary>
    public int FilledRows { get; private set; }

    /// <summary>
    /// A picture that comes complete is also kept at half its size, a quarter and so on, so that it looks good when shown small.
    /// </summary>
    public bool HasSmallSizes => field && !IsSheet;

    /// <summary>Grows with every change of the pixels.</summary>
    public int Version { get; private set; }

    /// <summary>Rows changed since the display last took them, from the first up to but not including the second.</summary>
    public (int From, int To) ChangedRows { get; private set; }

    /// <summary>Smooth when enlarged; off for pictures shown point by point.</summary>
    public bool Smooth { get; init; } = true;

    /// <summary>Repeats beyond its edges.</summary>
    public bool Repeats { get; init; }

    /// <summary>For the display's own copy.</summary>
    public object? Uploaded { get; set; }

    public void MarkChanged(int fromRow = 0, int toRow = int.MaxValue)
    {
        toRow = Math.Min(toRow, Height);
        FilledRows = Math.Max(FilledRows, toRow);
        ChangedRows = ChangedRows.To > ChangedRows.From
            ? (Math.Min(ChangedRows.From, fromRow), Math.Max(ChangedRows.To, toRow))
            : (fromRow, toRow);
        Version++;
    }

    /// <summary>Called by the display once it has the changed rows.</summary>
    public void MarkTaken()
    {
        ChangedRows = default;
        if (read is not null)
            pixels = null;
    }
}

/// <summary>A picture that a camera draws and the interface or a material shows. Its points live on the display only.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height, onDisplayOnly: true)
{
    /// <summary>Drawn at twice its size, which smooths its edges. Off where only a rough picture is needed.</summary>
    public bool HasSmoothEdges { get; init; } = true;

    public void Resize(int width, int height) => (Width, Height) = (width, height);
}
