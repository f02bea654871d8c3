namespace Quorvel.App;

/// <summary>Listens to an area as a whole.</summary>
public interface IAreaDelegate
{
    /// <summary>An event that a script of the area sends.</summary>
    void OnAreaDispatch(Area area, string type, byte[]? data);

    void OnAreaUpdated(Area area);

    /// <summary>The area is no more, or isn't watched any more.</summary>
    void OnAreaDestroyed(Area area);
}

/// <summary>
/// Listens to what stands in an area. A location is a <see cref="Point"/>, or the document of another kind of place; the data is
/// the entity's document.
/// </summary>
public interface IAreaEntityDelegate
{
    void OnAreaEntityEnter(Area area, int layer, object? location, AreaEntityType type, long key, object? data);

    void OnAreaEntityExit(Area area, int layer, object? location, AreaEntityType type, long key);

    void OnAreaEntityMove(Area area, int layer, object? destination, object? source, AreaEntityType type, long key);

    /// <param name="location">None when only the entity's document changed.</param>
    void OnAreaEntityUpdated(Area area, int layer, object? location, AreaEntityType type, long key, object? data);
}
