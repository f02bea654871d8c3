namespace Quorvel.App;

using Kelvarn.Documents;

/// <summary>What the documents are about that travel inside messages.</summary>
public enum Category
{
    NONE = 0,
    GAME = 1,
    ACCOUNT = 2,
    AREA = 3,
    CHAT = 4,
    GROUP = 5,
    PLAYER = 6,
    MAILBOX = 7,
    PRESENCE = 8,
    APPLICATION = 9,
}

/// <summary>
/// Turns the documents that travel inside messages into values and back. Category and type say which one it is. Nothing comes of
/// nothing, nor of a document that can't be read, which is logged.
/// </summary>
public interface IDataDriver
{
    byte[]? Serialize(Category category, string type, IDocument? data);

    byte[]? Serialize(IDocument? data);

    /// <summary>Nothing also when the value is of another kind.</summary>
    T? Deserialize<T>(Category category, string type, byte[]? bytes);

    object? Deserialize(Category category, string type, byte[]? bytes);
}

public static class DataDriverExtensions
{
    const string DefaultType = "default";

    public static T? Deserialize<T>(this IDataDriver driver, byte[]? bytes) =>
        driver.Deserialize<T>(Category.APPLICATION, DefaultType, bytes);

    public static T? Deserialize<T>(this IDataDriver driver, Stream? stream) => driver.Deserialize<T>(ReadAll(stream));

    public static T? Deserialize<T>(this IDataDriver driver, Category category, string type, Stream? stream) =>
        driver.Deserialize<T>(category, type, ReadAll(stream));

    public static object? Deserialize(this IDataDriver driver, byte[]? bytes) =>
        driver.Deserialize(Category.APPLICATION, DefaultType, bytes);

    public static object? Deserialize(this IDataDriver driver, Stream? stream) => driver.Deserialize(ReadAll(stream));

    public static object? Deserialize(this IDataDriver driver, Category category, string type, Stream? stream) =>
        driver.Deserialize(category, type, ReadAll(stream));

    static byte[]? ReadAll(Stream? stream)
    {
        if (stream is null)
            return null;
        using var copy = new MemoryStream();
        stream.CopyTo(copy);
        return copy.ToArray();
    }
}
